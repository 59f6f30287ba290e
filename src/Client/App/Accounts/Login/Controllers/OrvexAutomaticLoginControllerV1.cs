/*
 * Orders the steps of the silent login when each has a request of its own. GotoNextState is called
 * after each request, with null for success: a master session leads to the authentication methods
 * and these to the instance accounts. States it doesn't list go to GotoCommonState. A new account
 * leads back to LoginExistingAccount, since creating it brings no master session.
 */
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

/// <summary>The silent login with the older account requests: one for each step.</summary>
public class OrvexAutomaticLoginControllerV1 : OrvexAutomaticLoginController
{
    protected override void LoginExistingAccount() => CreateMasterSession();

    protected override void CreateNewAccount() => CreateNewMasterAccount();

    protected override void GotoNextState(GSError? error)
    {
        Logger.Log(LogLevel.Debug, "Current state: {0}", CurrentState);
        switch (CurrentState)
        {
            case State.LoginExistingAccount when error == null:
                Logger.Log(LogLevel.Info, "Fetch instance accounts...");
                SetCurrentState(State.GetAuthenticationMethods);
                break;
            case State.LoginExistingAccount:
                HandleLoginError(error);
                break;
            case State.CreateNewAccount:
                if (error == null)
                    LoginAdapter.RestartRequired = true;
                Follow(State.LoginExistingAccount, error);
                break;
            // Having no matching method is no reason to stop: the session is valid, so the
            // instance accounts are fetched all the same. Other errors fall to the next case.
            case State.GetAuthenticationMethods when error != null && IsLoginError(error, LoginErrorCode.NoAuthenticationMethods):
                Logger.Log(LogLevel.Warning, error.ToString());
                SetCurrentState(State.GetInstanceAccounts);
                break;
            case State.GetAuthenticationMethods:
                Follow(State.GetInstanceAccounts, error);
                break;
            default:
                GotoCommonState(error);
                break;
        }
    }

    void HandleLoginError(GSError error)
    {
        Logger.Log(LogLevel.Warning, error.ToString());
        // Here a device token also counts as credentials. With one, a ValueError doesn't make
        // TryHandleMissingAccount create a new account in place of the player's own.
        bool hasDeviceToken = !string.IsNullOrEmpty(AccountInfo.AdHocUsername) || !string.IsNullOrEmpty(AccountInfo.AdHocPassword);
        if (TryHandleMissingAccount(error, HasIdentity || hasDeviceToken))
            return;
        // And binds before or: the login ends for an error that is neither of category Login nor
        // of type PLATFORM, and for a banned user in any case. Other refusals go to
        // TryNextPlatform.
        if (error.Category != "Login" && error.Type != GSError.ErrorType.PLATFORM || error.Code == (int)ReponseCodes.UserBanned)
            SetCurrentState(State.Error, error);
        else
            TryNextPlatform(error);
    }
}
