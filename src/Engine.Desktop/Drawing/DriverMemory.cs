using System;
using System.Runtime.InteropServices;
using System.Threading;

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

    /// <summary>What a picture with many triangles takes, and somewhat more.</summary>
    private const int Spare = 30 << 20;

    /// <summary>Faults pages in and leaves what they hold.</summary>
    private const int PopulateWrite = 23;

    private static readonly nint Library = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) ? library : 0;
    private static readonly delegate* unmanaged<nint, nint, int, int> Advise = (delegate* unmanaged<nint, nint, int, int>)Find("madvise");

    public static void Keep()
    {
        var mallopt = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (mallopt != null)
        {
            mallopt(MapThreshold, MostKept);
            mallopt(TrimThreshold, 4 * MostKept);
        }
    }

    /// <summary>Has the pages of the heap's free room ready. The driver needs them at once when a picture begins before the last one is done.</summary>
    public static void Prepare()
    {
        if (Advise == null)
        {
            return;
        }

        var room = (nint)NativeMemory.Alloc(Spare);
        NativeMemory.Free((void*)room);
        ThreadPool.QueueUserWorkItem(static room => Advise(room & -Environment.SystemPageSize, Spare, PopulateWrite), room, preferLocal: false);
    }

    private static void* Find(string function) => Library != 0 && NativeLibrary.TryGetExport(Library, function, out var address) ? (void*)address : null;
}
