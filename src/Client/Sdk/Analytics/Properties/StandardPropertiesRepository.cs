using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;

namespace Halvane;

public abstract class StandardPropertiesRepository(IClientIdProvider clientIdProvider, BuildType buildType, DevicePropertiesStorage deviceProperties)
    : IStandardPropertiesRepository
{
    protected Dictionary<string, object?> _registerStandardProperties = new();

    protected IClientIdProvider ClientIdProvider => clientIdProvider;

    public virtual Dictionary<string, object?> GetStandardProperties()
    {
        var build = NativeInfo.GetAppBuildNumber(false);
        var properties = new Dictionary<string, object?>
        {
            ["sys.sdk_version"] = CorePackage.Version,
            ["sys.bundle"] = NativeInfo.GetPackageName(false),
            ["sys.app_version"] = NativeInfo.GetAppVersion(false),
            ["sys.os"] = NativeInfo.GetOSName(false),
            ["sys.os_version"] = NativeInfo.GetOSVersion(false),
            ["sys.tz_offset"] = NativeInfo.GetTimeZoneOffset(),
            ["sys.model"] = NativeInfo.GetDeviceModel(false),
            ["sys.product_model_code"] = NativeInfo.GetDeviceProductModelCode(),
            ["sys.manufacturer"] = NativeInfo.GetDeviceManufacturer(true),
            ["sys.locale"] = NativeInfo.GetLocale(false),
            ["sys.build"] = buildType,
            ["sys.carrier"] = NativeInfo.GetDeviceCarrier(false),
            ["sys.push_enabled"] = NativeInfo.GetPushNotificationsEnabled(),
            ["sys.processor_count"] = DeviceInfo.ProcessorCount,
            ["sys.is_rooted"] = NativeInfo.IsRooted() switch { true => 1, false => 0, null => -1 },
            ["sys.gpu_name"] = $"{DeviceInfo.GraphicsVendor} {DeviceInfo.GraphicsName}",
            ["sys.processor_frequency_mhz"] = DeviceInfo.ProcessorFrequency,
            ["sys.android_version_code"] = int.TryParse(build, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : build,
            ["sys.system_memory"] = DeviceInfo.SystemMemory,
            ["sys.graphics_memory"] = DeviceInfo.GraphicsMemory
        };
        foreach (var (key, value) in deviceProperties.GetAll())
            properties[key] = value;
        return properties;
    }

    public abstract IEnumerator PopulateRegisterStandardProperties(Action<Dictionary<string, object?>> callback);
}
