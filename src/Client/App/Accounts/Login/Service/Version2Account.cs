/*
 * Reads and writes the version 2 account, a flat set of preference keys with a single username and
 * password. The key current_version holding 2 marks it as present; the current form keeps its
 * version under another key, so both can exist side by side. TryLoad decides by the texts
 * themselves whether the pair is a device token or an ordinary login, and TrySave writes the ad
 * hoc pair. ProtectCredentials rewrites the stored password in place.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine.Login;

/// <summary>The form of earlier builds, read once to convert it.</summary>
public class Version2Account : IOldAccount
{
    const int VERSION = 2;
    const string CURRENT_VERSION_KEY = "current_version";
    /// <summary>
    /// Holds 1 when association is prevented, in spite of its name, and TryLoad counts a missing
    /// key as 1.
    /// </summary>
    const string SAVED_DEVICE_TOKEN_ALLOW_ASSOCIATION_KEY = "device_token_allow_association";
    const string SAVED_DEVICE_TOKEN_USERNAME_KEY = "device_token_username";
    const string SAVED_DEVICE_TOKEN_PASSWORD_KEY = "device_token_password";
    const string SAVED_DEVICE_TOKEN_SOURCE_KEY = "device_token_source";
    const string SAVED_SERVER_INSTANCE_ID_KEY = "server_instance_id";

    /// <summary>How both halves of a device token begin.</summary>
    const string TokenMark = "kvr";

    readonly IUserPrefsAdapter _userPrefsAdapter;
    readonly ILoggerAdapter _loggerAdapter;

    public Version2Account(IUserPrefsAdapter userPrefsAdapter, ILoggerAdapter loggerAdapter) =>
        (_userPrefsAdapter, _loggerAdapter) = (userPrefsAdapter, loggerAdapter);

    public int Version => VERSION;
    public bool DataExists => _userPrefsAdapter.GetInt(CURRENT_VERSION_KEY, 0) == VERSION;

    /// <summary>
    /// Succeeds without looking at DataExists, so the caller has to check that first, as Convert
    /// does; missing keys give empty texts, server instance 0 and PreventAssociation true.
    /// </summary>
    public bool TryLoad([NotNullWhen(true)] ref IAccountInfo? result)
    {
        _loggerAdapter.Log(LogLevel.Info, "Loading user account V2");
        string username = _userPrefsAdapter.GetString(SAVED_DEVICE_TOKEN_USERNAME_KEY, "");
        string password = SecretStore.Reveal(_userPrefsAdapter.GetString(SAVED_DEVICE_TOKEN_PASSWORD_KEY, ""));
        // Both halves have to carry the mark: kvr1 with kvr2 goes to the ad hoc pair, while kvr1
        // with abc goes to UserId and Password.
        bool isToken = username.StartsWith(TokenMark, StringComparison.Ordinal) && password.StartsWith(TokenMark, StringComparison.Ordinal);
        _loggerAdapter.Log(LogLevel.Debug, "Check for adhoc tokens: {0}", isToken);
        var account = new AccountInfo
        {
            ServerInstanceId = _userPrefsAdapter.GetInt(SAVED_SERVER_INSTANCE_ID_KEY, 0),
            AuthSource = _userPrefsAdapter.GetString(SAVED_DEVICE_TOKEN_SOURCE_KEY, ""),
            PreventAssociation = _userPrefsAdapter.GetInt(SAVED_DEVICE_TOKEN_ALLOW_ASSOCIATION_KEY, 1) == 1,
        };
        if (isToken)
            (account.AdHocUsername, account.AdHocPassword) = (username, password);
        else
            (account.UserId, account.Password) = (username, password);
        _loggerAdapter.Log(LogLevel.Verbose, account, true);
        result = account;
        return true;
    }

    public bool TryLoad(string id, [NotNullWhen(true)] ref IAccountInfo? result)
    {
        _loggerAdapter.Log(LogLevel.Warning, "[Version2Account::TryLoad(id)] Legacy serialization version, not implemented.");
        result = null;
        return false;
    }

    public bool TrySave(IAccountInfo? source)
    {
        _loggerAdapter.Log(LogLevel.Verbose, "[Version2Account::TrySave]");
        if (source == null)
        {
            _loggerAdapter.Log(LogLevel.Warning, "[Version2Account::TrySave] Missing source data.");
            return false;
        }
        // The setters each call SaveTogether themselves; this outer call puts them in one group,
        // so that the version mark goes with the values it vouches for.
        Preferences.SaveTogether(() =>
        {
            _userPrefsAdapter.SetInt(CURRENT_VERSION_KEY, VERSION);
            _userPrefsAdapter.SetInt(SAVED_DEVICE_TOKEN_ALLOW_ASSOCIATION_KEY, source.PreventAssociation ? 1 : 0);
            _userPrefsAdapter.SetString(SAVED_DEVICE_TOKEN_USERNAME_KEY, source.AdHocUsername);
            _userPrefsAdapter.SetString(SAVED_DEVICE_TOKEN_PASSWORD_KEY, SecretStore.Protect(source.AdHocPassword ?? ""));
            _userPrefsAdapter.SetString(SAVED_DEVICE_TOKEN_SOURCE_KEY, source.AuthSource);
            _userPrefsAdapter.SetInt(SAVED_SERVER_INSTANCE_ID_KEY, source.ServerInstanceId);
        });
        _loggerAdapter.Log(LogLevel.Verbose, "[Version2Account::TrySave] Complete.");
        return true;
    }

    public bool TryClear()
    {
        _loggerAdapter.Log(LogLevel.Verbose, "[Version2Account::TryClear]");
        // The version key goes only when it says 2, while the other keys are deleted in any case;
        // the result is true even if nothing was stored.
        if (DataExists)
            _userPrefsAdapter.DeleteKey(CURRENT_VERSION_KEY);
        _userPrefsAdapter.DeleteKey(SAVED_DEVICE_TOKEN_ALLOW_ASSOCIATION_KEY);
        _userPrefsAdapter.DeleteKey(SAVED_DEVICE_TOKEN_USERNAME_KEY);
        _userPrefsAdapter.DeleteKey(SAVED_DEVICE_TOKEN_PASSWORD_KEY);
        _userPrefsAdapter.DeleteKey(SAVED_DEVICE_TOKEN_SOURCE_KEY);
        _userPrefsAdapter.DeleteKey(SAVED_SERVER_INSTANCE_ID_KEY);
        _loggerAdapter.Log(LogLevel.Verbose, "[Version2Account::TryClear] Complete.");
        return true;
    }

    public void ProtectCredentials()
    {
        string password = SecretStore.Reveal(_userPrefsAdapter.GetString(SAVED_DEVICE_TOKEN_PASSWORD_KEY, ""));
        // An empty result means there is no password or it can't be revealed; the stored text is
        // then left alone rather than overwritten with an empty one.
        if (password != "")
            _userPrefsAdapter.SetString(SAVED_DEVICE_TOKEN_PASSWORD_KEY, SecretStore.Protect(password));
    }
}
