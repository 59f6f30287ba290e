using System;
using System.IO;

namespace Vantro.Engine;

/// <summary>Facts about the running program, set by its host before the first frame.</summary>
public static class AppInfo
{
    public static string Version { get; set; } = "0.1.0";

    public static string Identifier { get; set; } = "game";

    public static RuntimePlatform Platform { get; } = OperatingSystem.IsWindows() ? RuntimePlatform.Windows
        : OperatingSystem.IsMacOS() ? RuntimePlatform.MacOS : RuntimePlatform.Linux;

    /// <summary>Where the program keeps what must last.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Path.GetTempPath(), "game-data");

    /// <summary>Where the program keeps what it can get again.</summary>
    public static string CacheFolder { get; set; } = Path.Combine(Path.GetTempPath(), "game-cache");

    /// <summary>The content that ships with the program.</summary>
    public static string PackageFolder { get; set; } = AppContext.BaseDirectory;

    public static bool IsDebugBuild { get; set; } =
#if DEBUG
        true;
#else
        false;
#endif
}
