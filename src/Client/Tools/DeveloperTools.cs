using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Whether this copy of the game shows its inner workings: a developer build that was started with the console.</summary>
public static class DeveloperTools
{
    /// <summary>The preference of who wants to see the game as players do, while the console stays in reach.</summary>
    public const string ShowButtonsKey = "ForceShowLowerDebugButtons";

    static bool wanted;

    /// <summary>Set once, by who begins the game.</summary>
    public static bool AreOn { get => AppInfo.IsDebugBuild && wanted; set => wanted = value; }

    public static bool ShowButtons => AreOn && UserPrefs.GetBool(ShowButtonsKey, true, addUserKey: false);
}
