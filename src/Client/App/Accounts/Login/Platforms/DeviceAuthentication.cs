/*
 * Carries what the platforms without an outside identity provider share. A subclass builds its
 * Authenticate from Begin, which checks the callback and raises IsAuthenticating, and End, which
 * lowers it and raises IsAuthenticated; the answer goes through the callback. Unless overridden,
 * SetUserInfos takes the device credentials from the account record beforehand. Migration counts
 * as done from the start, because the old and the new source are both PlatformSource.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>A way to sign in that asks nobody but the account server: it knows no name, no address and nothing to migrate.</summary>
public abstract class DeviceAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service) : IAuthenticationPlatform
{
    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration => configuration;
    public IAuthenticationService AuthenticationService => service;
    public abstract string PlatformSource { get; }
    public abstract bool PreventAssociation { get; }
    public abstract bool CreateDeviceToken { get; }
    public abstract bool CreateAccount { get; }
    public string AdhocUsername { get; protected set; } = "";
    public string AdhocPassword { get; protected set; } = "";
    public bool IsAuthenticating { get; protected set; }
    public bool IsAuthenticated { get; protected set; }
    public virtual string UserId => "";
    public string UserDisplayName => "";
    public virtual string Email => "";
    public virtual string AuthCode => "";
    public string AuthProvider => "";
    public virtual bool UsesEmail => false;
    public bool UseSocialUsername => false;
    public string Platform => PlatformConstants.CurrentDevicePlatform;
    public string CurrentMigrationAuthSource => PlatformSource;
    public string NewMigrationAuthSource => PlatformSource;
    public bool AuthenticationMigrationRequired => false;
    public DataStatus AuthenticationMigrationStatus => DataStatus.Done;

    protected ILoggerAdapter Logger => service.LoginAdapter.LoggerAdapter;

    public virtual void SetUserInfos(IAccountInfo accountInfo) =>
        (AdhocUsername, AdhocPassword) = (accountInfo.AdHocUsername, accountInfo.AdHocPassword);

    public bool Warmup() => true;

    public abstract void Authenticate(Action<GSError?> resultCallback);

    public abstract void InvalidateAuthentication(Action<GSError?> resultCallback);

    /// <summary>
    /// Answers within the call, and null means no error, so a caller that waits for the migration
    /// can go on.
    /// </summary>
    public void MigrateAuthentication(Action<GSError?> resultCallback) => resultCallback?.Invoke(null);

    public void FinalizeMigration(bool success)
    {
    }

    public void OnLoginSuccess()
    {
    }

    public void OnLoginError(GSError? error)
    {
    }

    /// <summary>
    /// Throws before a flag changes when there is no callback, so the platform's state stays as it
    /// was. Each call needs an End after it, as nothing else here lowers IsAuthenticating.
    /// </summary>
    protected void Begin(Action<GSError?> resultCallback, string what)
    {
        if (resultCallback == null)
            throw new ArgumentNullException(nameof(resultCallback), "Authenticate resultCallback is null");
        IsAuthenticating = true;
        Logger.Log(LogLevel.Info, what);
        Logger.Log(LogLevel.Verbose, this);
        // Reported this early because no outside answer is awaited between here and End.
        this.SetProgress(AuthenticationStep.Authenticated);
    }

    protected void End() => (IsAuthenticating, IsAuthenticated) = (false, true);
}
