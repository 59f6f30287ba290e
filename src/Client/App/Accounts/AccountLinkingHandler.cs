using System;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

/// <summary>
/// A second login beside the running game: the player signs in in another way, to link it to the account or to change to the
/// account that it belongs to. This is also all that login needs of the game.
/// </summary>
public class AccountLinkingHandler : ILoginAdapter
{
    readonly AccountSystem _accountSystem;

    public AccountLinkingHandler(AccountSystem accountSystem) => _accountSystem = accountSystem;

    public IAccountInfo UserDefinedAccountDetails { get; } = new AccountInfo();
    public Action<IAuthenticationPlatform>? OnAuthenticationPlatformChanged => null;
    public ICoroutineAdapter CoroutineAdapter { get => Late.Of(field); private set; }
    public ILoggerAdapter LoggerAdapter { get => Late.Of(field); set; }
    public IProgressAdapter ProgressAdapter { get => Late.Of(field); set; }
    public IAnalyticsAdapter AnalyticsAdapter { get => Late.Of(field); set; }
    public IUserPrefsAdapter UserPrefsAdapter { get => Late.Of(field); set; }
    public IGlobalLoginConfiguration GlobalLoginConfiguration { get => Late.Of(field); internal set; }

    /// <summary>The device plays another account now, so the game must start anew.</summary>
    public bool RestartRequired { get; set; }

    public OrvexManualLoginController SecondaryLoginController { get => Late.Of(field); private set; }
    public bool IsSecondaryLoginInitialized { get; private set; }

    /// <summary>Called once, before the first of these logins.</summary>
    public void InitializeSecondaryLogin(ILoggerAdapter loggerAdapter, ICoroutine coroutine)
    {
        LoggerAdapter = loggerAdapter;
        AnalyticsAdapter = _accountSystem.LoginAdapter.AnalyticsAdapter;
        ProgressAdapter = new ProgressAdapter(loggerAdapter);
        UserPrefsAdapter = new UserPrefsAdapter();
        CoroutineAdapter = new OrvexCoroutineAdapter(coroutine);
        GlobalLoginConfiguration = PackagedResources.Require<GlobalAuthenticationConfigurationSO>(GlobalAuthenticationConfigurationSO.ResourcePath);
        SecondaryLoginController = (OrvexManualLoginController)OrvexLoginController.Create(_accountSystem.ServiceRegistry, this, LoginType.Manual);
        IsSecondaryLoginInitialized = true;
    }

    public void SetAuthenticationPlatform(string authenticationPlatform) =>
        SecondaryLoginController.SetAuthenticationPlatform(authenticationPlatform, GlobalLoginConfiguration, false);

    public void Login(string authenticationPlatform, Action<UserActionPoint, GSError?> userAction, CallbackContainer<int> callback)
    {
        RestartRequired = false;
        SecondaryLoginController.ManualLogin(_accountSystem.AccountInfo, authenticationPlatform, GlobalLoginConfiguration, userAction, callback);
    }

    public void GetAuthMethodsForAccount(string masterAccountId, string masterSessionId, CallbackContainer<AuthMethodList?> callbacks) =>
        _accountSystem.AccountServiceCache.GetAuthMethodsForAccount(masterAccountId, masterSessionId, callbacks, true);
}
