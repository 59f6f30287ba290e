namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Signs in as somebody new. Only developers can.</summary>
public class GenerateRandomAccountDetails : LoginStep
{
    protected override void OnExecute()
    {
        var account = new AccountInfo();
        App.AccountSystem.Generator.GenerateNewAccount(account);
        UseAccountDetails.SignInWith(account.Email, account.Password);
        EndAction();
    }
}
