using Vantro.Engine.Login.Platforms;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

/// <summary>The silent login at the start. Whoever is unknown gets an account without being asked.</summary>
public abstract class OrvexAutomaticLoginController : OrvexLoginController
{
    public override LoginType LoginType => LoginType.Automatic;
    protected override State FirstApiCallState => State.LoginExistingAccount;

    /// <summary>Null before it is tried, false once it was of no use.</summary>
    bool? _triesAcceptedToken;

    public override void Login(CallbackContainer<IAccountInfo>? loginCallback)
    {
        // The login also begins anew without a callback of its own.
        if (AutomaticResultCallback != loginCallback)
            _triesAcceptedToken = null;
        AutomaticResultCallback = loginCallback;
        CheckMaintenance(error =>
        {
            if (error == null)
                PerformFullLogin();
            else
                loginCallback?.OnError?.Invoke(error);
        });
    }

    /// <summary>Goes a step on; with another platform everything begins anew.</summary>
    protected override bool ExecuteCurrentState()
    {
        if (CurrentState != State.Authenticate)
            return base.ExecuteCurrentState();
        Login(AutomaticResultCallback);
        return true;
    }

    /// <summary>Whether the error means that there is no account yet; then it goes on to make one, or to another platform.</summary>
    protected bool TryHandleMissingAccount(GSError error, bool hasCredentials)
    {
        if (!hasCredentials && IsPlatformError(error, ReponseCodes.ValueError))
        {
            Logger.Log(LogLevel.Warning, "Master account not created. Create new...");
            Logger.Log(LogLevel.Debug, "Automatically creating a new account");
            SetCurrentState(State.CreateNewAccount);
            return true;
        }
        if ((IsPlatformError(error, ReponseCodes.UserNotFound) || IsPlatformError(error, ReponseCodes.InvalidPassword)) && TryAcceptedToken())
            return true;
        if ((IsPlatformError(error, ReponseCodes.UserNotFound) || IsPlatformError(error, ReponseCodes.InvalidPassword))
            && AuthenticationService.AuthenticationPlatform is DeviceAuthentication && NewAccountRequest.IsOpen(LoginAdapter.UserPrefsAdapter, AccountInfo))
        {
            Logger.Log(LogLevel.Warning, "The reply to the new account was damaged. Asking for it again...");
            SetCurrentState(State.CreateNewAccount);
            return true;
        }
        if (!IsPlatformError(error, ReponseCodes.UserNotFound))
            return false;
        if (!AuthenticationService.AuthenticationPlatform.CreateAccount)
        {
            Logger.Log(LogLevel.Warning, "User not found. Switch to next authentication platform...");
            SetCurrentState(State.ChangePlatform);
        }
        else if (AuthenticationService.AuthenticationMigrationRequired)
        {
            Logger.Log(LogLevel.Warning, "User not found but light migration required...");
            SetCurrentState(State.MigrateAuthenticationLight);
        }
        else
        {
            Logger.Log(LogLevel.Warning, "User not found. Create new account...");
            SetCurrentState(State.CreateNewAccount);
        }
        return true;
    }

    /// <summary>Once, and before anybody is taken for a new player. What doesn't help is taken back: the refusal may have been the mistake.</summary>
    bool TryAcceptedToken()
    {
        if (_triesAcceptedToken == false || AuthenticationService.AuthenticationPlatform is not DeviceAuthentication || !AcceptedToken.Exchange(LoginAdapter.UserPrefsAdapter))
            return false;
        _triesAcceptedToken = _triesAcceptedToken == null;
        ((AuthenticationService)AuthenticationService).InitialiseLoginOrder();
        if (_triesAcceptedToken == false)
            return false;
        Logger.Log(LogLevel.Warning, "The device token was refused. Trying the one before...");
        SetCurrentState(State.Authenticate);
        return true;
    }

    protected bool HasIdentity =>
        !string.IsNullOrEmpty(AccountInfo.MasterAccountId) || !string.IsNullOrEmpty(AccountInfo.UserId) || !string.IsNullOrEmpty(AccountInfo.Password);

    /// <summary>Whoever chose a way to sign in must not end up as somebody else.</summary>
    protected void TryNextPlatform(GSError error)
    {
        if (AuthenticationService.DontExecuteNextPlatformType)
        {
            SetCurrentState(State.Error, error);
            return;
        }
        Logger.Log(LogLevel.Error, error.ToString());
        Logger.Log(LogLevel.Info, "Error code received. Change authentication platform...");
        SetCurrentState(State.ChangePlatform);
    }
}
