using System;
using System.Globalization;
using System.IO;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Google.Protobuf;

namespace Orvex.LocalServer.Http;

/// <summary>What goes back over the line.</summary>
internal sealed record Reply(int Status, string? ContentType, ReadOnlyMemory<byte> Body)
{
    // The client picks its reader by the exact text: no charset behind it.
    private const string JsonType = "application/json";
    private const string ProtobufType = "application/x-protobuf";

    private static readonly JsonSerializerOptions s_readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static Reply Empty { get; } = new(200, null, default);

    public static Reply NotFound { get; } = new(404, null, default);

    public string? ETag { get; init; }

    /// <summary>Sent instead of <see cref="Body"/>, piece by piece.</summary>
    public FileInfo? File { get; init; }

    /// <summary>Where a browser is to go on.</summary>
    public string? Location { get; private init; }

    /// <summary>What a browser is to keep and to send again.</summary>
    public string? Cookie { get; init; }

    /// <summary>Lets the client keep the body and ask next time only whether it changed.</summary>
    public Reply Cached() => this with { ETag = $"\"{Convert.ToHexStringLower(SHA256.HashData(Body.Span))[..32]}\"" };

    public static Reply Redirect(string address) => new(303, null, default) { Location = address };

    public static Reply Json(JsonNode body, int status = 200) => new(status, JsonType, JsonSerializer.SerializeToUtf8Bytes(body, s_readable));

    public static Reply Protobuf(IMessage message, int status = 200) => new(status, ProtobufType, message.ToByteArray());

    public static Reply FromFile(FileInfo file) => new(200, "application/octet-stream", default)
    {
        File = file,
        ETag = string.Create(CultureInfo.InvariantCulture, $"\"{file.Length:x}-{file.LastWriteTimeUtc.Ticks:x}\""),
    };

    public static Reply Text(string text, string contentType = "text/plain", int status = 200) => new(status, contentType, Encoding.UTF8.GetBytes(text));
}
