namespace Vantro.Engine.Login;

/// <summary>
/// The device token with which the player came in last. Each reply brings the next one: if that was damaged on its way, the player would stand outside
/// for ever, or be taken for somebody new.
/// </summary>
static class AcceptedToken
{
    internal const string Key = "accounts/accepted_device_token";

    /// <summary>Has to be called before the account takes the next one. One that stays the same needs no other beside it.</summary>
    public static void Keep(IUserPrefsAdapter preferences, IAccountInfo account, string nextName, string nextPassword)
    {
        if ((account.AdHocUsername, account.AdHocPassword) == (nextName, nextPassword))
            preferences.DeleteKey(Key);
        else
            preferences.SetString(Key, SecretStore.Protect(account.AdHocUsername + '\n' + account.AdHocPassword));
    }

    /// <summary>Puts it into the stored account, and the one that was there in its place.</summary>
    /// <returns>False when there is no other one.</returns>
    public static bool Exchange(IUserPrefsAdapter preferences)
    {
        if (SecretStore.Reveal(preferences.GetString(Key, "")).Split('\n') is not [{ Length: > 0 } name, { Length: > 0 } password])
            return false;

        var stored = preferences.GetString(Version3Account.ADHOC_USERNAME_KEY, "") + '\n' + SecretStore.Reveal(preferences.GetString(Version3Account.ADHOC_PASSWORD_KEY, ""));
        return Preferences.SaveTogether(() =>
        {
            preferences.SetString(Version3Account.ADHOC_USERNAME_KEY, name);
            preferences.SetString(Version3Account.ADHOC_PASSWORD_KEY, SecretStore.Protect(password));
            preferences.SetString(Key, SecretStore.Protect(stored));
        });
    }
}
