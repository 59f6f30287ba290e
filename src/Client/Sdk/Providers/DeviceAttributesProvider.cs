/*
 * Collects device facts once, in the constructor, and answers lookups from that dictionary. Later
 * changes on the device, such as a new locale, don't show in it.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Halvane;

/// <summary>Facts about the device for rules that speak of them, each under "Device:" and its name.</summary>
public class DeviceAttributesProvider : IAttributesProvider
{
    const string Prefix = "Device:";

    readonly Dictionary<string, object?> _deviceProperties = new();

    public DeviceAttributesProvider(ErrorReporterManager errorReporterManager)
    {
        try
        {
            // Each public static property becomes an entry without being named here. If one getter
            // throws, the loop ends: what was read before stays, and the rest is skipped.
            foreach (var property in typeof(DeviceInfo).GetProperties(BindingFlags.Public | BindingFlags.Static))
                _deviceProperties[Prefix + property.Name] = property.GetValue(null);
        }
        catch (Exception e)
        {
            errorReporterManager.ReportException(e, null, null);
        }

        // These come after the loop so that they replace entries of the same name.
        _deviceProperties[Prefix + "IsRooted"] = NativeInfo.IsRooted();
        _deviceProperties[Prefix + "DeviceModel"] = NativeInfo.GetDeviceModel(true);
        _deviceProperties[Prefix + "DeviceBrand"] = NativeInfo.GetDeviceBrand(true);
        _deviceProperties[Prefix + "AppVersion"] = NativeInfo.GetAppVersion(true);
        _deviceProperties[Prefix + "OSName"] = NativeInfo.GetOSName(true);
        _deviceProperties[Prefix + "Locale"] = NativeInfo.GetLocale(true);
        _deviceProperties[Prefix + "PushEnabled"] = NativeInfo.GetPushNotificationsEnabled();
        _deviceProperties[Prefix + "OSVersionShort"] = NativeInfo.GetOSVersionShort(true);
        _deviceProperties[Prefix + "TimeZoneOffset"] = NativeInfo.GetTimeZoneOffset();
    }

    /// <summary>
    /// The key includes the prefix and its case counts: "Device:Locale" is found, "Locale" and
    /// "device:Locale" give null.
    /// </summary>
    public object? Get(string key) => key.StartsWith(Prefix, StringComparison.Ordinal) ? _deviceProperties.GetValueOrDefault(key) : null;

    /// <summary>
    /// Hands out the dictionary itself, so a caller's change would alter later answers of Get.
    /// </summary>
    public Dictionary<string, object?> GetAllAttributes() => _deviceProperties;
}
