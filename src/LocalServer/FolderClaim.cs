using System;
using System.Diagnostics;
using System.IO;
using System.Threading;

namespace Orvex.LocalServer;

/// <summary>
/// Held by the one game that plays in a folder, and by the one server that runs on it, from before they look at its files. Of two games the second would write over the settings of the first,
/// and could lose the player's account; of two servers it would put aside the store that the first plays on.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    public const string OfGame = "client.lock";
    public const string OfServer = "server.lock";

    private static readonly TimeSpan s_betweenTries = TimeSpan.FromMilliseconds(50);

    private readonly FileStream? _file;

    /// <param name="folder">What is claimed.</param>
    /// <param name="name">Which of the two claims it.</param>
    /// <param name="patience">How long the former one may take to end: players close their game, and come back at once.</param>
    public FolderClaim(string folder, string name, TimeSpan patience = default)
    {
        for (var waited = Stopwatch.StartNew(); !TryOpen(Path.Combine(folder, name), out _file); Thread.Sleep(s_betweenTries))
        {
            if (waited.Elapsed >= patience)
            {
                throw new IOException(ProgramTexts.AlreadyRuns(folder));
            }
        }
    }

    public void Dispose() => _file?.Dispose();

    /// <returns>False when another one holds it.</returns>
    private static bool TryOpen(string path, out FileStream? file)
    {
        file = null;
        try
        {
            file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (IsHeld(exception))
        {
            return false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A folder that takes nothing keeps nothing either; whoever wants to write there says what is wrong with it.
        }

        return true;
    }

    /// <summary>EWOULDBLOCK of Linux and macOS, and both sharing violations of Windows.</summary>
    private static bool IsHeld(IOException exception) => (exception.HResult & 0xFFFF) is 11 or 35 or 32 or 33;
}
