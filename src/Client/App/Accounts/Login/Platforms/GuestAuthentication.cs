/*
 * Accepts whoever comes without checking anything, so Authenticate answers null within the call;
 * only a missing callback makes it throw, in Begin. It is the counterpart of
 * DeviceTokenAuthentication: here CreateAccount and CreateDeviceToken are true, there both are
 * false, so a guest gets the token with which the other platform signs the same device in later.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Lets anybody in: whoever has no account gets one, and credentials for this device.</summary>
public class GuestAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service)
    : DeviceAuthentication(configuration, service)
{
    public const string Id = "Guest";

    public override string PlatformSource => AuthenticationPlatformConfiguration.PlatformSource;
    public override bool PreventAssociation => AuthenticationPlatformConfiguration.PreventAssociation;
    public override bool CreateDeviceToken => true;
    public override bool CreateAccount => true;

    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform() => AuthenticationPlatformFactory.RegisterPlatformType(Id, new Creator());

    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Begin(resultCallback, "Authenticating guest...");
        resultCallback(null);
        End();
    }

    /// <summary>
    /// A guest has no sign-in elsewhere that could be ended, so the answer is an error and the
    /// credentials held here stay as they are.
    /// </summary>
    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        Logger.Log(LogLevel.Error, "Platform does not support Logout");
        resultCallback?.Invoke(OrvexUtils.CreateError(LoginErrorCode.NotImplemented));
    }

    sealed class Creator : IAuthenticationFactoryCreator
    {
        public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfigs) =>
            new GuestAuthentication(configuration, service);
    }
}
