using System;

namespace Vantro.Client.UI;

/// <summary>The displays of all platforms.</summary>
public class ScreenSettingsDirectory : SettingsAsset
{
    [Stored] ScreenSettings[] _settings = [];

    /// <summary>Finds that of this device, else of displays of its shape, else of its platform.</summary>
    public SafeframePadding GetMostRelevantSafeframePadding()
    {
        var settings = Array.Find(_settings, static s => s != null && s.PlatformId == AppInfo.Platform);
        if (settings == null)
        {
            Debug.LogError($"No settings found! Selected Fallback SafeFrame Padding {SafeframePadding.None}");
            return SafeframePadding.None;
        }

        // The settings count shapes in whole numbers: 0 for upright ones, 2 for the longest.
        return settings.GetDeviceSpecificSetting(DeviceInfo.Model)?.Padding
            ?? settings.GetScreenRatioSetting(Screen.Width / Screen.Height)?.Padding
            ?? settings.Default;
    }
}
