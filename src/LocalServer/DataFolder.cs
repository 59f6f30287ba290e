using System;
using System.IO;

namespace Orvex.LocalServer;

/// <summary>Makes the folder in which a game keeps its players and their sessions, and closes it to other users of the machine.</summary>
public static class DataFolder
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const UnixFileMode Shared = UnixFileMode.GroupWrite | UnixFileMode.OtherWrite | UnixFileMode.StickyBit;

    /// <summary>
    /// Makes the folder, and closes it to others; also one of an earlier version, but none that was there for other things. What can't be done
    /// is left to whoever writes into it.
    /// </summary>
    public static void Prepare(string folder)
    {
        try
        {
            if (OperatingSystem.IsWindows())
            {
                Directory.CreateDirectory(folder);
            }
            else if (!Directory.Exists(folder))
            {
                Directory.CreateDirectory(folder, Owner);
            }
            else if (ServerAddress.IsIn(folder) && (File.GetUnixFileMode(folder) & Shared) == 0)
            {
                File.SetUnixFileMode(folder, Owner);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }
}
