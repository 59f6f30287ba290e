using System;
using System.Security.Cryptography;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

/// <summary>Throw-away accounts for developers, all with one password.</summary>
public class AccountGenerator
{
    const string EmailPreference = "development_login_email";
    const string UserIdPreference = "development_login_userid";
    const string PasswordVariable = "ORVEX_DEVELOPMENT_PASSWORD";
    const string PasswordPreference = "development_password";
    const string PasswordLetters = "abcdefghijklmnopqrstuvwxyz0123456789";
    const int PasswordLength = 15;
    const string TestDomain = "players.example";
    const string EmailSource = "login";

    readonly AccountSystem _accountSystem;

    public AccountGenerator(AccountSystem accountSystem)
    {
        _accountSystem = accountSystem;
        accountSystem.LoginController?.OnStateChanged += OnStateChanged;
    }

    /// <summary>The developer's own setting, or else one that is made up once for this device.</summary>
    string Password
    {
        get
        {
            if (Environment.GetEnvironmentVariable(PasswordVariable) is { Length: > 0 } own)
                return own;
            if (SecretStore.Reveal(Preferences.GetString(PasswordPreference, "")) is { Length: > 0 } kept)
                return kept;

            string made = RandomNumberGenerator.GetString(PasswordLetters, PasswordLength);
            Preferences.SetString(PasswordPreference, SecretStore.Protect(made));
            return made;
        }
    }

    IUserPrefsAdapter Preferences => _accountSystem.LoginAdapter.UserPrefsAdapter;

    public void GenerateNewAccount(AccountInfo accountInfo)
    {
        accountInfo.Email = $"{Guid.NewGuid().ToString()[..6]}@{TestDomain}";
        accountInfo.Password = Password;
        accountInfo.AuthSource = EmailSource;
        Preferences.SetString(EmailPreference, accountInfo.Email);
    }

    public void RetrieveLastGeneratedAccount(AccountInfo accountInfo)
    {
        accountInfo.Reset();
        accountInfo.Email = Preferences.GetString(EmailPreference, "");
        accountInfo.UserId = Preferences.GetString(UserIdPreference, "");
        accountInfo.Password = Password;
        accountInfo.AuthSource = EmailSource;
    }

    void OnStateChanged(State state)
    {
        string email = Preferences.GetString(EmailPreference, "");
        if (state == State.Completed && email != "" && _accountSystem.Authentication.GetInstanceAccount() is { } account && account.Email == email)
            Preferences.SetString(UserIdPreference, account.UserId);
    }
}
