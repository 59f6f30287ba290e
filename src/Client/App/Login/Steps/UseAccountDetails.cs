namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Signs in with what somebody has typed.</summary>
public class UseAccountDetails : ExceptionHandlingActionTask
{
    const string EmailConfiguration = "EmailPasswordAuthenticationConfiguration";

    [Stored] public BlackboardParameter<string> Email = "";
    [Stored] public BlackboardParameter<string> Password = "";

    /// <summary>The account for the log, without its password.</summary>
    public override string Info => $"Email: {Email.Value}";

    protected override void SafeOnExecute()
    {
        SignInWith(Email.Value ?? "", Password.Value ?? "");
        EndAction();
    }

    /// <summary>Tells the accounts who the next login is for.</summary>
    internal static void SignInWith(string email, string password)
    {
        var accounts = App.AccountSystem;
        // A login that has failed goes back to its first platform when it is reset.
        accounts.Authentication.ResetLogin();
        accounts.SetAuthenticationPlatform(EmailConfiguration);
        var adapter = (OrvexLoginAdapter)accounts.LoginAdapter;
        (adapter.UserDefinedUserId, adapter.UserDefinedPassword) = (email, password);
    }
}
