using System;
using System.IO;

namespace Vantro.Engine;

public static class Disk
{
    /// <summary>Null where Windows knows none: for a folder on the network, or in its own Linux.</summary>
    public static DriveInfo? Of(string folder)
    {
        try
        {
            return new DriveInfo(folder);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    /// <summary>In bytes. A disk that isn't known has room: whoever writes there hears soon enough that it is full.</summary>
    public static long RoomIn(string folder) => Of(folder)?.AvailableFreeSpace ?? long.MaxValue;
}
