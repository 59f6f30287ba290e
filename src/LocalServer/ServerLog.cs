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
    private readonly StreamWriter _writer;
    private readonly Lock _gate = new();

    public ServerLog(LocalServerOptions options, ServerClock clock)
    {
        _clock = clock;
        var folder = Path.Combine(options.DataFolder, "logs");
        var file = Path.Combine(folder, "server.log");
        Directory.CreateDirectory(folder);
        if (File.Exists(file) && new FileInfo(file).Length > LargestFile)
        {
            File.Move(file, Path.Combine(folder, "server.old.log"), overwrite: true);
        }

        _writer = new StreamWriter(new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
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

    private void Write(string line)
    {
        lock (_gate)
        {
            _writer.WriteLine($"{_clock.Now.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture)} {line}");
        }
    }
}
