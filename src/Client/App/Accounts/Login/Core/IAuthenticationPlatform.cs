using System;

namespace Vantro.Engine.Login.Core;

/// <summary>One way of proving who the player is. Callbacks get null when it went well.</summary>
public interface IAuthenticationPlatform : IAuthenticationMigration
{
    AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration { get; }
    string PlatformSource { get; }
    IAuthenticationService AuthenticationService { get; }

    /// <summary>The account server gives this device credentials of its own.</summary>
    bool CreateDeviceToken { get; }

    /// <summary>Whoever is unknown to the account server gets a new account.</summary>
    bool CreateAccount { get; }

    string UserId { get; }
    string UserDisplayName { get; }
    string Email { get; }
    bool PreventAssociation { get; }

    /// <summary>Whether the platform takes what the player typed in, not the stored account.</summary>
    bool UsesEmail { get; }

    bool UseSocialUsername { get; }
    string Platform { get; }
    string AuthProvider { get; }
    string AdhocUsername { get; }
    string AdhocPassword { get; }
    bool IsAuthenticating { get; }
    bool IsAuthenticated { get; }

    /// <summary>The credential that proves the identity.</summary>
    string AuthCode { get; }

    void SetUserInfos(IAccountInfo accountInfo);
    bool Warmup();
    void Authenticate(Action<GSError?> resultCallback);

    /// <summary>Signs the player out.</summary>
    void InvalidateAuthentication(Action<GSError?> resultCallback);

    void OnLoginSuccess();
    void OnLoginError(GSError? error);
}
