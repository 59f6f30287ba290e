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

    /// <summary>Faults pages in without touching what they hold. Systems that don't know it answer no.</summary>
    private const int PopulateWrite = 23;

    /// <summary>Whoever needs new memory waits as long as one piece takes.</summary>
    private const nint Piece = 1 << 20;

    private static readonly nint Library = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) ? library : 0;
    private static readonly delegate* unmanaged<nint, nint> MoveBreak = (delegate* unmanaged<nint, nint>)Find("sbrk");
    private static readonly delegate* unmanaged<nint, nint, int, int> Advise = (delegate* unmanaged<nint, nint, int, int>)Find("madvise");

    /// <summary>The heap has its pages up to here.</summary>
    private static nint ready;

    public static void Keep()
    {
        var mallopt = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (mallopt != null)
        {
            mallopt(MapThreshold, MostKept);
            mallopt(TrimThreshold, 2 * MostKept);
        }
    }

    /// <summary>Has the next megabytes of the heap ready before the driver needs them: a picture that takes more than the last ones would wait for each page.</summary>
    public static void Prepare()
    {
        if (MoveBreak == null || Advise == null)
        {
            return;
        }

        // What is left of the heap's end is what the driver gets next.
        var size = MostKept - Environment.SystemPageSize;
        var room = (nint)NativeMemory.Alloc((nuint)size);
        NativeMemory.Free((void*)room);
        var end = room + size & -Environment.SystemPageSize;
        ready = Math.Min(ready, MoveBreak(0));
        if (end > ready && end <= MoveBreak(0))
        {
            var start = Math.Max(ready, room & -Environment.SystemPageSize);
            ready = end;
            ThreadPool.QueueUserWorkItem(static part => Populate(part.start, part.end), (start, end), preferLocal: false);
        }
    }

    private static void Populate(nint start, nint end)
    {
        for (; start < end; start += Piece)
        {
            _ = Advise(start, Math.Min(Piece, end - start), PopulateWrite);
        }
    }

    private static void* Find(string function) => Library != 0 && NativeLibrary.TryGetExport(Library, function, out var address) ? (void*)address : null;
}
