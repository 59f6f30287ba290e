/*
 * Hands a typed address and password to the login, as UserId and Email and as AuthCode. The
 * platform is registered in debug builds only. SetUserInfos has to come before Authenticate, which
 * answers within the call and checks no more than that both are filled in. After
 * InvalidateAuthentication both are empty, so Authenticate fails until SetUserInfos brings new
 * ones.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Signs in with an address and a password that a developer has typed. Whoever is unknown gets an account.</summary>
public class EmailPasswordAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service)
    : DeviceAuthentication(configuration, service)
{
    public const string Id = "EmailPassword";

    string _email = "";
    string _password = "";

    public override string PlatformSource => AuthenticationPlatformConfiguration.PlatformSource;
    public override bool PreventAssociation => AuthenticationPlatformConfiguration.PreventAssociation;
    public override bool CreateDeviceToken => true;
    public override bool CreateAccount => true;
    public override bool UsesEmail => true;
    public override string UserId => _email;
    public override string Email => _email;
    public override string AuthCode => _password;

    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform()
    {
        if (AppInfo.IsDebugBuild)
            AuthenticationPlatformFactory.RegisterPlatformType(Id, new Creator());
    }

    /// <summary>
    /// The address is read from UserId, not from Email. The base method is left out, so
    /// AdhocUsername and AdhocPassword stay empty and a device token in the record is not offered
    /// along with the address.
    /// </summary>
    public override void SetUserInfos(IAccountInfo accountInfo) => (_email, _password) = (accountInfo.UserId, accountInfo.Password);

    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Begin(resultCallback, "Authenticating with e-mail...");
        End();
        // An address without a password, or the reverse, gives MissingData.
        resultCallback(_email != "" && _password != "" ? null : OrvexUtils.CreateError(LoginErrorCode.MissingData));
    }

    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        _email = _password = "";
        resultCallback?.Invoke(null);
    }

    sealed class Creator : IAuthenticationFactoryCreator
    {
        public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfigs) =>
            new EmailPasswordAuthentication(configuration, service);
    }
}
