/*
 * Orders the silent login when a single request brings the account and both sessions. Logging in
 * and creating an account therefore share their success path: save, then migrate or complete. A
 * failed login may lead to a new account, to another platform or to the end, while a failed
 * creation always ends in the error state.
 */
namespace Vantro.Engine.Login.Orvex;

/// <summary>The silent login with today's account requests: one brings account and sessions.</summary>
public class OrvexAutomaticLoginControllerV2 : OrvexAutomaticLoginController
{
    protected override void LoginExistingAccount() => RequestLoginExistingAccount();

    protected override void CreateNewAccount() => RequestLoginCreateAccount();

    protected override void GotoNextState(GSError? error)
    {
        Logger.Log(LogLevel.Debug, "Current state: {0}", CurrentState);
        switch (CurrentState)
        {
            case State.LoginExistingAccount or State.CreateNewAccount when error == null:
                // Saved before the migration or completion starts, so what follows finds the new
                // account stored.
                Save();
                MigrateOrComplete();
                break;
            case State.LoginExistingAccount:
                HandleLoginError(error);
                break;
            case State.CreateNewAccount:
                SetCurrentState(State.Error, error);
                break;
            default:
                GotoCommonState(error);
                break;
        }
    }

    /// <summary>Banned, closed or on the way to another server: another platform would hear the same.</summary>
    static bool ShouldChangePlatform(int errorCode) => errorCode is not (20 or 42 or 231 or 331 or 431);

    void HandleLoginError(GSError error)
    {
        Logger.Log(LogLevel.Warning, error.ToString());
        if (TryHandleMissingAccount(error, HasIdentity))
            return;
        bool mayChange = ShouldChangePlatform(error.Code);
        bool isRefusal = error.Category == "Login" || error.Type == GSError.ErrorType.PLATFORM;
        // A PLATFORM error 42 is final: the platform is told and the login ends. A PLATFORM error
        // 7 is a refusal: the platform is told and TryNextPlatform follows. Error 7 of neither
        // kind, such as a failed connection, ends the login without telling the platform.
        if (!mayChange || isRefusal)
            AuthenticationService.AuthenticationPlatform.OnLoginError(error);
        if (mayChange && isRefusal)
            TryNextPlatform(error);
        else
            SetCurrentState(State.Error, error);
    }
}
