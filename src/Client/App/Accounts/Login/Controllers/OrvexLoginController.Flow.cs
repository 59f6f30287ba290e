using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

// What all logins have in common in the choice of the next state.
public abstract partial class OrvexLoginController
{

    protected static bool IsLoginError(GSError error, LoginErrorCode code) => error.Category == "Login" && error.Code == (int)code;

    protected static bool IsPlatformError(GSError error, ReponseCodes code) => error.Type == GSError.ErrorType.PLATFORM && error.Code == (int)code;

    /// <summary>The steps that every login takes in the same way.</summary>
    protected void GotoCommonState(GSError? error)
    {
        switch (CurrentState)
        {
            case State.Authenticate when error == null:
                SetCurrentState(FirstApiCallState);
                break;
            case State.Authenticate when IsLoginError(error, LoginErrorCode.NoDeviceToken):
                Logger.Log(LogLevel.Error, error.ToString());
                SetCurrentState(State.ChangePlatform);
                break;
            case State.ChangePlatform:
                Follow(State.Authenticate, error);
                break;
            case State.GetInstanceAccounts when error?.Code == (int)LoginErrorCode.EmptyInstanceAccounts:
                Logger.Log(LogLevel.Warning, error.ToString());
                SetCurrentState(State.CreateInstanceAccount);
                break;
            case State.GetInstanceAccounts or State.CreateInstanceAccount:
                Follow(State.CreateInstanceSession, error);
                break;
            case State.CreateInstanceSession when error == null:
                Save();
                MigrateOrComplete();
                break;
            case State.MigrateAuthentication:
                Follow(State.Completed, error);
                break;
            case State.MigrateAuthenticationLight:
                Follow(State.CreateNewAccount, error);
                break;
            case State.Authenticate or State.CreateInstanceSession:
                SetCurrentState(State.Error, error);
                break;
        }
    }

    /// <summary>Leads on to the next state, or to the end with an error.</summary>
    protected void Follow(State next, GSError? error) => SetCurrentState(error == null ? next : State.Error, error);
}
