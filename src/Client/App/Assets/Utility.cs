using Vantro.Engine;

namespace Vantro.Client.AssetBundles;

public static class Utility
{
    /// <summary>The content server has a folder for each platform.</summary>
    public static string GetPlatformName() => AppInfo.Platform == RuntimePlatform.MacOS ? "OSX" : "Windows";
}
