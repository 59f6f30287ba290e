namespace Vantro.Engine.Login.Orvex;

/// <summary>A second login beside the running game with the older account requests: one for each step.</summary>
public class OrvexManualLoginControllerV1 : OrvexManualLoginController
{
    protected override void LoginExistingAccount() => CreateMasterSession();

    protected override void CreateNewAccount() => CreateNewMasterAccount();

    protected override void ContinueWithNewAccount() => SetCurrentState(State.LoginExistingAccount);

    protected override void ContinueAfterCreation()
    {
        Logger.Log(LogLevel.Info, "Fetch instance accounts...");
        SetCurrentState(State.GetInstanceAccounts);
    }
}
