/*
 * Keeps what the platforms with an outside provider share: the user's data and one slot for the
 * callback that waits. A subclass calls Await before it starts its provider and Answer when the
 * outcome is known; IsAwaited is true in between, which lets it tell a late result from an
 * expected one. SetUserInfos fills the user's data from the account record, and a successful
 * sign-in replaces it. Migration is reported as done, because the old and the new source are the
 * same.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>A way to sign in that has somebody else say who the player is.</summary>
public abstract class IdentityAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service) : IAuthenticationPlatform
{
    /// <summary>Who waits for the running sign-in.</summary>
    Action<GSError?>? _resultCallback;

    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration => configuration;
    public IAuthenticationService AuthenticationService => service;
    public string PlatformSource => configuration.PlatformSource;
    public bool PreventAssociation => configuration.PreventAssociation;
    /// <summary>
    /// Both are true because the provider may know a player whom the account server does not: such
    /// a player needs an account, and the device a token for later starts.
    /// </summary>
    public bool CreateDeviceToken => true;
    public bool CreateAccount => true;
    public string UserId { get; protected set; } = "";
    public string UserDisplayName { get; protected set; } = "";
    public string Email { get; protected set; } = "";
    public string AuthCode { get; protected set; } = "";
    public bool UsesEmail => false;
    public virtual bool UseSocialUsername => false;
    public string Platform => PlatformConstants.CurrentDevicePlatform;
    public abstract string AuthProvider { get; }
    /// <summary>
    /// Empty because AuthCode, not a device token, is what these platforms offer as proof.
    /// </summary>
    public string AdhocUsername => "";
    public string AdhocPassword => "";
    public abstract bool IsAuthenticating { get; }
    public abstract bool IsAuthenticated { get; }
    public string CurrentMigrationAuthSource => PlatformSource;
    public string NewMigrationAuthSource => PlatformSource;
    public bool AuthenticationMigrationRequired => false;
    public DataStatus AuthenticationMigrationStatus => DataStatus.Done;

    protected ILoggerAdapter Logger => service.LoginAdapter.LoggerAdapter;
    protected bool IsAwaited => _resultCallback != null;

    /// <summary>
    /// AuthCode is emptied and not taken from the record, so a code from an earlier sign-in is not
    /// used for this one.
    /// </summary>
    public virtual void SetUserInfos(IAccountInfo accountInfo) =>
        (UserId, UserDisplayName, Email, AuthCode) = (accountInfo.UserId, accountInfo.UserDisplayName, accountInfo.Email, "");

    public bool Warmup() => true;

    public abstract void Authenticate(Action<GSError?> resultCallback);

    public abstract void InvalidateAuthentication(Action<GSError?> resultCallback);

    public void MigrateAuthentication(Action<GSError?> resultCallback) => resultCallback?.Invoke(null);

    public void FinalizeMigration(bool success)
    {
    }

    public void OnLoginSuccess()
    {
    }

    /// <summary>
    /// Does nothing unless overridden. A platform whose provider may answer late can drop its
    /// waiting callback here, as HalvaneIdAuthentication does.
    /// </summary>
    public virtual void OnLoginError(GSError? error)
    {
    }

    /// <summary>A later sign-in takes the place of one that still runs.</summary>
    protected void Await(Action<GSError?>? resultCallback) => _resultCallback = resultCallback;

    /// <summary>Tells the one who waits, once.</summary>
    protected void Answer(GSError? error)
    {
        Action<GSError?>? callback = _resultCallback;
        // Emptied before the call, because the callback may start another sign-in at once: its
        // Await then fills the slot, and clearing it afterwards would lose that caller.
        _resultCallback = null;
        callback?.Invoke(error);
    }

    protected static GSError Failure(string? message = null) => OrvexUtils.CreateError(LoginErrorCode.SocialAuthenticationFailure, message: message);

    /// <summary>
    /// Belongs before Await: a null callback would otherwise push out the one that waits, and the
    /// sign-in would run with nobody to answer.
    /// </summary>
    protected static void Require(Action<GSError?> resultCallback)
    {
        if (resultCallback == null)
            throw new ArgumentNullException(nameof(resultCallback), "Authenticate resultCallback is null");
    }
}
