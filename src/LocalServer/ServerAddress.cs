using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading;

namespace Orvex.LocalServer;

/// <summary>
/// Port and keys, chosen at the first start and kept in server.json: the client's caches go by full URL, so port and API key have to stay.
/// The client is told the API key; the control key opens what developers can do to the server, and stays in that file.
/// </summary>
public sealed record ServerAddress(
    [property: JsonPropertyName("port")] int Port,
    [property: JsonPropertyName("api_key")] string ApiKey,
    [property: JsonPropertyName("control_key")] string ControlKey = "")
{
    private const string FileName = "server.json";

    // Stands in when the other one is damaged.
    private const string Twin = ".copy";

    // No system gives these to outgoing connections, one of which would take the port between two starts sooner or later.
    private const int FirstPort = 20000;
    private const int LastPort = 32767;
    private const int MostTries = 100;

    private const int MostTriesToWrite = 10;
    private static readonly TimeSpan s_betweenTries = TimeSpan.FromSeconds(0.1);

    [JsonIgnore]
    public string Url => $"http://127.0.0.1:{Port}";

    /// <summary>The key of the game that has started the server, in place of the API key. Guests can't make it out of theirs.</summary>
    [JsonIgnore]
    public string OwnKey => Derive("own game"u8);

    /// <summary>The key of a game that joins by this folder: whoever can read that is no stranger. Its account is a friend's all the same, so it isn't <see cref="OwnKey"/>.</summary>
    [JsonIgnore]
    public string FriendKey => Derive("friend"u8);

    /// <summary>The address that a running or an earlier server of this data folder wrote, or null.</summary>
    /// <exception cref="IOException">The file may be whole, but it can't be opened, and has no twin.</exception>
    public static ServerAddress? Read(string dataFolder)
    {
        var file = Path.Combine(dataFolder, FileName);
        Exception? obstacle = null;
        foreach (var twin in new[] { file, file + Twin })
        {
            try
            {
                if (TryRead(twin) is { } address)
                {
                    return address;
                }
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                obstacle = fault;
            }
        }

        return obstacle == null ? null : throw new IOException($"{file} and its twin ({Twin}) can't be read. Give yourself the right to read them, or move both away to begin with others.", obstacle);
    }

    /// <summary>Whether a server ever ran on the folder.</summary>
    public static bool IsIn(string dataFolder) => Path.Exists(Path.Combine(dataFolder, FileName));

    /// <exception cref="IOException">The port has to stay, and another program has it.</exception>
    internal static ServerAddress ReadOrCreate(string dataFolder, bool keepsPort = false)
    {
        var known = Read(dataFolder);
        if (known is { ControlKey.Length: > 0 } && IsFree(known.Port))
        {
            // One of the two files may have been damaged meanwhile.
            known.Write(dataFolder);
            return known;
        }

        if (keepsPort && known is not null && !IsFree(known.Port))
        {
            throw new IOException($"Another program has taken the port {known.Port}.");
        }

        // A port that another program took meanwhile is given up, the keys stay.
        var address = new ServerAddress(
            known is not null && IsFree(known.Port) ? known.Port : FreePort(), known?.ApiKey ?? NewKey(), known is { ControlKey.Length: > 0 } ? known.ControlKey : NewKey());
        address.Write(dataFolder);
        return address;
    }

    private static ServerAddress? TryRead(string file)
    {
        try
        {
            return Path.Exists(file) && JsonSerializer.Deserialize<ServerAddress>(File.ReadAllText(file)) is { ApiKey.Length: > 0, Port: > 0 and <= ushort.MaxValue } address ? address : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string NewKey() => RandomNumberGenerator.GetHexString(48, lowercase: true);

    private string Derive(ReadOnlySpan<byte> use) => Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(ControlKey), use));

    private void Write(string dataFolder)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        foreach (var path in new[] { Path.Combine(dataFolder, FileName), Path.Combine(dataFolder, FileName + Twin) })
        {
            for (var tries = 1; ; tries++)
            {
                try
                {
                    Write(path, options);
                    break;
                }
                catch (Exception fault) when (fault is IOException or UnauthorizedAccessException && tries < MostTriesToWrite)
                {
                    // On Windows nobody replaces a file that another program reads, such as the game of a friend who joins.
                    Thread.Sleep(s_betweenTries);
                }
            }
        }
    }

    private void Write(string path, FileStreamOptions options)
    {
        if (Directory.Exists(path))
        {
            Directory.Move(path, $"{path}.damaged-{Guid.NewGuid():N}");
        }
        else if (TryRead(path) == this)
        {
            return;
        }

        // Written beside and moved over, so that a reader never sees half a file.
        using (var stream = new FileStream(path + ".new", options))
        {
            JsonSerializer.Serialize(stream, this);
            stream.Flush(flushToDisk: true);
        }

        File.Move(path + ".new", path, overwrite: true);
    }

    private static int FreePort()
    {
        for (var tries = 1; ; tries++)
        {
            var port = RandomNumberGenerator.GetInt32(FirstPort, LastPort + 1);
            if (IsFree(port) || tries == MostTries)
            {
                return port;
            }
        }
    }

    private static bool IsFree(int port)
    {
        try
        {
            using var probe = new TcpListener(IPAddress.Loopback, port);
            probe.Start();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
