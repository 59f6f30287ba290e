/*
 * Moves an account saved in one of the two older forms to the version 3 form. Convert takes the
 * newer old form that has data, loads it, rewrites its passwords protected and hands the result to
 * Version3Account. The old keys stay, so HasOldAccount can remain true afterwards; it is the
 * stored version number 3 that makes ShouldConvert false and Convert return early.
 */
using System.Linq;

namespace Vantro.Engine.Login;

/// <summary>Lets players who update the game keep their account: brings an older stored form to today's.</summary>
public class OldAccountConversion(IUserPrefsAdapter userPrefsAdapter, ILoggerAdapter loggerAdapter, IGlobalLoginConfiguration globalLoginConfiguration)
{
    readonly IUserPrefsAdapter _userPrefsAdapter = userPrefsAdapter;
    readonly ILoggerAdapter _loggerAdapter = loggerAdapter;
    readonly Version1Account _version1Account = new(userPrefsAdapter, loggerAdapter, globalLoginConfiguration);
    readonly Version2Account _version2Account = new(userPrefsAdapter, loggerAdapter);
    readonly Version3Account _version3Account = new(userPrefsAdapter, loggerAdapter);

    public int CurrentVersion
    {
        get
        {
            int version = _userPrefsAdapter.GetInt(Version3Account.CURRENT_VERSION_KEY, 0);
            // The older forms don't write this key, so 0 with old data present is reported as 1,
            // even when that data is of version 2.
            return version == 0 && HasOldAccount ? 1 : version;
        }
    }

    public bool HasOldAccount => _version2Account.DataExists || _version1Account.DataExists;

    public bool HasCurrentAccount
    {
        get
        {
            _loggerAdapter.Log(LogLevel.Verbose, "Checking if serialized with current account version.");
            return _version3Account.DataExists;
        }
    }

    public bool ShouldConvert => HasOldAccount && CurrentVersion < Version3Account.CURRENT_VERSION;

    public bool HasAccountVersion(int version) => version switch
    {
        1 => _version1Account.DataExists,
        2 => _version2Account.DataExists,
        3 => _version3Account.DataExists,
        _ => false,
    };

    public void Convert()
    {
        _loggerAdapter.Log(LogLevel.Info, "[OldAccountConversion] Try to convert old account...");
        if (CurrentVersion >= Version3Account.CURRENT_VERSION)
        {
            _loggerAdapter.Log(LogLevel.Verbose, "[OldAccountConversion] Found current account...");
            return;
        }
        // Version 2 comes first, so when both old forms have data the newer one wins and version 1
        // isn't read.
        IOldAccount? old = new IOldAccount[] { _version2Account, _version1Account }.FirstOrDefault(form => form.DataExists);
        if (old == null)
        {
            _loggerAdapter.Log(LogLevel.Debug, "[OldAccountConversion] No converter available");
            return;
        }
        _loggerAdapter.Log(LogLevel.Debug, old == _version2Account
            ? "[OldAccountConversion] Selecting conversion from Version 2..."
            : "[OldAccountConversion] Selection conversion from Version 1...");
        IAccountInfo? account = null;
        bool isLoaded = old.TryLoad(ref account);
        // The old form stays, but nobody shall read its passwords.
        old.ProtectCredentials();
        // The check waits until the passwords are protected, so an account that can't be converted
        // has them rewritten too.
        if (!isLoaded)
        {
            _loggerAdapter.Log(LogLevel.Warning, "[OldAccountConversion] Conversion not successful");
            return;
        }
        _loggerAdapter.Log(LogLevel.Info, "[OldAccountConversion] Conversion completed");
        // A successful save stores version 3, which ends further conversions; a failed one is only
        // logged.
        if (_version3Account.TrySave(account))
            _loggerAdapter.Log(LogLevel.Info, "[OldAccountConversion] Account successfully updated to version 3.");
        else
            _loggerAdapter.Log(LogLevel.Error, "[OldAccountConversion] Failed to save updated account details.");
    }
}
