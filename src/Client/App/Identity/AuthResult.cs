using System;

namespace Halvane.Identity;

/// <summary>How a sign-in ended.</summary>
public class AuthResult
{
    public bool Success { get; set; }
    public string? Error { get; set; }
    public string? IdToken { get; set; }
    public string? AccessToken { get; set; }

    public override string ToString() => $"[AuthResult Success={Success} Error={Error}]";

    public static void Send(Action<AuthResult>? handler, bool success, string? errorMessage, string? accessToken, string? idToken, bool isLogin)
    {
        if (isLogin)
            HalvaneIdAnalyticsService.TrackLoginEnd(success);
        else
            HalvaneIdAnalyticsService.TrackLogoutEnd(success);
        handler?.Invoke(new AuthResult { Success = success, Error = errorMessage, IdToken = idToken, AccessToken = accessToken });
    }
}
