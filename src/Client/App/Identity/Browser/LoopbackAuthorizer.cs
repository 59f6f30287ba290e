using System.Collections;
using System.Collections.Specialized;

namespace Halvane.Identity;

/// <summary>Waits at a port of this machine for the browser to come back (RFC 8252).</summary>
public class LoopbackAuthorizer : OidcAuthorizer
{
    IHttpListener? _listener;

    protected override bool IsPreparedToPresentUrl => _listener is { IsListening: true };

    public override void Reset()
    {
        LifecycleManagerEvents.LifecycleQuitEvent -= Reset;
        _listener?.Stop();
        _listener = null;
    }

    protected override IEnumerator PrepareToPresentLoginUrl()
    {
        Reset();
        _listener = new LocalHttpListener();
        _listener.OnRequestQueryReceived += Answer;
        _listener.Start();
        // Nobody waits for the browser in the next session, which needs the port.
        LifecycleManagerEvents.LifecycleQuitEvent += Reset;
        yield break;
    }

    protected override string GetLoginRedirectUri() => $"http://localhost:{_listener?.Port}/";

    protected override string GetLogoutRedirectUrl() => HalvaneIdConfig.LogoutSuccessMessageUrl ?? "";

    /// <summary>Called on the listener's thread. The code leaves the browser's address line with the page that follows.</summary>
    LocalAuthResponse Answer(NameValueCollection query)
    {
        var isAnswer = IsAnswer(query);
        MainThreadDispatcher.DoOnMainThread(() => HandleLoginRequest(query));
        return new LocalAuthResponse
        {
            RedirectUrl = isAnswer ? HalvaneIdConfig.LoginSuccessMessageUrl : HalvaneIdConfig.LoginFailureMessageUrl,
            Body = isAnswer ? HalvaneIdConfig.HtmlContentProvider.GetLoginSuccessHtmlContent() : HalvaneIdConfig.HtmlContentProvider.GetLogoutSuccessHtmlContent(),
        };
    }
}
