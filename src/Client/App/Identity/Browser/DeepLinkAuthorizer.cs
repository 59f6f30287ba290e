#nullable disable
using System;
using System.Collections;

namespace Halvane.Identity;

/// <summary>Waits for the browser to open the game by a link of the game's own kind, as phones do it. One waits at a time.</summary>
public abstract class DeepLinkAuthorizer : OidcAuthorizer
{
    const string LoggedOut = "loggedout";

    static DeepLinkAuthorizer _activeAuthorizer;

    public override void Reset() => DeepLinkDispatcher.OnDeepLinkActivated -= HandleDeepLinkActivated;

    public void HandleDeepLinkActivated(string url)
    {
        var shown = HalvaneIdentityInfo.WithoutQuery(url ?? "");
        HalvaneIdentityInfo.Log($"Considering deeplink url [{shown}]...");
        if (url == null || !url.Contains(HalvaneIdConfig.MobileAuthUrlScheme + ":"))
            return;

        HalvaneIdentityInfo.Log($"Servicing deeplink url [{shown}]");
        try
        {
            var query = HttpParser.ParseQueryString(new Uri(url).Query);
            // Before anybody hears of it: he may sign in once more at once, and waits for a link of his own.
            Reset();
            if (!url.Contains(LoggedOut))
                HandleLoginRequest(query);
        }
        catch (UriFormatException e)
        {
            HalvaneIdentityInfo.LogError($"Failed to parse deep link query string {shown}: {e.Message}");
        }
    }

    protected override IEnumerator PrepareToPresentLoginUrl()
    {
        _activeAuthorizer?.Reset();
        _activeAuthorizer = this;
        DeepLinkDispatcher.OnDeepLinkActivated += HandleDeepLinkActivated;
        yield break;
    }

    protected override string GetLoginRedirectUri() => HalvaneIdConfig.MobileAuthUrlScheme + "://loggedin/";

    protected override string GetLogoutRedirectUrl() => HalvaneIdConfig.MobileAuthUrlScheme + $"://{LoggedOut}/";
}
