using System.Collections.Generic;

namespace Halvane.Identity;

/// <summary>Reports sign-ins to the publisher's analytics.</summary>
public class StandardAnalytics : IAnalytics
{
    public static readonly string EventNameIdentityActions = "sys.halvane_identity";

    /// <summary>What the event says that is being sent; whoever takes it copies it.</summary>
    public static readonly Dictionary<string, object?> AnalyticsParameters = new();

    public string? DeviceToken => AnalyticsPackage.AnalyticsApi?.GetDeviceToken();
    public string? GameUserId { get; set; }

    public static void Install() => HalvaneIdConfig.Analytics = new StandardAnalytics();

    public void TrackLoginStart() => Post("login", "pending");
    public void TrackLoginEnd(bool success) => Post("login", Outcome(success));
    public void TrackLogoutStart() => Post("logout", "pending");
    public void TrackLogoutEnd(bool success) => Post("logout", Outcome(success));

    static string Outcome(bool success) => success ? "success" : "error";

    static void Post(string action, string status)
    {
        if (AnalyticsPackage.AnalyticsEventApi == null)
            return;
        AnalyticsParameters.Clear();
        AnalyticsParameters["provider"] = "OKTA";
        AnalyticsParameters["action"] = action;
        AnalyticsParameters["source"] = "client";
        AnalyticsParameters["status"] = status;
        AnalyticsPackage.AnalyticsEventApi.TrackCustomEvent(EventType.Custom, EventNameIdentityActions, AnalyticsParameters, EventPriority.Medium);
    }
}
