using System;
using System.IO;
using System.Text;
using System.Threading;

namespace Orvex.LocalServer;

/// <summary>
/// Lines in a file. One that has grown large stays beside the next as "NAME.old.log". A full disk costs lines, and whoever writes
/// them goes on.
/// </summary>
public sealed class LogFile(string path) : IDisposable
{
    private const long Largest = 16 * 1024 * 1024;

    private readonly Lock _gate = new();
    private StreamWriter? _writer;
    private bool _isClosed;

    public void Write(string line)
    {
        lock (_gate)
        {
            if (_isClosed)
            {
                return;
            }

            try
            {
                if (_writer is { BaseStream.Length: > Largest })
                {
                    Close();
                    File.Move(path, Path.ChangeExtension(path, ".old.log"), overwrite: true);
                }

                _writer ??= Open();
                _writer.WriteLine(line);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
            }
        }
    }

    public void Dispose()
    {
        lock (_gate)
        {
            _isClosed = true;
            Close();
        }
    }

    private StreamWriter Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The usual encoding refuses half a letter, and from then on every line.
        return new(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete), new UTF8Encoding()) { AutoFlush = true };
    }

    private void Close()
    {
        var writer = _writer;
        _writer = null;
        try
        {
            writer?.Dispose();
        }
        catch (IOException)
        {
            // What a full disk did not take is written once more here.
        }
    }
}
