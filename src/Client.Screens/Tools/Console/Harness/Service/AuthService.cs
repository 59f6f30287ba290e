using System;
using System.Collections;
using System.Net;

namespace Halvane.Tessaro;

/// <summary>
/// Signs a tester in at the harness's service. That happens in the browser, under an id that we have announced before; meanwhile we ask the service again
/// and again whether it has a token for that id.
/// </summary>
public sealed class AuthService : Behaviour
{
    const string AuthTokenPrefsKey = "Tessaro.AuthKey";
    const string PreregIdPrefsKey = "Tessaro.PreregId";
    const float LongestWait = 60;
    const float Pause = 2;

    string _authToken = "";

    public HubEvent OnLoginStatusChanged;

    public string AuthToken => TessaroSettings.Instance.CustomAuthToken is { Length: > 0 } custom ? custom : _authToken;

    public bool IsLoggedIn => AuthToken != "";

    /// <summary>The game ended while somebody signed in.</summary>
    public static bool IsPriorSessionLoginPending => Preferences.Has(PreregIdPrefsKey);

    protected override void OnCreated() => _authToken = SecretStore.Reveal(Preferences.GetText(AuthTokenPrefsKey));

    public void Logout()
    {
        _authToken = "";
        Preferences.Delete(AuthTokenPrefsKey);
        OnLoginStatusChanged.Raise();
    }

    /// <param name="onComplete">Called once: with the token, or when it is clear that none will come.</param>
    public void LoginFacebook(Action? onComplete) => Login("v2.12/dialog/oauth?client_id={0}&state={1}&redirect_uri={2}", "facebooklogin", onComplete);

    /// <inheritdoc cref="LoginFacebook"/>
    public void LoginGoogle(Action? onComplete) => Login("o/oauth2/v2/auth?client_id={0}&scope=profile&response_type=code&state={1}&redirect_uri={2}", "googlelogin", onComplete);

    public void CompletePriorSessionLogin(Action? onComplete) => StartRoutine(WaitForPregistrationKey(Preferences.GetText(PreregIdPrefsKey), onComplete));

    void Login(string page, string redirect, Action? onComplete)
    {
        var id = Guid.NewGuid().ToString("N");
        ServiceFactory.Resolve<TessaroApi>().Post<TessaroResponse>("users/preregister", new PreregisterRequest { preregistrationId = id }, reply =>
        {
            if (reply.httpStatusCode != (int)HttpStatusCode.OK)
            {
                Log.Error($"error while preregistering for login: {(HttpStatusCode)reply.httpStatusCode} {reply.error}");
                onComplete?.Invoke();
                return;
            }

            var root = TessaroSettings.Instance.StarbaseUrl;
            if (Hub.App.OpenUrl(root + string.Format(page, AppInfo.Identifier, id, Uri.EscapeDataString(root + redirect))))
                StartRoutine(WaitForPregistrationKey(id, onComplete));
            else
                onComplete?.Invoke();
        });
    }

    IEnumerator WaitForPregistrationKey(string id, Action? onComplete)
    {
        Preferences.SetText(PreregIdPrefsKey, id);
        var api = ServiceFactory.Resolve<TessaroApi>();
        for (var end = Clock.RealTime + LongestWait; _authToken == "" && Clock.RealTime < end;)
        {
            // Without the focus the tester is still in the browser.
            if (Loop.HasFocus)
                yield return api.Get<AuthTokenResponse>("users/fulfilledAuthToken/" + id, Take);
            if (_authToken == "")
                yield return new WaitForUnscaledSeconds(Pause);
        }

        Preferences.Delete(PreregIdPrefsKey);
        onComplete?.Invoke();
    }

    void Take(AuthTokenResponse reply)
    {
        if (reply is not { httpStatusCode: (int)HttpStatusCode.OK, authToken: { Length: > 0 } token })
            return;

        _authToken = token;
        Preferences.SetText(AuthTokenPrefsKey, SecretStore.Protect(token));
        OnLoginStatusChanged.Raise();
    }
}
