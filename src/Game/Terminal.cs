using System;
using System.Runtime.InteropServices;

namespace Vantro.Game;

/// <summary>On Windows a program with a window has no terminal, also when it was started in one.</summary>
internal static class Terminal
{
    private const uint OfWhoStartedIt = uint.MaxValue;

    /// <summary>To be called before the first word.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
        {
            AttachConsole(OfWhoStartedIt);
        }
    }

    [DllImport("kernel32")]
    [DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int AttachConsole(uint process);
}
