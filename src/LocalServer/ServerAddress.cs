using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.LocalServer;

/// <summary>
/// Port and API key, chosen at the first start and kept in server.json: the client's caches go by full URL, so both have to stay.
/// </summary>
public sealed record ServerAddress(
    [property: JsonPropertyName("port")] int Port,
    [property: JsonPropertyName("api_key")] string ApiKey)
{
    private const string FileName = "server.json";

    // No system gives these to outgoing connections, one of which would take the port between two starts sooner or later.
    private const int FirstPort = 20000;
    private const int LastPort = 32767;
    private const int MostTries = 100;

    [JsonIgnore]
    public string Url => $"http://127.0.0.1:{Port}";

    /// <summary>The address that a running or an earlier server of this data folder wrote, or null.</summary>
    public static ServerAddress? Read(string dataFolder)
    {
        var file = Path.Combine(dataFolder, FileName);
        return File.Exists(file) ? JsonSerializer.Deserialize<ServerAddress>(File.ReadAllText(file)) : null;
    }

    internal static ServerAddress ReadOrCreate(string dataFolder)
    {
        if (Read(dataFolder) is { } known && IsFree(known.Port))
        {
            return known;
        }

        // A port that another program took meanwhile is given up, the key stays.
        var address = new ServerAddress(FreePort(), Read(dataFolder)?.ApiKey ?? RandomNumberGenerator.GetHexString(48, lowercase: true));
        address.Write(dataFolder);
        return address;
    }

    private void Write(string dataFolder)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        // Written beside and moved over, so that a reader never sees half a file.
        var file = Path.Combine(dataFolder, FileName);
        using (var stream = new FileStream(file + ".new", options))
        {
            JsonSerializer.Serialize(stream, this);
        }

        File.Move(file + ".new", file, overwrite: true);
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
