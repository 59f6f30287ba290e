using Orvex.LocalServer.Http;
using Orvex.LocalServer.Identity;

namespace Orvex.LocalServer.Accounts;

/// <summary>The credentials in a login form: a device's, an e-mail address with its password, or a token of the publisher's identity.</summary>
internal sealed class Credentials(AccountBook accounts, Tokens tokens)
{
    public const string EmailSource = "login";
    public const string IdentitySource = "halvane_id";

    /// <summary>The client creates an account when it hears this.</summary>
    public static Refusal Unknown() => new(12, "account", "No account has this sign-in.");

    public (string Source, string Name, string Secret)? Given(Call call) => call switch
    {
        _ when call.Form("auth_provider") is IdentitySource => (IdentitySource, Named(call.Form("auth_token")), call.Form("auth_token")),
        _ when call.Form("ad_hoc_username") is { Length: > 0 } device => (AccountBook.DeviceSource, device, call.Form("ad_hoc_password")),
        _ when call.Form("email") is { Length: > 0 } email => (EmailSource, email, call.Form("password")),
        _ => null,
    };

    /// <summary>The master account that the credentials open.</summary>
    public string Check((string Source, string Name, string Secret) given)
    {
        if (given.Source is IdentitySource && Named(given.Secret) != given.Name)
        {
            throw Wrong();
        }

        var signIn = accounts.FindSignIn(given.Source, given.Name) ?? throw Unknown();
        return given.Source is IdentitySource || Secret.Matches(given.Secret, signIn.SecretHash) ? signIn.Master : throw Wrong();
    }

    /// <summary>Links a new sign-in to an account. A token is only good for whom it names.</summary>
    public void Add(string master, string source, string name, string secret)
    {
        if (source is IdentitySource && Named(secret) != name)
        {
            throw Wrong();
        }

        accounts.AddSignIn(master, source, name, secret);
    }

    private static Refusal Wrong() => new(11, "account", "Wrong password.");

    private string Named(string token) => tokens.Subject(token, Tokens.ForAccounts) ?? throw Wrong();
}
