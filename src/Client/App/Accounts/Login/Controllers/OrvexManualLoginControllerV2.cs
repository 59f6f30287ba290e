namespace Vantro.Engine.Login.Orvex;

/// <summary>A second login beside the running game with today's account requests: one brings account and sessions.</summary>
public class OrvexManualLoginControllerV2 : OrvexManualLoginController
{
    protected override void LoginExistingAccount() => RequestLoginExistingAccount();

    protected override void CreateNewAccount() => RequestLoginCreateAccount();

    protected override void ContinueWithNewAccount()
    {
        SwitchAccount();
        MigrateOrComplete();
    }

    protected override void ContinueAfterCreation() => ContinueWithNewAccount();
}
