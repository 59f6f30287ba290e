using System;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

/// <summary>
/// A second login beside the running game, to link another way of signing in or to change the account. It stops where the
/// player must decide, and waits for <see cref="UserResponse"/>.
/// </summary>
public abstract class OrvexManualLoginController : OrvexLoginController
{
    public override LoginType LoginType => LoginType.Manual;
    protected override State FirstApiCallState => State.GetAuthenticationMethods;

    public virtual void ManualLogin(IAccountInfo? loggedInAccountInfo, string platformConfigurationName, IGlobalLoginConfiguration globalLoginConfiguration,
        Action<UserActionPoint, GSError?> userActionCallback, CallbackContainer<int> resultCallback)
    {
        ArgumentNullException.ThrowIfNull(loggedInAccountInfo);
        SetDontExecuteNextPlatformType(true);
        SingleResultCallback = resultCallback;
        OnUserAction = userActionCallback;
        SetAuthenticationPlatform(platformConfigurationName, globalLoginConfiguration, false);
        LoggedInMasterAccountId = loggedInAccountInfo.MasterAccountId;
        LoggedInMasterSessionId = loggedInAccountInfo.MasterSessionId;
        if (string.IsNullOrEmpty(LoggedInMasterAccountId))
            throw new ArgumentException("Logged in MasterAccountId is null or empty", "loggedInAccountInfo.MasterAccountId");
        if (string.IsNullOrEmpty(LoggedInMasterSessionId))
            throw new ArgumentException("Logged in MasterSessionId is null or empty", "loggedInAccountInfo.MasterSessionId");
        CheckMaintenance(error =>
        {
            if (error == null)
            {
                PerformFullLogin();
                return;
            }
            OnUserAction = null;
            resultCallback?.OnError?.Invoke(error);
        });
    }

    public void CallUserAction(UserActionPoint point, GSError? passThroughError) => OnUserAction?.Invoke(point, passThroughError);

    public void UserResponse(UserActionPoint point, bool yesResponse, GSError? passThroughError)
    {
        switch (point)
        {
            case UserActionPoint.Association when yesResponse:
                SetCurrentState(State.Associate);
                return;
            case UserActionPoint.CreateNewAccount when yesResponse:
                LoggedInMasterAccountId = "";
                SetCurrentState(State.CreateNewAccount);
                return;
            case UserActionPoint.ReAssociation when yesResponse:
                SetCurrentState(State.ReAssociate);
                return;
            case UserActionPoint.ReAssociation:
                CallUserAction(UserActionPoint.LoggedInDifferentAccount, null);
                return;
            case UserActionPoint.LoggedInDifferentAccount when yesResponse:
                SwitchAccount();
                LoginAdapter.RestartRequired = true;
                SetCurrentState(State.Completed);
                return;
            case UserActionPoint.Association:
                Cancel("User declined to associate account");
                break;
            case UserActionPoint.CreateNewAccount:
                Cancel("User declined to create new account");
                break;
            case UserActionPoint.LoggedInDifferentAccount:
                Cancel("User declined to log into account");
                break;
            case UserActionPoint.AssociationSuccess or UserActionPoint.AlreadyLoggedIn:
                SaveSelectedAuth();
                SetCurrentState(State.Completed);
                break;
            case UserActionPoint.ReAssociationFailed:
                LoginAdapter.RestartRequired = true;
                SetCurrentState(State.Error, passThroughError);
                break;
            case UserActionPoint.AssociationFailed or UserActionPoint.Error:
                SetCurrentState(State.Error, passThroughError);
                break;
        }
        ClearLoginDetails();
    }

    /// <summary>The player agreed: the device forgets the account that it played until now.</summary>
    protected void SwitchAccount()
    {
        bool isKept = Preferences.SaveTogether(() =>
        {
            AccountSerializer.TryClear();
            Save();
        });
        if (!isKept)
            Logger.Log(LogLevel.Error, "Failed to save account details.");
    }

