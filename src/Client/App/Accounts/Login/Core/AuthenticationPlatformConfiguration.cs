using System;

namespace Vantro.Engine.Login.Core;

/// <summary>How one way of signing in is set up.</summary>
[Serializable]
public struct AuthenticationPlatformConfiguration
{
    /// <summary>The credentials that the account server gets.</summary>
    public enum LoginType
    {
        EmailPassword, Token, AdHoc
    }

    /// <summary>The player's choice is remembered by it.</summary>
    [Stored] public string Name;

    /// <summary>What the account server calls this way of signing in.</summary>
    [Stored] public string PlatformSource;

    [Stored] public LoginType Type;

    /// <summary>These credentials are never linked to another account.</summary>
    [Stored] public bool PreventAssociation;

    /// <summary>Whether the platform is given the stored account before it signs in.</summary>
    [Stored] public bool UsesStoredUsername;

    [Stored] public bool AllowAutomaticMode;

    /// <summary>Seconds; 0 for no limit.</summary>
    [Stored] public int MaxLoginTimeSeconds;

    [Stored] public LoginAnalytics Analytics;
}

/// <summary>Names of the analytics events of a sign-in, and of their parameters.</summary>
[Serializable]
public struct LoginAnalytics
{
    [Stored] public string EventLoginStart;
    [Stored] public string EventLoginSuccess;
    [Stored] public string EventLoginFail;
    [Stored] public string ParameterErrorMessage;
    [Stored] public string ParameterLoginPlatform;
}
