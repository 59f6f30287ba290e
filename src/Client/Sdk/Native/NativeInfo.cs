/*
 * Collects device and application facts from DeviceInfo, AppInfo, NativeLayer and a cached
 * NativeSessionProperties, with fixed answers for some. The first getter that needs Session fills
 * the cache through RefreshNativePropertiesCache; after that the cached values stay until somebody
 * refreshes again. Many getters put a default in place of a missing value and pass the result
 * through Escape last.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Halvane;

/// <summary>Facts about the device and the application, as servers want them. With escapeUrl they fit into an address.</summary>
public static class NativeInfo
{
    const string Unknown = NativeSessionProperties.NATIVE_PROPERTY_DEFAULT;
    /// <summary>
    /// Printable characters that Escape must encode. Plus and percent are among them because Escape
    /// writes both with a meaning of their own.
    /// </summary>
    const string Escaped = "@&;:<=>?\"'/\\!#%+$,{}|^[]`";

    // Servers know no desktop.
    const string ProtocolPlatform = "android";

    static NativeSessionProperties? _nativeSessionPropertiesCache;

    static NativeSessionProperties Session
    {
        get
        {
            if (_nativeSessionPropertiesCache == null)
                RefreshNativePropertiesCache();
            return _nativeSessionPropertiesCache;
        }
    }

    /// <summary>
    /// Call it when the facts may have changed, since nothing else renews a filled cache.
    /// NativeLayer has to write the facts down first, so that Read finds the current ones. The
    /// attribute promises the compiler a filled field, which lets Session return it without another
    /// check.
    /// </summary>
    [MemberNotNull(nameof(_nativeSessionPropertiesCache))]
    public static void RefreshNativePropertiesCache()
    {
        NativeLayer.GenerateNativeSessionProperties();
        _nativeSessionPropertiesCache = NativeSessionProperties.Read();
    }

    /// <summary>Null where there is none.</summary>
    public static string? GetAdId(bool escapeUrl) => Escape(Session.AdId, escapeUrl);

    public static bool IsAdTrackingEnabled() => Session.AdTrackingEnabled;
    public static bool? IsRooted() => Session.IsRooted;
    /// <summary>
    /// "Model X,2" becomes "model_x_2". GetDeviceProductModelCode gives the same model unchanged.
    /// </summary>
    public static string GetDeviceModel(bool escapeUrl) => Escape(DeviceInfo.Model.ToLowerInvariant().Replace(' ', '_').Replace(',', '_'), escapeUrl);
    public static string GetDeviceBrand(bool escapeUrl) => Escape((Session.DeviceBrand ?? Unknown).ToLowerInvariant(), escapeUrl);
    public static string GetAppVersion(bool escapeUrl) => AppInfo.Version;
    public static string GetOSName(bool escapeUrl) => ProtocolPlatform;
    public static string GetPlatform() => ProtocolPlatform;
    public static string GetLocale(bool escapeUrl) => Escape(Session.Locale ?? Unknown, escapeUrl);
    public static bool GetPushNotificationsEnabled() => Session.IsAndroidPushNotificationEnabled;
    /// <summary>
    /// In seconds, as NativeLayer stores it: two hours ahead of UTC is 7200. It is the offset at
    /// the last refresh, so a change to summer time shows only after another one.
    /// </summary>
    public static int GetTimeZoneOffset() => Session.TimeZoneOffset;
    public static bool IsEmulator() => false;
    public static string GetNetworkType(bool escapeUrl) => Escape(NativeLayer.GetCurrentNetworkType(), escapeUrl);
    public static string GetDeviceProductModelCode() => DeviceInfo.Model;
    /// <summary>
    /// A missing build number becomes "0", not the Unknown of the other getters.
    /// </summary>
    public static string GetAppBuildNumber(bool escapeUrl) => Escape(Session.AppBuildNumber ?? "0", escapeUrl);
    public static string GetDeviceManufacturer(bool escapeUrl) => Escape(Session.DeviceManufacturer ?? Unknown, escapeUrl);
    public static string GetPackageName(bool escapeUrl) => AppInfo.Identifier;
    public static string GetDeviceCarrier(bool escapeUrl) => Escape((Session.DeviceCarrier ?? Unknown).ToLowerInvariant(), escapeUrl);
    public static string GetAndroidID(bool escapeUrl) => Escape(Session.AndroidId ?? Unknown, escapeUrl);
    public static string GetMacAddress(bool colonDelimited) => Session.MacAddress ?? Unknown;
    public static Store GetUlmoraStore() => Store.Google;
    public static float GetBatteryLevel() => DeviceInfo.BatteryLevel;
    public static IDFAPermissionStatus IDFAStatus() => IDFAPermissionStatus.Invalid;

    public static string GetOSVersionShort(bool escapeUrl) => Escape(ShortVersion(DeviceInfo.OperatingSystem), escapeUrl);
    public static string GetOSVersion(bool escapeUrl) => Escape(LongVersion(DeviceInfo.OperatingSystem), escapeUrl);

    /// <summary>"Android OS 11 / API-30 (...)" gives "11". A system that calls itself otherwise is told whole.</summary>
    internal static string ShortVersion(string system) =>
        system.Split("OS", StringSplitOptions.RemoveEmptyEntries) is [_, var version, ..] &&
        version.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var number, ..] ? number : system;

    /// <summary>
    /// Takes what follows the last "OS", in small letters and without blanks: "Android OS 11 /
    /// API-30 (X)" gives "11/api-30(x)". Without "OS" the whole name is used, so "Windows 10" gives
    /// "windows10", and an empty name stays empty.
    /// </summary>
    internal static string LongVersion(string system) =>
        system.Split("OS", StringSplitOptions.RemoveEmptyEntries) is [.., var version] ? version.ToLowerInvariant().Replace(" ", "") : "";

    /// <summary>A blank becomes a plus sign, and hexadecimal letters are small.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    internal static string? Escape(string? text, bool escapeUrl)
    {
        // Null comes back as null, which lets GetAdId report that there is no id.
        if (!escapeUrl || string.IsNullOrEmpty(text))
            return text;

        var escaped = new StringBuilder();
        // Goes by UTF-8 bytes, so a letter outside ASCII becomes several escapes: "é" gives
        // "%c3%a9", and "a b&c" gives "a+b%26c".
        foreach (var letter in Encoding.UTF8.GetBytes(text))
        {
            if (letter == ' ')
                escaped.Append('+');
            else if (letter is < 32 or > 126 || Escaped.Contains((char)letter))
                escaped.Append('%').Append(letter.ToString("x2"));
            else
                escaped.Append((char)letter);
        }

        return escaped.ToString();
    }
}
