namespace Vantro.Orvex.Login;

/// <summary>Links the player's account to another way of signing in.</summary>
public class LoadAndShowConflictPanel : LoadAndShowUI<ConflictPanelContext>
{
    [Stored] bool _triggerSocialLogin = true;
    [Stored] AuthPlatform _authPlatform;

    public SafeAction<bool> OnExit { get; } = new();

    public void LoadAndShow(AuthPlatform platform)
    {
        _authPlatform = platform;
        if (Context != null)
            Context.AuthPlatform = platform;
        LoadAndShow();
    }

    protected override void InitializeContext() =>
        Context = new ConflictPanelContext { LoginRequired = _triggerSocialLogin, AuthPlatform = _authPlatform, OnExit = OnExit };
}
