/*
 * Holds one platform's paddings and looks them up by device model or by screen ratio. Both lookups
 * skip empty entries, return the first match in list order, so narrow patterns belong before broad
 * ones, and give null for none.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>The displays of one platform.</summary>
public class ScreenSettings : SettingsAsset
{
    const float Tolerance = 1e-6f;

    [Stored] RuntimePlatform _platformId;
    [Stored] List<DeviceSafeframeSetting> _deviceSpecific = new();
    [Stored] List<ScreenRatioSafeframeSetting> _screenRatio = new();
    [Stored] SafeframePadding _default;

    public RuntimePlatform PlatformId => _platformId;
    public SafeframePadding Default => _default;

    public DeviceSafeframeSetting? GetDeviceSpecificSetting(string deviceModel) => _deviceSpecific.Find(setting => setting != null && setting.Match(deviceModel));

    /// <summary>
    /// The tolerance grows with ratios above 1: at 2 it is 0.000002, at 0.5 it stays 0.000001.
    /// </summary>
    public ScreenRatioSafeframeSetting? GetScreenRatioSetting(float ratio) =>
        _screenRatio.Find(setting => setting != null && Math.Abs(setting.Ratio - ratio) <= Tolerance * Math.Max(1, Math.Abs(ratio)));
}
