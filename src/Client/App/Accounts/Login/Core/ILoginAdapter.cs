using System;

namespace Vantro.Engine.Login.Core;

/// <summary>All that the login needs of the game.</summary>
public interface ILoginAdapter
{
    /// <summary>What the player or a developer typed in.</summary>
    IAccountInfo UserDefinedAccountDetails { get; }

    Action<IAuthenticationPlatform>? OnAuthenticationPlatformChanged { get; }
    ICoroutineAdapter CoroutineAdapter { get; }
    ILoggerAdapter LoggerAdapter { get; }
    IProgressAdapter ProgressAdapter { get; }
    IAnalyticsAdapter AnalyticsAdapter { get; }
    IUserPrefsAdapter UserPrefsAdapter { get; }
    IGlobalLoginConfiguration GlobalLoginConfiguration { get; }

    /// <summary>Set when the device plays another account than before.</summary>
    bool RestartRequired { set; }
}
