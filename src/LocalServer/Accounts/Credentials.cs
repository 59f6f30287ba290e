using System;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Identity;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Accounts;

/// <summary>The credentials in a login form: a device's, an e-mail address with its password, or a token of the publisher's identity.</summary>
internal sealed class Credentials(AccountBook accounts, Tokens tokens, Passwords passwords, SignInWords words, Database database)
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

    /// <summary>Looks whether the password is right, for <see cref="Check"/>.</summary>
    public async Task Prepare(Call call, (string Source, string Name, string Secret)? given)
    {
        if (given is (not IdentitySource and var source, var name, var secret))
        {
            var hash = database.InTransaction(() => accounts.FindSignIn(source, name))?.SecretHash;
            call.Put(await passwords.Try(secret, hash, source == AccountBook.DeviceSource ? Origin.Device : Origin.Anywhere, call));
        }
    }

    /// <summary>Hashes the password, for <see cref="Add"/>.</summary>
    public async Task PrepareNew(Call call, (string Source, string Name, string Secret)? given)
    {
        if (given is (not IdentitySource, _, { Length: > 0 } secret))
        {
            call.Put(await passwords.Take(secret, call));
        }
    }

    /// <summary>The master account that the credentials open.</summary>
    public string Check(Call call, (string Source, string Name, string Secret) given)
    {
        CheckToken(given);
        var signIn = accounts.FindSignIn(given.Source, given.Name) ?? throw Unknown();
        if (given.Source is IdentitySource)
        {
            return signIn.Master;
        }

        var proof = call.Get<Proof>();
        return proof.Wait > TimeSpan.Zero ? throw TooEarly(signIn.Master, proof.Wait)
            : proof.IsRight && proof.Hash == signIn.SecretHash ? signIn.Master
            : throw Wrong();
    }

    /// <summary>Links a new sign-in to an account. A token is only good for whom it names, and isn't kept.</summary>
    public void Add(Call call, string master, (string Source, string Name, string Secret) given)
    {
        CheckToken(given);
        if (given.Name is "" || given.Secret is "")
        {
            throw Refusal.Malformed("A sign-in has a name and a password.");
        }

        accounts.AddSignIn(master, given.Source, given.Name, given.Source is IdentitySource ? "" : call.Get<Proof>().Hash!);
    }

    private static Refusal Wrong() => new(11, "account", "Wrong password.");

    private Refusal TooEarly(string master, TimeSpan wait) => Refusal.CantPlay(words.In(accounts.PlayersOf(master)[0].Language, SignInWords.Wait, wait));

    private void CheckToken((string Source, string Name, string Secret) given)
    {
        if (given.Source is IdentitySource && Named(given.Secret) != given.Name)
        {
            throw Wrong();
        }
    }

    private string Named(string token) => tokens.Subject(token, Tokens.ForAccounts) ?? throw Wrong();
}
