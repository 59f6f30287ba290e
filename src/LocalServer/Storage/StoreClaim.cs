using System;
using System.IO;

namespace Orvex.LocalServer.Storage;

/// <summary>Held by the one server that runs on a folder, from before it looks at the store: of two starts at once, the second would put aside what the first plays on.</summary>
internal sealed class StoreClaim : IDisposable
{
    private readonly FileStream? _file;

    public StoreClaim(string dataFolder)
    {
        try
        {
            _file = new FileStream(Path.Combine(dataFolder, "server.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (IsHeld(exception))
        {
            throw new IOException($"The game already runs on {dataFolder}. Its window may be minimised.", exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The store says what is wrong with the folder.
        }
    }

    public void Dispose() => _file?.Dispose();

    /// <summary>EWOULDBLOCK of Linux and macOS, and both sharing violations of Windows.</summary>
    private static bool IsHeld(IOException exception) => (exception.HResult & 0xFFFF) is 11 or 35 or 32 or 33;
}
