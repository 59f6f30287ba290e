namespace Halvane.Identity;

public static class HalvaneIdAnalyticsService
{
    public static string? ApiKey => HalvaneIdConfig.UlmoraApiKey;
    public static string? DeviceToken => HalvaneIdConfig.Analytics.DeviceToken;

    public static string? GameUserId
    {
        get => HalvaneIdConfig.Analytics.GameUserId;
        set => HalvaneIdConfig.Analytics.GameUserId = value;
    }

    public static void TrackLoginStart() => HalvaneIdConfig.Analytics.TrackLoginStart();
    public static void TrackLoginEnd(bool success) => HalvaneIdConfig.Analytics.TrackLoginEnd(success);
    public static void TrackLogoutStart() => HalvaneIdConfig.Analytics.TrackLogoutStart();
    public static void TrackLogoutEnd(bool success) => HalvaneIdConfig.Analytics.TrackLogoutEnd(success);
}
