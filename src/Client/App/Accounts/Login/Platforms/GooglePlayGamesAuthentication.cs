/*
 * Signs in with two steps in a row: an inner EngineSocialAuthentication finds out who the phone's
 * user is, then the games service is asked for a code for the account server. The caller's
 * callback waits in this object, while the inner one gets OnSocialAuthentication as its own. An
 * error in the first step is passed on unchanged and ends the sign-in; otherwise AuthCodeReceived
 * gives the answer.
 */
using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Has the account server ask Google Play Games who the phone's owner is, with a code made for it each time.</summary>
public class GooglePlayGamesAuthentication : IdentityAuthentication
{
    public const string Id = "GooglePlayGames";

    /// <summary>
    /// Has a callback slot of its own, apart from the one in this object, so its answer ends the
    /// first step and not the whole sign-in.
    /// </summary>
    readonly EngineSocialAuthentication _engineSocialAuthentication;

    public GooglePlayGamesAuthentication(AuthenticationPlatformConfiguration loginPlatformConfiguration, IAuthenticationService authenticationService)
        : base(loginPlatformConfiguration, authenticationService)
    {
        _engineSocialAuthentication = new EngineSocialAuthentication(loginPlatformConfiguration, authenticationService);
        Logger.Log(LogLevel.Info, "Activated: {0}", GamesService.Active?.GetType().Name);
    }

    public override string AuthProvider => "google_plus";
    public override bool UseSocialUsername => true;
    /// <summary>
    /// Both flags are read from the inner object, so they tell about the first step and not about
    /// the fetching of the code.
    /// </summary>
    public override bool IsAuthenticating => _engineSocialAuthentication.IsAuthenticating;
    public override bool IsAuthenticated => _engineSocialAuthentication.IsAuthenticated;

    [BeforeFirstScene(3)]
    public static void AutoRegisterPlatform() => AuthenticationPlatformFactory.RegisterPlatformType(Id, new GooglePlayGamesAuthenticationCreator());

    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Require(resultCallback);
        Await(resultCallback);
        _engineSocialAuthentication.Authenticate(OnSocialAuthentication);
    }

    /// <summary>
    /// Answers within the call and leaves the callback slot alone, so a sign-in that still waits is
    /// neither answered nor replaced by this.
    /// </summary>
    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        Require(resultCallback);
        GamesService.Active?.SignOut();
        Logger.Log(LogLevel.Info, "Logged out");
        resultCallback(null);
    }

    void OnSocialAuthentication(GSError? error)
    {
        Logger.Log(LogLevel.Info, "GPGS Auth: Social authentication response...");
        if (error != null)
        {
            Logger.Log(LogLevel.Debug, "GPGS Auth: Social authentication returned error...");
            // No code is asked for without a known user, so the inner error goes to the caller as
            // it is.
            Answer(error);
            return;
        }

        (UserId, UserDisplayName, Email) = (_engineSocialAuthentication.UserId, _engineSocialAuthentication.UserDisplayName, "");
        Logger.Log(LogLevel.Debug, "GPGS Auth: Fetch new auth code...");
        this.SetProgress(AuthenticationStep.GettingAuthCode);
        GamesService.Active?.GetAnotherServerAuthCode(AuthCodeReceived);
    }

    /// <summary>Whether an empty one will do is for the account server to say.</summary>
    void AuthCodeReceived(string code)
    {
        Logger.Log(LogLevel.Info, "\tAuth code received");
        AuthCode = code ?? "";
        // False once the caller has been answered. A further code is still stored above, but it
        // moves no progress and calls nobody.
        if (!IsAwaited)
            return;
        // An empty code skips this one step of the progress; the sign-in still ends without an
        // error.
        if (AuthCode != "")
            this.SetProgress(AuthenticationStep.AuthCodeReceived);
        this.SetProgress(AuthenticationStep.Authenticated);
        Answer(null);
    }
}

public class GooglePlayGamesAuthenticationCreator : IAuthenticationFactoryCreator
{
    public IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfigs) =>
        new GooglePlayGamesAuthentication(configuration, service);
}
