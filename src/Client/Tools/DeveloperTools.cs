using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Core;

namespace Vantro.Client.Tools;

/// <summary>Whether this copy of the game shows its inner workings: a developer build that was started with the console.</summary>
public static class DeveloperTools
{
    public static bool AreOn => AppInfo.IsDebugBuild && UserPrefs.GetBool(MasterSceneController.ShowLowerDebugButtonsKey, false);
}
