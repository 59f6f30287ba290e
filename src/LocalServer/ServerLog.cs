using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading;

namespace Orvex.LocalServer;

/// <summary>logs/server.log: a line for each request and each error.</summary>
internal sealed class ServerLog : IDisposable
{
    private const long LargestFile = 16 * 1024 * 1024;

    // Session ids, keys and signed links are the only path segments of this length, but for lists.
    private const int ShortestSecret = 32;

    private readonly ServerClock _clock;
    private readonly string _folder;
    private readonly Lock _gate = new();
    private StreamWriter _writer;

    public ServerLog(LocalServerOptions options, ServerClock clock)
    {
        _clock = clock;
        _folder = Path.Combine(options.DataFolder, "logs");
        Directory.CreateDirectory(_folder);
        _writer = Open();
    }

    public void Request(string method, string path, int status, TimeSpan duration, string? note = null) =>
        Write(string.Create(CultureInfo.InvariantCulture, $"{method} {WithoutSecrets(path)} {status} {duration.TotalMilliseconds:0.0}ms{(note == null ? "" : " " + note)}"));

    public void Error(string what, Exception? exception = null) =>
        Write($"ERROR {what}{(exception == null ? "" : Environment.NewLine + exception)}");

    public void Note(string what) => Write(what);

    public void Dispose()
    {
        lock (_gate)
        {
            _writer.Dispose();
        }
    }

    private static string WithoutSecrets(string path) =>
        string.Join('/', path.Split('/').Select(segment => segment.Length >= ShortestSecret && !segment.Contains(',') ? "***" : segment));

    private StreamWriter Open() =>
        new(new FileStream(Path.Combine(_folder, "server.log"), FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };

    private void Write(string line)
    {
        lock (_gate)
        {
            try
            {
                if (_writer.BaseStream.Length > LargestFile)
                {
                    BeginAnew();
                }

                _writer.WriteLine($"{_clock.Now.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture)} {line}");
            }
            catch (IOException)
            {
                // A full disk costs lines of the log, and no replies.
            }
        }
    }

    private void BeginAnew()
    {
        _writer.Dispose();
        try
        {
            File.Move(Path.Combine(_folder, "server.log"), Path.Combine(_folder, "server.old.log"), overwrite: true);
        }
        finally
        {
            _writer = Open();
        }
    }
}
