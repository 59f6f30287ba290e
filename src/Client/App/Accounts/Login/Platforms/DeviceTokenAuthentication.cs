using System;
using Vantro.Engine.Login.Core;
using Vantro.Networking.Core;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Signs a returning player in with the credentials that the account server gave this device.</summary>
public class DeviceTokenAuthentication : IAuthenticationPlatform
{
    public const string Id = "DeviceToken";

    public DeviceTokenAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service) =>
        (AuthenticationPlatformConfiguration, AuthenticationService) = (configuration, service);

    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration { get; }
    public IAuthenticationService AuthenticationService { get; }
    public string PlatformSource { get; private set; } = "";
    public bool PreventAssociation { get; private set; }
    public string AdhocUsername { get; private set; } = "";
    public string AdhocPassword { get; private set; } = "";
    public bool IsAuthenticating { get; private set; }
    public bool IsAuthenticated { get; private set; }
    public bool CreateDeviceToken => false;
    public bool CreateAccount => false;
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

    public void SetUserInfos(IAccountInfo accountInfo)
    {
        AdhocUsername = accountInfo.AdHocUsername;
        AdhocPassword = accountInfo.AdHocPassword;
        PreventAssociation = accountInfo.PreventAssociation;
        PlatformSource = accountInfo.AuthSource;
    }

    public bool Warmup() => true;

    public void Authenticate(Action<GSError> resultCallback)
    {
        if (resultCallback == null)
            throw new ArgumentNullException(nameof(resultCallback), "Authenticate resultCallback is null");
        IsAuthenticating = true;
        Logger.Log(LogLevel.Info, "Authenticating with device token...");
        Logger.Log(LogLevel.Verbose, this);
        this.SetProgress(AuthenticationStep.Authenticated);
        IsAuthenticating = false;
        IsAuthenticated = true;
        if (!string.IsNullOrEmpty(AdhocUsername) && !string.IsNullOrEmpty(AdhocPassword))
        {
            resultCallback(null);
            return;
        }
        Logger.Log(LogLevel.Warning, "No device token found...");
        resultCallback(OrvexUtils.CreateError(LoginErrorCode.NoDeviceToken));
    }

    public void InvalidateAuthentication(Action<GSError> resultCallback)
    {
        Logger.Log(LogLevel.Info, "Remove device token...");
        AdhocUsername = AdhocPassword = "";
        resultCallback?.Invoke(null);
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
            new DeviceTokenAuthentication(configuration, service);
    }
}
