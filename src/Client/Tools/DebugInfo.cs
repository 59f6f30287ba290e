/*
 * Collects versions, servers, device and user for error reports, and formats them as text. The
 * properties ask their managers anew at each reading, and those that need a service not yet up
 * answer Unknown instead. ToString joins them to one line, while the two methods below it treat a
 * single error or address.
 */
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>What a picture of an error must tell about the client that showed it.</summary>
public static class DebugInfo
{
    public const string ServerStackPlayerPref = "selected_stack";

    const string Unknown = "Unknown";

    public static string? KestraVersion => typeof(EngineObject).Assembly.GetName().Version?.ToString(3);
    public static string AppVersion => Versioning.GetGameVersion();
    public static string StackName => Preferences.GetText(ServerStackPlayerPref, "UNKNOWN");
    public static string CurrentServerInstanceName => GatewayManager.Instance.CurrentServerInstanceName;
    public static string HomeServerInstanceName => GatewayManager.Instance.HomeServerInstanceName;
    public static string ServerVersion => Game.ServiceReady ? Game.GetServerVersion() : Unknown;
    public static string QualitySettings => QualityManager.Instance.QualitySetting.ToString();
    public static string MemoryMode => !Hub.Initialized ? Unknown : QualityManager.Instance.IsLowMemoryDevice ? "Low Memory" : "High Memory";
    public static string Platform => AppInfo.Platform.ToString();
    public static string UserId => Game.ServiceReady ? Game.GetUserId() ?? Unknown : Unknown;
    static GameManager Game => GameManager.Instance;

    /// <summary>
    /// The values carry no labels, so a reader knows them only by their place. A change of order
    /// changes what a line means.
    /// </summary>
    public new static string ToString() => string.Join(" // ", KestraVersion, AppVersion, StackName, CurrentServerInstanceName, HomeServerInstanceName, MemoryMode,
        ServerVersion, QualitySettings, Platform, UserId, DateTimeUtils.UtcNow);

    /// <summary>
    /// Type goes out as its number: 3 with response 500 begins "3 // 500 // ".
    /// </summary>
    public static string GetGSErrorDetails(GSError error) =>
        error == null ? "" : $"{(int)error.Type} // {error.HttpResponseCode} // {error.Code} // {error.TransactionId}";

    /// <summary>Takes out who the player is.</summary>
    public static string HideUrlPrivateDetails(string? url)
    {
        // A null address makes an empty builder, so the answer is "" and not null.
        var text = new StringBuilder(url);
        if (Hub.Initialized && Hub.App.Services.GetService<AccountService>() is { } account)
        {
            string[] ids = [account.GetMasterAccountId(), account.GetMasterSessionId(), account.GetInstanceAccountId(), account.GetInstanceSessionId()];
            foreach (var id in ids)
            {
                // StringBuilder.Replace throws on a null or empty search text, and an account may
                // lack some of the ids.
                if (!string.IsNullOrEmpty(id))
                    text.Replace(id, "...");
            }
        }

        return text.ToString();
    }
}
