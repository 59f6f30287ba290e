using System;
using Vantro.Engine.Login.Core;
using Vantro.Networking.Core;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Lets anybody in: who has no account gets one, and credentials for this device.</summary>
public class GuestAuthentication : IAuthenticationPlatform
{
    public const string Id = "Guest";

    public GuestAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service) =>
        (AuthenticationPlatformConfiguration, AuthenticationService) = (configuration, service);

    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration { get; }
    public IAuthenticationService AuthenticationService { get; }
    public string PlatformSource => AuthenticationPlatformConfiguration.PlatformSource;
    public bool PreventAssociation => AuthenticationPlatformConfiguration.PreventAssociation;
    public string AdhocUsername { get; private set; } = "";
    public string AdhocPassword { get; private set; } = "";
    public bool IsAuthenticating { get; private set; }
    public bool IsAuthenticated { get; private set; }
    public bool CreateDeviceToken => true;
    public bool CreateAccount => true;
    public string UserId => "";
    public string UserDisplayName => "";
    public string Email => "";
    public string AuthCode => "";
    public string AuthProvider => "";
    public bool UsesEmail => false;
    public bool UseSocialUsername => false;
    public string Platform => PlatformConstants.CurrentDevicePlatform;
    public string CurrentMigrationAuthSource => PlatformSource;
    public string NewMigrationAuthSource => PlatformSource;
    public bool AuthenticationMigrationRequired => false;
    public DataStatus AuthenticationMigrationStatus => DataStatus.Done;

    ILoggerAdapter Logger => AuthenticationService.LoginAdapter.LoggerAdapter;

    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform() => AuthenticationPlatformFactory.RegisterPlatformType(Id, new Creator());

    public void SetUserInfos(IAccountInfo accountInfo) => (AdhocUsername, AdhocPassword) = (accountInfo.AdHocUsername, accountInfo.AdHocPassword);

    public bool Warmup() => true;

    public void Authenticate(Action<GSError> resultCallback)
    {
        if (resultCallback == null)
            throw new ArgumentNullException(nameof(resultCallback), "Authenticate resultCallback is null");
        IsAuthenticating = true;
        Logger.Log(LogLevel.Info, "Authenticating guest...");
        Logger.Log(LogLevel.Verbose, this);
        this.SetProgress(AuthenticationStep.Authenticated);
        resultCallback(null);
        IsAuthenticating = false;
        IsAuthenticated = true;
    }

    public void InvalidateAuthentication(Action<GSError> resultCallback)
    {
        Logger.Log(LogLevel.Error, "Platform does not support Logout");
        resultCallback?.Invoke(OrvexUtils.CreateError(LoginErrorCode.NotImplemented));
    }

    public void MigrateAuthentication(Action<GSError> resultCallback) => resultCallback?.Invoke(null);

    public void FinalizeMigration(bool success)
    {
    }

    public void OnLoginSuccess()
    {
    }

    public void OnLoginError(GSError error)
    {
    }

    sealed class Creator : IAuthenticationFactoryCreator
    {
        public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object customConfigs) =>
            new GuestAuthentication(configuration, service);
    }
}
