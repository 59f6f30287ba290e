using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net.Http;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using MessagePack;

namespace Orvex.Benchmarks.Goals;

/// <summary>Reports need no account, and are small only until they are unpacked. Some hold as many events as are read, some as much as is taken at all, and some are stored.</summary>
public sealed class PackedReports : Nuisance
{
    static readonly byte[] s_events = Pack(MessagePackSerializer.Serialize<object?[]>(
        ["device", null, null, null, Enumerable.Repeat<object>(new object?[] { 0, 0, 0, "seen", null, new Dictionary<object, object?> { ["what"] = "a" } }, 12_000).ToArray(), null, null]));

    static readonly byte[] s_noise = Pack(new byte[8 * 1024 * 1024]);

    int _asked;

    protected override string Name => $"{Connections} send packed reports and logs";

    /// <summary>Each player's own game reports as soon as it starts, so a server has compiled what reads them.</summary>
    protected override async Task Prepare()
    {
        for (int kind = 0; kind < 3; kind++)
            await Send(Ask());
    }

    protected override HttpRequestMessage Ask()
    {
        int number = Interlocked.Increment(ref _asked);
        var request = (number % 3) switch
        {
            0 => Post("/sdk/collector/orvex/event", new ByteArrayContent(s_events)),
            1 => Post("/sdk/report", new ByteArrayContent(s_noise)),
            _ => Log($"/diagnostics/device{number}/log"),
        };
        request.Content!.Headers.ContentEncoding.Add("gzip");
        return request;
    }

    HttpRequestMessage Log(string path)
    {
        var request = new HttpRequestMessage(HttpMethod.Put, Server.Address.Url + path) { Content = new ByteArrayContent(s_noise) };
        byte[] signature = HMACSHA1.HashData(Encoding.UTF8.GetBytes(Server.Address.ApiKey), Encoding.UTF8.GetBytes($"PUT\n\n\n\n{path}"));
        request.Headers.TryAddWithoutValidation("Authorization", "AWS game:" + Convert.ToBase64String(signature));
        return request;
    }

    static byte[] Pack(byte[] body)
    {
        using var packed = new MemoryStream();
        using (var stream = new GZipStream(packed, CompressionLevel.Fastest))
            stream.Write(body);
        return packed.ToArray();
    }
}
