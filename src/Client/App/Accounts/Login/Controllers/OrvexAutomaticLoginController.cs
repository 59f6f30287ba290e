using Vantro.Engine.Login.Core;
using Vantro.Networking.Core;

namespace Vantro.Engine.Login.Orvex;

/// <summary>The silent login at the start. Who is unknown gets an account without being asked.</summary>
public abstract class OrvexAutomaticLoginController : OrvexLoginController
{
    public override LoginType LoginType => LoginType.Automatic;
    protected override State FirstApiCallState => State.LoginExistingAccount;

    public override void Login(CallbackContainer<IAccountInfo> loginCallback)
    {
        AutomaticResultCallback = loginCallback;
        CheckMaintenance(error =>
        {
            if (error == null)
                PerformFullLogin();
            else
                loginCallback.OnError?.Invoke(error);
        });
    }

    /// <summary>With another platform everything begins anew.</summary>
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
        if (!hasCredentials && IsPlatformError(error, ValueError))
        {
            Logger.Log(LogLevel.Warning, "Master account not created. Create new...");
            Logger.Log(LogLevel.Debug, "Automatically creating a new account");
            SetCurrentState(State.CreateNewAccount);
            return true;
        }
        if (!IsPlatformError(error, UserNotFound))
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

    protected bool HasIdentity =>
        !string.IsNullOrEmpty(AccountInfo.MasterAccountId) || !string.IsNullOrEmpty(AccountInfo.UserId) || !string.IsNullOrEmpty(AccountInfo.Password);

    /// <summary>Who chose a way to sign in must not end up as somebody else.</summary>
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
