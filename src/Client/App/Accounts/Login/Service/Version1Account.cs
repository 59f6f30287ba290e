/*
 * Reads the oldest stored account form, a list of texts in the preferences, and turns it into an
 * AccountInfo. The list opens with the version text, followed by accounts between a start and an
 * end mark, whose entries carry a prefix that tells id, password and name apart. TryLoad checks
 * the list, FindAccount picks the first account with content, and Convert chooses a sign-in source
 * for it. Saving, clearing and loading by id are refused with a warning; ProtectCredentials is
 * what rewrites the list.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Engine.Login;

/// <summary>The oldest form, read once to convert it: a list of texts with accounts between marks.</summary>
public class Version1Account : IOldAccount
{
    const string ACCOUNT_LIST_PREFS_KEY = "account_local_data";
    const string OLD_VERSION = "1.0";
    const string START_STRING_VALUE = "%%%%";
    const string END_STRING_VALUE = "&&&&";
    const string IdPrefix = "aid:";
    const string PasswordPrefix = "apw:";
    const string NamePrefix = "sid:";
    const string EMAIL_CONFIG = "EmailPassword";
    const string IOS_CONFIG = "GameCenter";
    const string ANDROID_CONFIG = "GooglePlayGames";
    const string SocialNamePreference = "social_username";

    readonly IUserPrefsAdapter _userPrefsAdapter;
    readonly ILoggerAdapter _loggerAdapter;
    readonly IGlobalLoginConfiguration _globalLoginConfiguration;

    public Version1Account(IUserPrefsAdapter userPrefsAdapter, ILoggerAdapter loggerAdapter, IGlobalLoginConfiguration globalLoginConfiguration) =>
        (_userPrefsAdapter, _loggerAdapter, _globalLoginConfiguration) = (userPrefsAdapter, loggerAdapter, globalLoginConfiguration);

    public int Version => 0;
    public bool DataExists => _userPrefsAdapter.HasKey(ACCOUNT_LIST_PREFS_KEY);

    public bool TryLoad([NotNullWhen(true)] ref IAccountInfo? result)
    {
        result = null;
        IList<string>? entries = _userPrefsAdapter.GetStringList(ACCOUNT_LIST_PREFS_KEY);
        _loggerAdapter.Log(LogLevel.Debug, "Old User accounts accounts '{0}' - count::{1}", entries?.GetType().Name, entries?.Count ?? -1);
        // The version text alone holds no account, so at least two entries are needed.
        if (entries is not { Count: > 1 } || entries[0] != OLD_VERSION || FindAccount(entries) is not { } found)
            return false;
        result = Convert(found);
        return result != null;
    }

    public bool TryLoad(string id, [NotNullWhen(true)] ref IAccountInfo? result)
    {
        result = null;
        return Refuse("TryLoad(id)");
    }

    public bool TrySave(IAccountInfo? source) => Refuse("TrySave");

    public bool TryClear() => Refuse("TryClear");

    public void ProtectCredentials()
    {
        // The prefix stays in front, so Take still recognises the entry. Reveal comes first so
        // that the password itself gets protected, not its stored text; other entries keep their
        // value and place.
        if (_userPrefsAdapter.GetStringList(ACCOUNT_LIST_PREFS_KEY) is { } entries)
            _userPrefsAdapter.SetStringList(ACCOUNT_LIST_PREFS_KEY, entries.Select(entry => entry.StartsWith(PasswordPrefix, StringComparison.Ordinal)
                ? PasswordPrefix + SecretStore.Protect(SecretStore.Reveal(entry[PasswordPrefix.Length..]))
                : entry).ToList());
    }

    bool Refuse(string operation)
    {
        _loggerAdapter.Log(LogLevel.Warning, "[Version1Account::{0}] Legacy serialization version, not implemented.", operation);
        return false;
    }

    /// <summary>The first account that says anything. What lies between accounts is passed over.</summary>
    OldAccount? FindAccount(IList<string> entries)
    {
        // Entry 0 is the version text. An example: the list 1.0, x, %%%%, aid:7, &&&& skips x at
        // 1, finds the start mark at 2, takes the id at 3 and returns at 4 with Id 7.
        int at = 1;
        // The last entry can't open an account, as an end mark has to follow it.
        while (at < entries.Count - 1)
        {
            if (entries[at] != START_STRING_VALUE)
            {
                _loggerAdapter.Log(LogLevel.Warning, "Old account conversion: Failed to find Starting Key({0}) - '{1}' present instead at index {2}",
                    START_STRING_VALUE, Loggable(entries[at]), at);
                int start = at + 1;
                for (; start < entries.Count && entries[start] != START_STRING_VALUE; start++)
                    _loggerAdapter.Log(LogLevel.Warning, "Old account conversion: Skipping over index {0} - '{1}'", start, Loggable(entries[start]));
                if (start < entries.Count)
                    _loggerAdapter.Log(LogLevel.Warning, "Old account conversion: Found start string value at index {0} - skipped over {1} entries",
                        start, start - at - 1);
                // Without a further start mark this equals the count, which ends the loop and
                // gives null.
                at = start;
                continue;
            }

            var account = new OldAccount();
            // A start mark met in here has no known prefix, so Take passes over it and the account
            // goes on.
            for (at++; at < entries.Count && entries[at] != END_STRING_VALUE; at++)
            {
                _loggerAdapter.Log(LogLevel.Verbose, "Old account: {0} {1}", at, Loggable(entries[at]));
                account.Take(entries[at]);
            }
            // An account without its end mark is given up, even if details were already read.
            if (at == entries.Count)
            {
                _loggerAdapter.Log(LogLevel.Warning,
                    "Old account conversion: End of data hit without end string value({0}), last entry was '{1}'", END_STRING_VALUE, Loggable(entries[^1]));
                return null;
            }
            if (!account.IsEmpty)
                return account;
            _loggerAdapter.Log(LogLevel.Warning, "Old account conversion: Account with no account details found - skipping");
            // Steps over the end mark, or the next round would report it as a missing start mark.
            at++;
        }
        return null;
    }

    /// <summary>
    /// An id with an @ counts as an email account and fills UserId and Password; another id fills
    /// the ad hoc pair and leaves association allowed. The source must be among the available
    /// platform names, with GameCenter tried before GooglePlayGames; when none fits, the result is
    /// null and TryLoad fails.
    /// </summary>
    AccountInfo? Convert(OldAccount old)
    {
        bool isEmail = old.Id.Contains('@');
        List<string> available = _globalLoginConfiguration.GetAvailablePlatformNames();
        string? source = (isEmail ? new[] { EMAIL_CONFIG } : new[] { IOS_CONFIG, ANDROID_CONFIG }).FirstOrDefault(available.Contains);
        if (source == null)
        {
            _loggerAdapter.Log(LogLevel.Warning, "Old user account detected but failed to convert to new login");
            return null;
        }
        _loggerAdapter.Log(LogLevel.Info, isEmail ? "Old user account is using email account" : "Old user account is using social account");
        _userPrefsAdapter.SetString(SocialNamePreference, old.Name);
        _loggerAdapter.Log(LogLevel.Info, "Old user account successfully converted to new login system");
        var account = new AccountInfo { UserDisplayName = old.Name, AuthSource = source, PreventAssociation = isEmail };
        if (isEmail)
            (account.UserId, account.Password) = (old.Id, old.Password);
        else
            (account.AdHocUsername, account.AdHocPassword) = (old.Id, old.Password);
        return account;
    }

    /// <summary>
    /// Keeps the password out of the log: apw:abc is logged as apw: alone.
    /// </summary>
    static string Loggable(string entry) => entry.StartsWith(PasswordPrefix, StringComparison.Ordinal) ? PasswordPrefix : entry;

    sealed class OldAccount
    {
        public string Id = "";
        public string Password = "";
        public string Name = "";

        public bool IsEmpty => Id == "" && Password == "" && Name == "";

        /// <summary>
        /// Unknown prefixes are ignored, and of two entries with the same prefix the later one
        /// wins.
        /// </summary>
        public void Take(string entry)
        {
            if (entry.StartsWith(IdPrefix, StringComparison.Ordinal))
                Id = entry[IdPrefix.Length..];
            else if (entry.StartsWith(PasswordPrefix, StringComparison.Ordinal))
                Password = SecretStore.Reveal(entry[PasswordPrefix.Length..]);
            else if (entry.StartsWith(NamePrefix, StringComparison.Ordinal))
                Name = entry[NamePrefix.Length..];
        }
    }
}
