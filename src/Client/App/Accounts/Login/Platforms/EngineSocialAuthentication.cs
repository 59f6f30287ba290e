/*
 * Signs in through the active GamesService and reads the player from SocialUser.Local.
 * Authenticate goes straight to OnAuthenticationResult when that user is already known, and
 * otherwise hands this method to the service as its callback. There the name, id and code are
 * filled in before the waiting caller is answered. GooglePlayGamesAuthentication runs an instance
 * of this class as its first step.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login.Platforms;

/// <summary>Signs the player in as the owner of the phone.</summary>
public class EngineSocialAuthentication(AuthenticationPlatformConfiguration configuration, IAuthenticationService service)
    : IdentityAuthentication(configuration, service)
{
    /// <summary>
    /// True from Authenticate until the caller has been answered. OnAuthenticationResult lets a
    /// result through only while it is set.
    /// </summary>
    bool _isAuthenticating;

    public override string AuthProvider => "";
    public override bool UseSocialUsername => true;
    public override bool IsAuthenticating => _isAuthenticating;
    public override bool IsAuthenticated => SocialUser.Local != null;

    LoginAnalytics Events => AuthenticationPlatformConfiguration.Analytics;

    public override void SetUserInfos(IAccountInfo accountInfo)
    {
        base.SetUserInfos(accountInfo);
        // Has to follow the base method, which empties AuthCode.
        AuthCode = accountInfo.Password;
    }

    public override void Authenticate(Action<GSError?> resultCallback)
    {
        Logger.Log(LogLevel.Info, "Authenticating user...");
        Await(resultCallback);
        // Set before anything can answer: OnAuthenticationResult may run within this very call,
        // and would drop the result if the flag were still false.
        _isAuthenticating = true;
        this.SetProgress(AuthenticationStep.IsAuthenticating);
        if (IsAuthenticated)
        {
            Logger.Log(LogLevel.Info, "\tUser already authenticated");
            OnAuthenticationResult(true, null);
            return;
        }

        // A player who is already signed in has left above, so the start event is posted only when
        // the service is about to be asked.
        Post(Events.EventLoginStart);
        try
        {
            (GamesService.Active ?? throw new InvalidOperationException("This device has no service for games.")).Authenticate(OnAuthenticationResult);
        }
        catch (Exception e)
        {
            // A device without a games service ends here too, through the exception thrown above,
            // so the caller gets a login error through the callback and no exception.
            Logger.Log(LogLevel.Fatal, e);
            Post(Events.EventLoginFail, e.ToString());
            Answer(Failure());
            _isAuthenticating = false;
        }
    }

    /// <summary>
    /// Takes the local user's id as the code. With nobody signed in the code is empty, and a
    /// callback, if given, gets a failure.
    /// </summary>
    public void GetNewAuthCode(Action<GSError?>? callback)
    {
        AuthCode = SocialUser.Local?.Id ?? "";
        callback?.Invoke(AuthCode == "" ? Failure() : null);
    }

    public override void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        Logger.Log(LogLevel.Error, "Platform does not support Logout");
        resultCallback?.Invoke(Failure());
    }

    void OnAuthenticationResult(bool success, string? message)
    {
        // Drops a second result, and one that comes after the catch block in Authenticate has
        // already answered.
        if (!_isAuthenticating)
            return;
        Logger.Log(LogLevel.Debug, "Authentication result - Success: {0}, Message: {1}", success, string.IsNullOrEmpty(message) ? "EMPTY" : message);
        if (success)
        {
            Post(Events.EventLoginSuccess);
            (UserDisplayName, UserId) = (SocialUser.Local?.UserName ?? "", SocialUser.Local?.Id ?? "");
        }
        else
        {
            Logger.Log(LogLevel.Error, "Login failed. {0}", message);
            Post(Events.EventLoginFail, message);
        }
        // Called for its effect on AuthCode alone; the caller is answered in the next step, once
        // the user's data is complete.
        GetNewAuthCode(null);
        Answer(success ? null : Failure(message));
        _isAuthenticating = false;
    }

    /// <summary>
    /// Without an error text the event goes out with no parameters; with one, the text is its
    /// single parameter.
    /// </summary>
    void Post(string eventName, string? error = null)
    {
        if (AuthenticationService.AnalyticsEnabled)
            AuthenticationService.PostEvent(eventName, error == null ? null : new Dictionary<string, object?> { [Events.ParameterErrorMessage] = error });
    }
}
