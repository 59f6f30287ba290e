using System;
using System.Collections;
using System.Collections.Specialized;

namespace Halvane.Identity;

/// <summary>
/// Signs a person in on a page of the publisher, in the system's browser (OpenID Connect, authorisation code). The browser brings a code back, which
/// only we can turn into tokens: the page gets a hash of our verifier, the exchange the verifier itself. How the browser finds back is the business
/// of each kind.
/// </summary>
public abstract class OidcAuthorizer
{
    const uint StateLength = 24;
    const uint VerifierLength = 32;
    const string Malformed = "Malformed authorization response";

    string _state = "";
    string _codeVerifier = "";
    string _redirectUri = "";
    Action<AuthResult>? _resultHandler;

    /// <summary>Shows the player an address. False when there is no browser; where that is found out later, the action hears it.</summary>
    public static Func<string, Action?, bool> OpenUrl { get; set; } = static (url, onUnopened) => Hub.App.OpenUrl(url, onUnopened);

    public bool IsLoggingIn { get; set; }
    public bool IsLoggingOut { get; set; }

    /// <summary>Opens no pages.</summary>
    public bool IsHeadless { get; set; }

    public string OidcState => _state;

    /// <summary>Stops waiting for the browser.</summary>
    public virtual void Reset()
    {
    }

    protected virtual bool IsPreparedToPresentUrl => true;

    protected virtual IEnumerator PrepareToPresentLoginUrl()
    {
        yield break;
    }

    protected virtual IEnumerator PrepareToPresentLogoutUrl()
    {
        yield break;
    }

    protected abstract string GetLoginRedirectUri();

    protected virtual bool PresentLoginUrlToUser(string url)
    {
        HalvaneIdentityInfo.LogVerbose($"Presenting URL [{HalvaneIdentityInfo.WithoutQuery(url)}]");
        var asked = _state;
        return IsHeadless || OpenUrl(url, () =>
        {
            if (IsLoggingIn && asked == _state)
                GiveUp(_resultHandler);
        });
    }

    protected virtual bool PresentVanillaUrlToUser(string url) => IsHeadless || OpenUrl(url, null);

    protected abstract string GetLogoutRedirectUrl();

    /// <param name="resultHandler">Isn't called when another sign-in begins meanwhile.</param>
    /// <param name="forceNewSession">Asks who it is, even when the browser remembers somebody.</param>
    public void Login(Action<AuthResult> resultHandler, bool forceNewSession)
    {
        HalvaneIdAnalyticsService.TrackLoginStart();
        RoutineRunner.StartGlobalRoutine(LoginCor(resultHandler, forceNewSession));
    }

    /// <param name="idToken">Null for that of the last sign-in.</param>
    public void Logout(string? idToken, Action onComplete)
    {
        HalvaneIdAnalyticsService.TrackLogoutStart();
        RoutineRunner.StartGlobalRoutine(LogoutCor(idToken ?? IdTokenStorage.IdToken, onComplete));
    }

    public void FinishLogin(Action<AuthResult>? handler, bool success, string? errorMessage, string? accessToken = null, string? idToken = null)
    {
        IsLoggingIn = false;
        IdTokenStorage.IdToken = idToken;
        AuthResult.Send(handler, success, errorMessage, accessToken, idToken, true);
    }

    /// <summary>Takes what the browser has brought back, and the player back to the game.</summary>
    public void HandleLoginRequest(NameValueCollection queryString)
    {
        Display.BringForward();
        if (queryString == null)
        {
            FinishLogin(_resultHandler, false, Malformed + " - query string was missing");
        }
        else if (queryString["error"] is { } error)
        {
            Refuse("OAuth authorization error: " + error);
        }
        else if (IsAnswer(queryString))
        {
            var asked = _state;
            HalvaneIdApi.ExchangeCodeForJwt(queryString["code"] ?? "", HalvaneIdConfig.ClientId, _redirectUri, _codeVerifier, reply =>
            {
                // Whoever has begun to sign in meanwhile may be another person.
                if (asked == _state)
                    FinishLogin(_resultHandler, !string.IsNullOrEmpty(reply?.AccessToken), null, reply?.AccessToken, reply?.IdToken);
            });
        }
        else
        {
            Refuse(Malformed + ": query string was missing code or state");
        }
    }

    public void HandleLogoutRequest(NameValueCollection queryString)
    {
        IsLoggingOut = false;
        AuthResult.Send(_resultHandler, true, null, null, null, false);
    }

    /// <param name="customRedirectUri">Where the browser goes then; null for the usual way.</param>
    public string? GetLogoutUrl(string? idToken, string? customRedirectUri) => HalvaneIdConfig.LogoutUrl is { } template
        ? $"{template.Replace("ID_TOKEN", idToken)}&post_logout_redirect_uri={Uri.EscapeDataString(customRedirectUri ?? GetLogoutRedirectUrl())}"
        : null;

    public static string GenerateRandomState() => DataStringUtility.CreateRandomDataBase64Url(StateLength);

    /// <summary>Whether it belongs to the sign-in that waits now.</summary>
    protected bool IsAnswer(NameValueCollection queryString) => queryString["code"] != null && queryString["state"] == _state;

    IEnumerator LoginCor(Action<AuthResult> resultHandler, bool forceNewSession)
    {
        if (IsLoggingIn || IsLoggingOut)
            Reset();
        IsLoggingIn = true;
        _resultHandler = resultHandler;
        _state = GenerateRandomState();
        _codeVerifier = DataStringUtility.CreateRandomDataBase64Url(VerifierLength);
        yield return PrepareToPresentLoginUrl();

        if (IsPreparedToPresentUrl && PresentLoginUrlToUser(GetLoginUrl(forceNewSession)))
            yield break;
        GiveUp(resultHandler);
    }

    void GiveUp(Action<AuthResult>? resultHandler)
    {
        Reset();
        FinishLogin(resultHandler, false, "Unable to open browser for authentication");
    }

    IEnumerator LogoutCor(string? idToken, Action onComplete)
    {
        if (IsLoggingIn || IsLoggingOut)
            Reset();
        IsLoggingOut = true;
        yield return PrepareToPresentLogoutUrl();

        var url = GetLogoutUrl(idToken, null);
        HalvaneIdentityInfo.LogVerbose("Signing user out via url " + HalvaneIdentityInfo.WithoutQuery(url ?? ""));
        PresentVanillaUrlToUser(url ?? "");
        IdTokenStorage.IdToken = null;
        onComplete?.Invoke();
    }

    string GetLoginUrl(bool forceNewSession)
    {
        _redirectUri = GetLoginRedirectUri();
        var challenge = DataStringUtility.ToUrlEncodedBase64(DataStringUtility.ComputeSha256(_codeVerifier));
        var url = $"{HalvaneIdConfig.AuthorizationEndpoint}?response_type=code&scope=address+openid+email+profile+phone+offline_access"
            + $"&redirect_uri={_redirectUri}&client_id={HalvaneIdConfig.ClientId}&state={_state}&response_mode=query"
            + $"&code_challenge={challenge}&code_challenge_method=S256";
        HalvaneIdentityInfo.LogVerbose($"Preparing login Url with forceNewSession = [{forceNewSession}]");
        if (!forceNewSession)
            return url;
        return IdTokenStorage.IdToken is { } idToken && GetLogoutUrl(idToken, url) is { } logout
            ? logout
            : url.Replace("response_type=code&", "response_type=code&prompt=login&");
    }

    void Refuse(string reason)
    {
        HalvaneIdentityInfo.LogWarning(reason);
        FinishLogin(_resultHandler, false, reason);
    }
}
