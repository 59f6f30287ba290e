using System.Collections.Generic;
using System.IO;
using System.Text;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Net.Http.Headers;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

/// <summary>Takes a form whose fields carry the signature and whose last one is the file.</summary>
[Route("POST /files")]
internal sealed class UploadFile(CloudFiles files, Signatures signatures) : FileStoreHandler
{
    public const int LargestFile = 4 * 1024 * 1024;

    public override Reply Answer(Call call)
    {
        var form = call.Read(body => Sections(body, call.Header("Content-Type")));
        string Text(string name) => form.TryGetValue(name, out var value) ? Encoding.UTF8.GetString(value) : "";
        signatures.Check("POST", Text("key"), Text("policy"), Text("signature"));
        if (!form.TryGetValue("file", out var data) || data.Length > LargestFile)
        {
            throw new Refusal(400, "EntityTooLarge", $"A file of up to {LargestFile} bytes is wanted.");
        }

        var (player, name) = Text("key").Split('/') is [var first, var second] ? (first, second) : throw Refusal.Malformed("key");
        files.Write(player, name, data);
        return Reply.Empty with { ETag = new Reply(200, null, data).Cached().ETag };
    }

    private static Dictionary<string, byte[]> Sections(byte[] body, string contentType)
    {
        var boundary = MediaTypeHeaderValue.TryParse(contentType, out var type) ? HeaderUtilities.RemoveQuotes(type.Boundary).ToString() : "";
        if (boundary is "")
        {
            throw new Refusal(400, "MalformedPOSTRequest", "A multipart form is wanted.");
        }

        var sections = new Dictionary<string, byte[]>();
        var reader = new MultipartReader(boundary, new MemoryStream(body));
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
}
