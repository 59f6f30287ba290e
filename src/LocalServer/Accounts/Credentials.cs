using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>The credentials in a login form: a device's, or an e-mail address with its password.</summary>
internal sealed class Credentials(AccountBook accounts)
{
    public const string EmailSource = "login";

    /// <summary>The client creates an account when it hears this.</summary>
    public static Refusal Unknown() => new(12, "account", "No account has this sign-in.");

    public (string Source, string Name, string Secret)? Given(Call call) => call switch
    {
        _ when call.Form("ad_hoc_username") is { Length: > 0 } device => (AccountBook.DeviceSource, device, call.Form("ad_hoc_password")),
        _ when call.Form("email") is { Length: > 0 } email => (EmailSource, email, call.Form("password")),
        _ => null,
    };

    /// <summary>The master account that the credentials open.</summary>
    public string Check((string Source, string Name, string Secret) given)
    {
        var signIn = accounts.FindSignIn(given.Source, given.Name) ?? throw Unknown();
        return Secret.Matches(given.Secret, signIn.SecretHash) ? signIn.Master : throw new Refusal(11, "account", "Wrong password.");
    }
}
