using System;
using System.IO;

namespace Vantro.Game;

/// <summary>Held by the one game that plays in a folder. A second one would write over its settings, and could lose the player's account.</summary>
internal sealed class FolderClaim : IDisposable
{
    private const string FileName = "client.lock";

    private readonly FileStream? file;

    public FolderClaim(string folder)
    {
        try
        {
            file = new FileStream(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (IsHeld(e))
        {
            throw new IOException($"The game already runs on {folder}. Its window may be minimised.", e);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A folder that takes nothing keeps nothing either; the game tells the player when it matters.
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>EWOULDBLOCK of Linux and macOS, and both sharing violations of Windows.</summary>
    private static bool IsHeld(IOException e) => (e.HResult & 0xFFFF) is 11 or 35 or 32 or 33;
}
