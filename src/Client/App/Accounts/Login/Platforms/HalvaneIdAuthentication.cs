using System;
using System.Buffers.Text;
using System.Text;
using Halvane.Identity;
using Newtonsoft.Json;
using Vantro.Engine.Login.Core;
using Vantro.Networking.Core;

namespace Vantro.Engine.Login.HalvaneId;

/// <summary>Signs the player in as whom the publisher knows, on a page in the browser.</summary>
public class HalvaneIdAuthentication : IAuthenticationPlatform
{
    public const string Id = "HalvaneId";
    public const string Source = "halvane_id";

    readonly OidcAuthorizer _authorizer = AuthorizerFactory.Create();
    string _idToken = "";
    string _password = "";
    Action<GSError> _resultCallback;

    public HalvaneIdAuthentication(HalvaneIdConfig halvaneIdConfig, AuthenticationPlatformConfiguration loginPlatformConfiguration,
        IAuthenticationService authenticationService) : this(loginPlatformConfiguration, authenticationService) => HalvaneIdConfig.Initialize(halvaneIdConfig);

    public HalvaneIdAuthentication(AuthenticationPlatformConfiguration loginPlatformConfiguration, IAuthenticationService authenticationService)
    {
        AuthenticationPlatformConfiguration = loginPlatformConfiguration;
        AuthenticationService = authenticationService;
        Logger.Log(LogLevel.Info, "Initialize Halvane Id Authentication");
    }

    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration { get; }
    public IAuthenticationService AuthenticationService { get; }
    public string PlatformSource => AuthenticationPlatformConfiguration.PlatformSource;
    public bool PreventAssociation => AuthenticationPlatformConfiguration.PreventAssociation;
    public bool CreateDeviceToken => true;
    public bool CreateAccount => true;
    public string UserId { get; private set; } = "";
    public string UserDisplayName { get; private set; } = "";
    public string Email { get; private set; } = "";
    public bool UsesEmail => false;
    public bool UseSocialUsername => false;
    public string Platform => PlatformConstants.CurrentDevicePlatform;
    public string AuthProvider => Source;
    public string AdhocUsername => "";
    public string AdhocPassword => "";
    public bool IsAuthenticating => _authorizer.IsLoggingIn;
    public bool IsAuthenticated => !string.IsNullOrEmpty(_idToken);

    /// <summary>The access token.</summary>
    public string AuthCode => _password;

    public string CurrentMigrationAuthSource => PlatformSource;
    public string NewMigrationAuthSource => PlatformSource;
    public bool AuthenticationMigrationRequired => false;
    public DataStatus AuthenticationMigrationStatus => DataStatus.Done;

    ILoggerAdapter Logger => AuthenticationService.LoginAdapter.LoggerAdapter;

    public void SetUserInfos(IAccountInfo accountInfo)
    {
        (UserId, UserDisplayName, Email) = (accountInfo.UserId, accountInfo.UserDisplayName, accountInfo.Email);
        _password = _idToken = "";
    }

    public bool Warmup() => true;

    /// <summary>Who signs in by himself says who he is; a start may take whom the browser remembers.</summary>
    public void Authenticate(Action<GSError> resultCallback)
    {
        if (resultCallback == null)
        {
            Logger.Log(LogLevel.Fatal, "Authenticate response callback is null");
            throw new ArgumentNullException(nameof(resultCallback), "Authenticate resultCallback is null");
        }
        Logger.Log(LogLevel.Info, "Authenticating with Halvane Id...");
        _resultCallback = resultCallback;
        _authorizer.Login(OnAuthentication, AuthenticationService.LoginType == LoginType.Manual);
    }

    public void InvalidateAuthentication(Action<GSError> resultCallback)
    {
        Logger.Log(LogLevel.Info, "Logout from Halvane Id...");
        if (!IsAuthenticated)
        {
            resultCallback?.Invoke(OrvexUtils.CreateError(LoginErrorCode.SocialAuthenticationFailure));
            return;
        }
        _resultCallback = resultCallback;
        _authorizer.Logout(_idToken, () =>
        {
            _password = _idToken = null;
            Answer(null);
        });
    }

    public void OnLoginSuccess()
    {
    }

    /// <summary>The player has given up, or it took too long: what the browser brings later is for nobody.</summary>
    public void OnLoginError(GSError error)
    {
        if (_resultCallback == null)
            return;
        _resultCallback = null;
        _authorizer.Reset();
        _authorizer.IsLoggingIn = false;
    }

    public void MigrateAuthentication(Action<GSError> resultCallback) => resultCallback?.Invoke(null);

    public void FinalizeMigration(bool success)
    {
    }

    void OnAuthentication(AuthResult result)
    {
        if (_resultCallback == null)
            return;
        if (!result.Success)
        {
            Answer(OrvexUtils.CreateError(LoginErrorCode.SocialAuthenticationFailure));
            return;
        }

        (_idToken, _password) = (result.IdToken, result.AccessToken);
        try
        {
            // Only to show it and to name it: the account server checks the token itself.
            var claims = JsonConvert.DeserializeObject<JwtPayload>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(_password.Split('.')[1])));
            (UserId, UserDisplayName, Email) = (claims.Sub, claims.Name, claims.Email);
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException or JsonException)
        {
            Answer(OrvexUtils.CreateError(LoginErrorCode.SocialAuthenticationFailure, message: "Failed to parse JWT:\n" + e));
            return;
        }
        Answer(null);
    }

    void Answer(GSError error)
    {
        Action<GSError> callback = _resultCallback;
        _resultCallback = null;
        callback?.Invoke(error);
    }
}

/// <summary>The claims that the game reads.</summary>
public record struct JwtPayload(
    [property: JsonProperty("sub")] string Sub, [property: JsonProperty("name")] string Name, [property: JsonProperty("email")] string Email);

public class HalvaneIdAuthenticationCreator : IAuthenticationFactoryCreator
{
    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform() =>
        AuthenticationPlatformFactory.RegisterPlatformType(HalvaneIdAuthentication.Id, new HalvaneIdAuthenticationCreator());

    public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object customConfig) =>
        new HalvaneIdAuthentication(customConfig as HalvaneIdConfig, configuration, service);
}
