using System;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Where the processor draws, the driver takes and frees megabytes in each frame. Unless told otherwise the C library gives them
/// back to the system each time, and thousands of page faults cost more than the drawing itself.
/// </summary>
internal static unsafe class DriverMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;

    /// <summary>The most that the C library takes for <see cref="MapThreshold"/>.</summary>
    private const int MostKept = 32 << 20;

    public static void Keep()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "mallopt", out var option))
        {
            var mallopt = (delegate* unmanaged<int, int, int>)option;
            mallopt(MapThreshold, MostKept);
            mallopt(TrimThreshold, 2 * MostKept);
        }
    }
}
