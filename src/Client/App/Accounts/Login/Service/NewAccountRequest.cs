using System;
using System.IO;

namespace Vantro.Engine.Login;

/// <summary>
/// The request for a new account. It keeps its id until the player has come in with what the reply brought: who lost the reply, ended before it
/// came, or got a damaged one, asks again with the same id and gets the same account.
/// </summary>
static class NewAccountRequest
{
    const string Key = "accounts/new_account_request";

    /// <param name="wish">What is asked for; another wish is another request.</param>
    /// <returns>The id; null when the disk takes nothing, so that the account would be lost with the end of the game.</returns>
    public static string? Begin(string wish)
    {
        try
        {
            var id = SecretStore.Reveal(Preferences.GetText(Key)).Split('\n') is [var known, var same] && same == wish ? known : Guid.NewGuid().ToString();
            return Preferences.SaveTogether(() => Preferences.SetText(Key, SecretStore.Protect(id + '\n' + wish))) ? id : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No new account can be kept: {e.Message}");
            return null;
        }
    }

    /// <summary>Nobody has come in yet with the account that was asked for, and it is the one that was refused now: not another that somebody has typed.</summary>
    public static bool IsOpen(IUserPrefsAdapter preferences, IAccountInfo refused) => preferences.GetString(Key, "") != ""
        && refused.AdHocUsername == preferences.GetString(Version3Account.ADHOC_USERNAME_KEY, "")
        && refused.AdHocPassword == SecretStore.Reveal(preferences.GetString(Version3Account.ADHOC_PASSWORD_KEY, ""));

    public static void End(IUserPrefsAdapter preferences) => preferences.DeleteKey(Key);
}
