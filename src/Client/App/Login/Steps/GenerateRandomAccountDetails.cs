using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Login;
using Vantro.Orvex.Accounts;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Signs in as somebody new. Only developers can.</summary>
public class GenerateRandomAccountDetails : ActionTask
{
    protected override void OnExecute()
    {
        var accounts = Hub.App.AccountSystem;
        accounts.SetAuthenticationPlatform(UseAccountDetails.EmailConfiguration);
        var account = new AccountInfo();
        accounts.Generator.GenerateNewAccount(account);
        var adapter = (OrvexLoginAdapter)accounts.LoginAdapter;
        (adapter.UserDefinedUserId, adapter.UserDefinedPassword) = (account.Email, account.Password);
        EndAction();
    }
}
