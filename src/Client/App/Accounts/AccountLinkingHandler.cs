using System;
using Vantro.Engine;
using Vantro.Engine.Login;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Orvex;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;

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
    public ICoroutineAdapter CoroutineAdapter { get; private set; } = null!;
    public ILoggerAdapter LoggerAdapter { get; set; } = null!;
    public IProgressAdapter ProgressAdapter { get; set; } = null!;
    public IAnalyticsAdapter AnalyticsAdapter { get; set; } = null!;
    public IUserPrefsAdapter UserPrefsAdapter { get; set; } = null!;
    public IGlobalLoginConfiguration GlobalLoginConfiguration { get; internal set; } = null!;

    /// <summary>The device plays another account now, so the game must start anew.</summary>
    public bool RestartRequired { get; set; }

    public OrvexManualLoginController SecondaryLoginController { get; private set; } = null!;
    public bool IsSecondaryLoginInitialized { get; private set; }

    /// <summary>Called once, before the first of these logins.</summary>
    public void InitializeSecondaryLogin(ILoggerAdapter loggerAdapter, ICoroutine coroutine)
    {
        LoggerAdapter = loggerAdapter;
        AnalyticsAdapter = _accountSystem.LoginAdapter.AnalyticsAdapter;
        ProgressAdapter = new ProgressAdapter(loggerAdapter);
        UserPrefsAdapter = new UserPrefsAdapter();
        CoroutineAdapter = new OrvexCoroutineAdapter(coroutine);
        GlobalLoginConfiguration = PackagedResources.Load<GlobalAuthenticationConfigurationSO>(GlobalAuthenticationConfigurationSO.ResourcePath)!;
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
