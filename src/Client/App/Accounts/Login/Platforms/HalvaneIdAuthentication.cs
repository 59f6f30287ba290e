/*
 * Signs in through an OidcAuthorizer, which brings an id token and an access token. Authenticate
 * stores the callback and starts the authorizer; OnAuthentication later keeps both tokens, reads
 * the user from the access token and answers. Whether a result still counts depends on the waiting
 * callback, which OnLoginError takes away. The id token serves Logout and IsAuthenticated, while
 * the access token goes on to the login as AuthCode. The creator at the end registers the platform
 * with the factory.
 */
using System;
using System.Buffers.Text;
using System.Text;
using Halvane.Identity;
using Newtonsoft.Json;
using Vantro.Engine.Login.Platforms;

namespace Vantro.Engine.Login.HalvaneId;

/// <summary>Signs the player in as whom the publisher knows, on a page in the browser.</summary>
public class HalvaneIdAuthentication : IdentityAuthentication
{
    public const string Id = "HalvaneId";
    public const string Source = "halvane_id";

    readonly OidcAuthorizer _authorizer = AuthorizerFactory.Create();
    string _idToken = "";

    public HalvaneIdAuthentication(HalvaneIdConfig halvaneIdConfig, AuthenticationPlatformConfiguration loginPlatformConfiguration,
        IAuthenticationService authenticationService) : this(loginPlatformConfiguration, authenticationService) => HalvaneIdConfig.Initialize(halvaneIdConfig);

    public HalvaneIdAuthentication(AuthenticationPlatformConfiguration loginPlatformConfiguration, IAuthenticationService authenticationService)
        : base(loginPlatformConfiguration, authenticationService) => Logger.Log(LogLevel.Info, "Initialize Halvane Id Authentication");

    public override string AuthProvider => Source;
    public override bool IsAuthenticating => _authorizer.IsLoggingIn;
    public override bool IsAuthenticated => !string.IsNullOrEmpty(_idToken);

    public override void SetUserInfos(IAccountInfo accountInfo)
    {
        base.SetUserInfos(accountInfo);
        // A token from an earlier sign-in must not count for the record just taken over, so
        // IsAuthenticated is false from here until the next one.
        _idToken = "";
    }

    /// <summary>Signs in. A player who asks for it says who they are; a start may take whom the browser remembers.</summary>
    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Require(resultCallback);
        Logger.Log(LogLevel.Info, "Authenticating with Halvane Id...");
        // Has to come before Login, since OnAuthentication ignores a result that nobody waits for.
        Await(resultCallback);
        _authorizer.Login(OnAuthentication, AuthenticationService.LoginType == LoginType.Manual);
    }

    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        Logger.Log(LogLevel.Info, "Logout from Halvane Id...");
        // The authorizer needs the id token to log out, so without one the caller gets a failure
        // and the authorizer is not called.
        if (!IsAuthenticated)
        {
            resultCallback?.Invoke(Failure());
            return;
        }
        // Signing out shares the callback slot with signing in, so it takes the place of a sign-in
        // that still waits.
        Await(resultCallback);
        _authorizer.Logout(_idToken, () =>
        {
            // Emptied before the answer, so the callback already finds IsAuthenticated false.
            // Until the authorizer reports back, both tokens stay.
            AuthCode = _idToken = "";
            Answer(null);
        });
    }

    /// <summary>The player has given up, or it took too long: what the browser brings later is for nobody.</summary>
    public override void OnLoginError(GSError? error)
    {
        // Nobody waits when the platform has already answered or was never started; there is no
        // attempt to break off then.
        if (!IsAwaited)
            return;
        // Drops the callback without calling it, unlike Answer, and so makes OnAuthentication
        // ignore a late result.
        Await(null);
        _authorizer.Reset();
        // IsAuthenticating reads this flag, so it has to fall together with the abandoned attempt.
        _authorizer.IsLoggingIn = false;
    }

    void OnAuthentication(AuthResult result)
    {
        if (!IsAwaited)
            return;
        if (!result.Success)
        {
            Answer(Failure());
            return;
        }

        (_idToken, AuthCode) = (result.IdToken ?? "", result.AccessToken ?? "");
        // A JWT has the form header.payload.signature, so "aa.bb.cc" gives "bb" at index 1. An
        // empty access token splits into a single part, and index 1 then raises the
        // IndexOutOfRangeException caught below; bad Base64 gives a FormatException and bad JSON a
        // JsonException.
        try
        {
            // Only to show it and to name it: the account server checks the token itself.
            var claims = JsonConvert.DeserializeObject<JwtPayload>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(AuthCode.Split('.')[1])));
            (UserId, UserDisplayName, Email) = (claims.Sub, claims.Name, claims.Email);
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException or JsonException)
        {
            Answer(Failure("Failed to parse JWT:\n" + e));
            return;
        }
        Answer(null);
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

    /// <summary>
    /// Without a configuration of the right type, null included, the shorter constructor is used,
    /// which leaves HalvaneIdConfig as it is.
    /// </summary>
    public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfig) =>
        customConfig is HalvaneIdConfig own ? new HalvaneIdAuthentication(own, configuration, service) : new HalvaneIdAuthentication(configuration, service);
}
