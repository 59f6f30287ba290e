/*
 * Restores the device token from the preferences and announces new ones. The constructor's handler
 * runs first, so the token is set and stored before other subscribers hear of it.
 */
using System;

namespace Halvane;

/// <summary>The name that the collector of analytics gave this device.</summary>
public class DeviceTokenProvider
{
    public const string DeviceTokenPrefKey = "Halvane.Analytics.DeviceToken";

    public DeviceTokenProvider() => OnDeviceTokenChanged = token => KeptText.Write(DeviceTokenPrefKey, DeviceToken = token);

    public event Action<string> OnDeviceTokenChanged;

    public string? DeviceToken { get; private set; } = KeptText.Read(DeviceTokenPrefKey);

    /// <summary>
    /// Null and empty are ignored, so the stored token survives them.
    /// </summary>
    public void DeviceTokenChanged(string? deviceToken)
    {
        if (!string.IsNullOrEmpty(deviceToken))
            OnDeviceTokenChanged.Raise(deviceToken);
    }
}
