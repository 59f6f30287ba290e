/*
 * Stores, loads and clears the account in its current form. Keys under accounts/3/ hold one master
 * id, one ad hoc login and the primary source, while each sign-in source has its own username,
 * password and association flag, with the source's name put into the key. Save adds a new source
 * to sources_list, which TryLoad by id checks and Clear walks through to find the keys to delete.
 * Saving and clearing run inside Preferences.SaveTogether, and the version key tells through
 * DataExists whether there is an account.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine.Login;

/// <summary>The account as it is stored today: one set of keys, and one for each source of sign-ins that was ever used.</summary>
public class Version3Account : IStoredAccount
{
    public const int CURRENT_VERSION = 3;
    public const string ROOT_KEY = "accounts/";
    /// <summary>
    /// Lies outside accounts/3/, and OldAccountConversion reads it to learn the stored version.
    /// </summary>
    public const string CURRENT_VERSION_KEY = "accounts/current_version";
    public const string VERSION_ROOT_PATH_KEY = "accounts/3/";
    public const string MASTER_ID_KEY = "accounts/3/master_id";
    public const string ADHOC_USERNAME_KEY = "accounts/3/adhoc_username";
    public const string ADHOC_PASSWORD_KEY = "accounts/3/adhoc_password";
    public const string SERVER_INSTANCE_ID_KEY = "accounts/3/server_instance_id";
    public const string SOURCE_KEY = "accounts/3/primary_source";
    public const string SOURCES_LIST_KEY = "accounts/3/sources_list";
    /// <summary>
    /// The source fills the gap: GameCenter gives accounts/3/GameCenter/username.
    /// </summary>
    public const string USERNAME_KEY = "accounts/3/{0}/username";
    public const string PASSWORD_KEY = "accounts/3/{0}/password";

    /// <summary>Holds 1 when linking is forbidden, in spite of its name.</summary>
    public const string ALLOW_ASSOCIATION_KEY = "accounts/3/{0}/allow_association";

    readonly IUserPrefsAdapter _userPrefsAdapter;
    readonly ILoggerAdapter _loggerAdapter;

    public Version3Account(IUserPrefsAdapter userPrefsAdapter, ILoggerAdapter loggerAdapter)
    {
        _userPrefsAdapter = userPrefsAdapter ?? throw new ArgumentNullException(nameof(userPrefsAdapter));
        _loggerAdapter = loggerAdapter ?? throw new ArgumentNullException(nameof(loggerAdapter));
    }

    public int Version => CURRENT_VERSION;
    public bool DataExists => _userPrefsAdapter.GetInt(CURRENT_VERSION_KEY, 0) == CURRENT_VERSION;

    /// <summary>
    /// Reads a fresh list at each call; a change to it lasts only when written back with
    /// SetStringList.
    /// </summary>
    IList<string> Sources => _userPrefsAdapter.GetStringList(SOURCES_LIST_KEY) ?? new List<string>();

    public bool TryLoad([NotNullWhen(true)] ref IAccountInfo? result)
    {
        result = null;
        if (!DataExists)
            return false;
        _loggerAdapter.Log(LogLevel.Info, "Loading user account V3");
        // An account without a primary source can still load: UserId and Password then come back
        // empty and PreventAssociation true, as Save writes no keys for an empty source.
        result = Load(_userPrefsAdapter.GetString(SOURCE_KEY, ""));
        return result != null;
    }

    public bool TryLoad(string id, [NotNullWhen(true)] ref IAccountInfo? result)
    {
        result = null;
        if (!DataExists)
            return false;
        _loggerAdapter.Log(LogLevel.Info, "Loading user account V3 with auth_source {0}", id);
        // An empty id asks for the primary source; another id must be in the list, or a source
        // never saved would come back as an account with an empty login.
        if (string.IsNullOrEmpty(id))
            id = _userPrefsAdapter.GetString(SOURCE_KEY, "");
        else if (!Sources.Contains(id))
            return false;
        result = Load(id);
        return result != null;
    }

    /// <summary>
    /// False for a null account, without touching what is stored; otherwise the result of the
    /// grouped save.
    /// </summary>
    public bool TrySave(IAccountInfo? source)
    {
        if (source == null)
            return false;
        // Half an account would be a lost one.
        return Preferences.SaveTogether(() => Save(source));
    }

    public bool TryClear()
    {
        _loggerAdapter.Log(LogLevel.Verbose, "Calling [Version3Account::TryClear]");
        // Unless the version key says 3, nothing is deleted and the result is false.
        if (!DataExists)
        {
            _loggerAdapter.Log(LogLevel.Debug, "[Version3Account::TryClear] No account version 3 found, return false.");
            return false;
        }
        _loggerAdapter.Log(LogLevel.Debug, "[Version3Account::TryClear] Account version 3 found...");
        Preferences.SaveTogether(Clear);
        _loggerAdapter.Log(LogLevel.Verbose, "[Version3Account::TryClear] Complete.");
        return true;
    }

    /// <summary>Null when its password can't be read any more: no server would let it in, and the player would stand outside for ever.</summary>
    AccountInfo? Load(string source)
    {
        // Stored text that reveals to nothing marks a password that is lost, while a missing one
        // passes. Only the ad hoc password decides this; the one of the source isn't checked here.
        if (_userPrefsAdapter.GetString(ADHOC_PASSWORD_KEY, "") != "" && Secret(ADHOC_PASSWORD_KEY) == "")
        {
            _loggerAdapter.Log(LogLevel.Error, "The password of account {0} is lost.", _userPrefsAdapter.GetString(MASTER_ID_KEY, ""));
            return null;
        }

        var account = new AccountInfo
        {
            MasterAccountId = _userPrefsAdapter.GetString(MASTER_ID_KEY, ""),
            ServerInstanceId = _userPrefsAdapter.GetInt(SERVER_INSTANCE_ID_KEY, 0),
            AuthSource = source,
            UserId = _userPrefsAdapter.GetString(string.Format(USERNAME_KEY, source), ""),
            Password = Secret(string.Format(PASSWORD_KEY, source)),
            AdHocUsername = _userPrefsAdapter.GetString(ADHOC_USERNAME_KEY, ""),
            AdHocPassword = Secret(ADHOC_PASSWORD_KEY),
            PreventAssociation = _userPrefsAdapter.GetInt(string.Format(ALLOW_ASSOCIATION_KEY, source), 1) == 1,
        };
        _loggerAdapter.Log(LogLevel.Debug, account, true);
        return account;
    }

    void Save(IAccountInfo account)
    {
        _userPrefsAdapter.SetInt(CURRENT_VERSION_KEY, CURRENT_VERSION);
        _userPrefsAdapter.SetString(MASTER_ID_KEY, account.MasterAccountId);
        _userPrefsAdapter.SetString(ADHOC_USERNAME_KEY, account.AdHocUsername);
        _userPrefsAdapter.SetString(ADHOC_PASSWORD_KEY, SecretStore.Protect(account.AdHocPassword ?? ""));
        _userPrefsAdapter.SetInt(SERVER_INSTANCE_ID_KEY, account.ServerInstanceId);
        string source = account.AuthSource;
        // Without a source only the shared keys are written. Keys of sources saved earlier stay,
        // so TryLoad by id can still return them.
        if (!string.IsNullOrEmpty(source))
        {
            _loggerAdapter.Log(LogLevel.Debug, "[Version3Account::TrySave] Found authsource string, storing username and password...");
            _userPrefsAdapter.SetString(string.Format(USERNAME_KEY, source), account.UserId);
            _userPrefsAdapter.SetString(string.Format(PASSWORD_KEY, source), SecretStore.Protect(account.Password ?? ""));
            _userPrefsAdapter.SetInt(string.Format(ALLOW_ASSOCIATION_KEY, source), account.PreventAssociation ? 1 : 0);
            IList<string> sources = Sources;
            if (!sources.Contains(source))
            {
                _loggerAdapter.Log(LogLevel.Debug, "[Version3Account::TrySave] Authsource key was not stored before, adding to key list...");
                sources.Add(source);
                _userPrefsAdapter.SetStringList(SOURCES_LIST_KEY, sources);
            }
        }
        // Becomes the primary source that TryLoad uses; null is stored as empty.
        _userPrefsAdapter.SetString(SOURCE_KEY, source ?? "");
    }

    void Clear()
    {
        foreach (string key in new[] { MASTER_ID_KEY, ADHOC_USERNAME_KEY, ADHOC_PASSWORD_KEY, SOURCE_KEY, SERVER_INSTANCE_ID_KEY, AcceptedToken.Key })
            _userPrefsAdapter.DeleteKey(key);
        // The list has to be read before its key is deleted below, or the keys of each source
        // would be left behind with nothing naming them.
        foreach (string source in Sources)
        {
            _loggerAdapter.Log(LogLevel.Verbose, "[Version3Account::TryClear] Delete values for authSource: {0}", source);
            foreach (string key in new[] { USERNAME_KEY, PASSWORD_KEY, ALLOW_ASSOCIATION_KEY })
                _userPrefsAdapter.DeleteKey(string.Format(key, source));
        }
        _userPrefsAdapter.DeleteKey(SOURCES_LIST_KEY);
        _userPrefsAdapter.DeleteKey(CURRENT_VERSION_KEY);
        NewAccountRequest.End(_userPrefsAdapter);
    }

    string Secret(string key) => SecretStore.Reveal(_userPrefsAdapter.GetString(key, ""));
}
