using System;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;

namespace Halvane;

/// <summary>
/// The system's side of the SDK. On a desktop there are no permissions to ask for and no store accounts; whoever wants to try how a refusal
/// is taken sets <see cref="Denies"/>.
/// </summary>
public static class NativeLayer
{
    const string AppSetIdKey = "Halvane.AppSetId";

    /// <summary>Helps developers: the player says no to everything.</summary>
    public static bool Denies { get; set; }

    /// <summary>Writes down what is known of the device, for <see cref="NativeSessionProperties"/>.</summary>
    public static void GenerateNativeSessionProperties()
    {
        var known = new NativeSessionProperties
        {
            Locale = CultureInfo.InstalledUICulture.Name.Replace('-', '_'),
            AppBuildNumber = AppInfo.Version,
            DeviceBrand = DeviceInfo.GraphicsVendor,
            DeviceManufacturer = DeviceInfo.GraphicsVendor,
            DeviceModel = DeviceInfo.Model,
            OpenGLVersion = DeviceInfo.GraphicsVersion,
            TimeZoneOffset = (int)TimeZoneInfo.Local.GetUtcOffset(Clock.Source.GetUtcNow()).TotalSeconds
        };
        try
        {
            Directory.CreateDirectory(AppInfo.CacheFolder);
            File.WriteAllText(NativeSessionProperties.Path, JsonConvert.SerializeObject(known));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogWarning("The facts about the device can't be written down: " + e.Message);
        }
    }

    public static bool HasPermission(string permission) => !Denies;

    /// <summary>The player answers in a later frame.</summary>
    public static void RequestPermission(string permission) => MainThread.Post(() =>
    {
        if (Denies)
            HalvanePlatform.Instance.OnPermissionDenied(permission);
        else
            HalvanePlatform.Instance.OnPermissionGranted(permission);
    });

    public static void ShowAppInfo()
    {
    }

    public static string GetCurrentNetworkType() => Network.Reachability == NetworkReachability.NotReachable ? "none" : "wifi";

    /// <summary>Made up once for this installation, since the system has none.</summary>
    public static (string Id, string Error)? GetAppSetResult()
    {
        if (!Preferences.Has(AppSetIdKey))
            KeptText.Write(AppSetIdKey, Guid.NewGuid().ToString());
        return (Preferences.GetText(AppSetIdKey), "");
    }
}
