using Vantro.Client.Core;

namespace Vantro.Client.Tools;

[NotBuilt]
public static class DevConsoleInput
{
    /// <summary>The console is on the screen and takes what is typed.</summary>
    public static bool DevConsoleActive { get; set; }
}