    protected override void GotoNextState(GSError? error)
    {
        Logger.Log(LogLevel.Debug, "Current state: {0}", CurrentState);
        switch (CurrentState)
        {
            case State.GetAuthenticationMethods when error == null:
                CallUserAction(UserActionPoint.AlreadyLoggedIn, null);
                break;
            case State.GetAuthenticationMethods when IsLoginError(error, LoginErrorCode.NoAuthenticationMethods):
                SetCurrentState(State.LoginExistingAccount);
                break;
            case State.LoginExistingAccount when error == null:
                HandleOwnAccount();
                break;
            case State.LoginExistingAccount:
                HandleLoginError(error);
                break;
            case State.Associate:
                Ask(UserActionPoint.AssociationSuccess, UserActionPoint.AssociationFailed, error);
                break;
            case State.ReAssociate when error == null:
                LoginAdapter.RestartRequired = true;
                SetCurrentState(State.Completed);
                break;
            case State.ReAssociate:
                Ask(default, UserActionPoint.ReAssociationFailed, error);
                break;
            case State.CreateNewAccount when error == null:
                LoginAdapter.RestartRequired = true;
                ContinueWithNewAccount();
                break;
            case State.GetAuthenticationMethods or State.CreateNewAccount:
                SetCurrentState(State.Error, error);
                break;
            default:
                GotoCommonState(error);
                break;
        }
    }

    /// <summary>An account was made, as the player wished.</summary>
    protected abstract void ContinueWithNewAccount();

    /// <summary>Signed in to the account that was just made.</summary>
    protected abstract void ContinueAfterCreation();

    /// <summary>The sign-in has an account: the one that plays, or another.</summary>
    void HandleOwnAccount()
    {
        if (string.IsNullOrEmpty(LoggedInMasterAccountId))
            ContinueAfterCreation();
        else if (IsSameAccount)
            CallUserAction(UserActionPoint.AlreadyLoggedIn, null);
        else
            CallUserAction(!PreventAssociation && SavedNativeSocialUsername != "" ? UserActionPoint.ReAssociation : UserActionPoint.LoggedInDifferentAccount, null);
    }

    void HandleLoginError(GSError error)
    {
        Logger.Log(LogLevel.Warning, error.ToString());
        bool isUnknown = string.IsNullOrEmpty(AccountInfo.MasterAccountId) && string.IsNullOrEmpty(AccountInfo.UserId) && string.IsNullOrEmpty(AccountInfo.Password);
        if (isUnknown && IsPlatformError(error, ReponseCodes.ValueError))
        {
            Logger.Log(LogLevel.Warning, "Master account not created. Create new...");
            Logger.Log(LogLevel.Debug, "Calling for user action to create an account");
            CallUserAction(UserActionPoint.CreateNewAccount, null);
        }
        else if (!IsPlatformError(error, ReponseCodes.UserNotFound))
            SetCurrentState(State.Error, error);
        else if (LoggedInMasterAccountId != "" && !PreventAssociation)
        {
            Logger.Log(LogLevel.Warning, "User not found. Associate accounts...");
            CallUserAction(UserActionPoint.Association, null);
        }
        else if (AuthenticationService.AuthenticationMigrationRequired)
        {
            Logger.Log(LogLevel.Warning, "User not found but light migration required...");
            SetCurrentState(State.MigrateAuthenticationLight);
        }
        else
        {
            Logger.Log(LogLevel.Warning, "User not found. Create new account...");
            CallUserAction(UserActionPoint.CreateNewAccount, null);
        }
    }

    void Ask(UserActionPoint success, UserActionPoint failure, GSError? error)
    {
        if (error != null)
            Logger.Log(LogLevel.Error, error.ToString());
        CallUserAction(error == null ? success : failure, error);
    }

    void Cancel(string reason) => SetCurrentState(State.Error, OrvexUtils.CreateError(LoginErrorCode.UserCancelled, message: reason));
}
