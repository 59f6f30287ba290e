/*
 * Checks that the account record holds a device token, which is a name and a password, and offers
 * it to the login. SetUserInfos has to run before Authenticate, which answers within the call and
 * leaves it to the account server whether the token is valid. Neither an account nor a new token
 * is asked for, since the token stands for an account that exists.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Signs a returning player in with the credentials that the account server gave this device.</summary>
public class DeviceTokenAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service)
    : DeviceAuthentication(configuration, service)
{
    public const string Id = "DeviceToken";

    /// <summary>
    /// Both come from the account record, where the guest platform reads its configuration: the
    /// account behind the token already has a source, and that one has to be kept.
    /// </summary>
    string _platformSource = "";
    bool _preventAssociation;

    public override string PlatformSource => _platformSource;
    public override bool PreventAssociation => _preventAssociation;
    public override bool CreateDeviceToken => false;
    public override bool CreateAccount => false;

    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform() => AuthenticationPlatformFactory.RegisterPlatformType(Id, new Creator());

    public override void SetUserInfos(IAccountInfo accountInfo)
    {
        base.SetUserInfos(accountInfo);
        (_platformSource, _preventAssociation) = (accountInfo.AuthSource, accountInfo.PreventAssociation);
    }

    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Begin(resultCallback, "Authenticating with device token...");
        End();
        // Both halves are needed: a name with an empty password ends in NoDeviceToken, just as an
        // empty record does.
        if (!string.IsNullOrEmpty(AdhocUsername) && !string.IsNullOrEmpty(AdhocPassword))
        {
            resultCallback(null);
            return;
        }
        Logger.Log(LogLevel.Warning, "No device token found...");
        resultCallback(OrvexUtils.CreateError(LoginErrorCode.NoDeviceToken));
    }

    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        Logger.Log(LogLevel.Info, "Remove device token...");
        // Clears this object's copy only; the account record it came from is not changed here.
        AdhocUsername = AdhocPassword = "";
        resultCallback?.Invoke(null);
    }

    sealed class Creator : IAuthenticationFactoryCreator
    {
        public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfigs) =>
            new DeviceTokenAuthentication(configuration, service);
    }
}
