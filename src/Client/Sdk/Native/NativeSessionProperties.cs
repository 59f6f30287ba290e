/*
 * Loads a JSON file of device facts from the cache folder into one object, so that callers can ask
 * for them without touching the file. Read parses the file anew on each call and keeps nothing, so
 * two calls give separate objects. A caller gets an object even when the file is missing or
 * unreadable; its texts are then null, its flags false and its numbers 0.
 */
using System;
using System.IO;
using Newtonsoft.Json;

namespace Halvane;

/// <summary>What the system's side of the SDK has written down about the device. Without that file everything is unknown.</summary>
public class NativeSessionProperties
{
    public const string NATIVE_PROPERTY_JSON_FILENAME = "NativeSessionProperties.json";
    public const string NATIVE_PROPERTY_DEFAULT = "unknown";

    /// <summary>
    /// The JSON key differs from the property's name, so renaming the property is harmless while
    /// changing the attribute's text loses the value.
    /// </summary>
    [JsonProperty("AndroidPushEnabled")] public bool IsAndroidPushNotificationEnabled { get; set; }
    public string? DeviceCarrier { get; set; }
    public string? IdForVendor { get; set; }
    public string? AdId { get; set; }
    public bool AdTrackingEnabled { get; set; }
    public string? Locale { get; set; }
    public string? AppBuildNumber { get; set; }
    public string? DeviceBrand { get; set; }
    public int TimeZoneOffset { get; set; }
    public string? AndroidId { get; set; }
    public string? MacAddress { get; set; }
    public string? DeviceId { get; set; }
    public string? OpenGLVersion { get; set; }
    public string? DeviceModel { get; set; }
    public string? DeviceManufacturer { get; set; }
    public bool IsRooted { get; set; }

    /// <summary>
    /// This property hides System.IO.Path inside the class, which is why the call spells out the
    /// namespace.
    /// </summary>
    internal static string Path => System.IO.Path.Combine(AppInfo.CacheFolder, NATIVE_PROPERTY_JSON_FILENAME);

    public static NativeSessionProperties Read()
    {
        try
        {
            // Json.NET returns null for a file that holds just the word null, hence the fallback
            // to an empty object.
            return JsonConvert.DeserializeObject<NativeSessionProperties>(File.ReadAllText(Path)) ?? new NativeSessionProperties();
        }
        catch (Exception e) when (e is IOException or JsonException or UnauthorizedAccessException)
        {
            return new NativeSessionProperties();
        }
    }

    /// <summary>Leaves out the ids, which are nobody's business in a log.</summary>
    public override string ToString() =>
        $"[NativeSessionProperties: DeviceCarrier={DeviceCarrier}, Locale={Locale}, AppBuildNumber={AppBuildNumber}, DeviceBrand={DeviceBrand}, " +
        $"DeviceManufacturer={DeviceManufacturer}, DeviceModel={DeviceModel}, IsRooted={IsRooted}, OpenGLVersion={OpenGLVersion}, " +
        $"TimeZoneOffset={TimeZoneOffset}, AdTrackingEnabled={AdTrackingEnabled}]";
}
