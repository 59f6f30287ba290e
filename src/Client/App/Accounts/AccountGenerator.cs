using System;
using Vantro.Engine.Login;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

/// <summary>Throw-away accounts for developers. Their password is the developer's own setting.</summary>
public class AccountGenerator
{
    const string EmailPreference = "development_login_email";
    const string UserIdPreference = "development_login_userid";
    const string PasswordVariable = "ORVEX_DEVELOPMENT_PASSWORD";
    const string TestDomain = "players.example";
    const string EmailSource = "login";

    readonly AccountSystem _accountSystem;

    public AccountGenerator(AccountSystem accountSystem)
    {
        _accountSystem = accountSystem;
        accountSystem.LoginController.OnStateChanged += OnStateChanged;
    }

    static string Password => Environment.GetEnvironmentVariable(PasswordVariable) ?? "";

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
