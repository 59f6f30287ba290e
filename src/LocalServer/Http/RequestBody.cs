using System.IO;
using System.IO.Compression;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Http;

/// <summary>Takes the body of a request from the line, and unpacks it.</summary>
internal static class RequestBody
{
    /// <summary>Twice the largest cloud save. It holds for the packed body and for what comes out of it.</summary>
    public const int Largest = 8 * 1024 * 1024;

    public static async Task<byte[]> Read(HttpRequest request)
    {
        var body = await Take(request.Body);
        if (!request.Headers.ContentEncoding.ToString().Contains("gzip"))
        {
            return body;
        }

        try
        {
            await using var packed = new GZipStream(new MemoryStream(body), CompressionMode.Decompress);
            return await Take(packed);
        }
        catch (InvalidDataException)
        {
            throw Refusal.Malformed("The body can't be unpacked.");
        }
    }

    private static async Task<byte[]> Take(Stream stream)
    {
        using var taken = new MemoryStream();
        var piece = new byte[64 * 1024];
        for (int length; (length = await stream.ReadAsync(piece)) > 0;)
        {
            if (taken.Length + length > Largest)
            {
                throw Refusal.TooLarge($"A body of up to {Largest} bytes is taken.");
            }

            taken.Write(piece, 0, length);
        }

        return taken.ToArray();
    }
}
