using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Orvex.LocalServer;

/// <summary>logs/server.log: a line for each request and each error.</summary>
internal sealed class ServerLog(LocalServerOptions options, ServerClock clock) : IDisposable
{
    // Session ids, keys and signed links are the only parts of a path that are so long. Ways to sign in are named by e-mail addresses.
    private const int ShortestSecret = 32;

    private readonly LogFile _file = new(Path.Combine(options.DataFolder, "logs", "server.log"));

    public void Request(string method, string path, int status, TimeSpan duration, string? note = null) =>
        Write(string.Create(CultureInfo.InvariantCulture, $"{method} {WithoutSecrets(path)} {status} {duration.TotalMilliseconds:0.0}ms{(note == null ? "" : " " + note)}"));

    public void Error(string what, Exception? exception = null) =>
        Write($"ERROR {what}{(exception == null ? "" : Environment.NewLine + exception)}");

    public void Note(string what) => Write(what);

    public void Dispose() => _file.Dispose();

    private static string WithoutSecrets(string path) => string.Join('/', path.Split('/').Select(static segment => string.Join(',', segment.Split(',').Select(
        static part => part.Contains('@') || part.Length >= ShortestSecret ? "***" : part))));

    private void Write(string line) =>
        _file.Write($"{clock.Now.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture)} {line}");
}
