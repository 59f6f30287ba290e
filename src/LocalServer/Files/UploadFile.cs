using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Net.Http.Headers;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

/// <summary>Takes a form whose fields carry the signature and whose last one is the file.</summary>
[Route("POST /files")]
internal sealed class UploadFile(CloudFiles files, Signatures signatures) : FileStoreHandler, IPreparing
{
    /// <summary>A hundred times what a client keeps. Everybody else waits while it is stored.</summary>
    public const int LargestFile = 256 * 1024;

    public override int LargestBody => LargestFile + RequestBody.Usual;

    public Task Prepare(Call call)
    {
        var form = call.Read(body => Sections(body, call.Header("Content-Type")));
        string Text(string name) => form.TryGetValue(name, out var value) ? Encoding.UTF8.GetString(value) : "";
        signatures.Check("POST", Text("key"), Text("policy"), Text("signature"));
        if (!form.TryGetValue("file", out var data) || data.Length > LargestFile)
        {
            throw new Refusal(400, "EntityTooLarge", $"A file of up to {LargestFile} bytes is wanted.");
        }

        var (player, name) = Text("key").Split('/') is [var first, var second] ? (first, second) : throw Refusal.Malformed("key");
        call.Put(new Upload(player, name, data, TagOf(data)));
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call)
    {
        var (player, name, data, tag) = call.Get<Upload>();
        if (call.Header("If-Match") is not "" and var known && files.Read(player, name) is { } held && TagOf(held) != known)
        {
            throw new Refusal(412, "PreconditionFailed", "Another device has saved since.");
        }

        files.Write(player, name, data);
        return Reply.Empty with { ETag = tag };
    }

    private static string? TagOf(byte[] data) => new Reply(200, null, data).Cached().ETag;

    private static Dictionary<string, byte[]> Sections(ArraySegment<byte> body, string contentType)
    {
        var boundary = MediaTypeHeaderValue.TryParse(contentType, out var type) ? HeaderUtilities.RemoveQuotes(type.Boundary).ToString() : "";
        if (boundary is "")
        {
            throw new Refusal(400, "MalformedPOSTRequest", "A multipart form is wanted.");
        }

        var sections = new Dictionary<string, byte[]>();
        var reader = new MultipartReader(boundary, new MemoryStream(body.Array!, 0, body.Count));
        while (reader.ReadNextSectionAsync().GetAwaiter().GetResult() is { } section)
        {
            using var content = new MemoryStream();
            section.Body.CopyTo(content);
            if (section.GetContentDispositionHeader() is { } disposition)
            {
                sections[HeaderUtilities.RemoveQuotes(disposition.Name).ToString()] = content.ToArray();
            }
        }

        return sections;
    }

    private sealed record Upload(string Player, string Name, byte[] Data, string? Tag);
}
