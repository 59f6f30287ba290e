using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Accounts;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Signs in with what somebody has typed.</summary>
public class UseAccountDetails : ExceptionHandlingActionTask
{
    public const string EmailConfiguration = "EmailPasswordAuthenticationConfiguration";

    [Stored] public BlackboardParameter<string> Email = "";
    [Stored] public BlackboardParameter<string> Password = "";

    /// <summary>Never the password.</summary>
    public override string Info => $"Email: {Email.Value}";

    protected override void SafeOnExecute()
    {
        var accounts = Hub.App.AccountSystem;
        accounts.SetAuthenticationPlatform(EmailConfiguration);
        var adapter = (OrvexLoginAdapter)accounts.LoginAdapter;
        (adapter.UserDefinedUserId, adapter.UserDefinedPassword) = (Email.Value, Password.Value);
        EndAction();
    }
}
