using System;

namespace Vantro.Client.Tools;

/// <summary>Whether this copy of the game shows its inner workings: a developer build that was started with the console.</summary>
public static class DeveloperTools
{
    static bool wanted;

    /// <summary>Set by who begins the game.</summary>
    public static bool AreOn { get => AppInfo.IsDebugBuild && wanted; set => wanted = value; }

    /// <summary>Gives a connection that is about to be made somebody who reads its replies. Set by the tools, which players don't have.</summary>
    public static Func<DataOriginType, IRequestAnalyser?>? ReadsReplies { get; set; }
}
