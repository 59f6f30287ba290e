using System;
using System.IO;
using System.IO.Compression;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Orvex.LocalServer.Http;

/// <summary>Takes the body of a request from the line, and unpacks it.</summary>
internal static class RequestBody
{
    /// <summary>The largest body of what devices send to their developers.</summary>
    public const int Largest = 8 * 1024 * 1024;

    /// <summary>The largest body of any other request, unless its handler takes more.</summary>
    public const int Usual = 128 * 1024;

    private const int Small = 16 * 1024;

    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(0.5);
    private static readonly byte[] s_tooMuch = new byte[1];

    /// <param name="request">Whose body is read.</param>
    /// <param name="largest">It holds for the packed body and for what comes out of it.</param>
    /// <param name="turn">Taken for a body that isn't small. It lasts as long as the turn.</param>
    public static async Task<ArraySegment<byte>> Read(HttpRequest request, int largest, Turn turn)
    {
        Limit(request, largest);
        try
        {
            // Read without a turn, as the line may be slow.
            var body = await Take(request.Body, largest, turn, isHere: false);
            if (body.Count > Small)
            {
                await turn.Take();
            }

            if (!request.Headers.ContentEncoding.ToString().Contains("gzip"))
            {
                return body;
            }

            await using var packed = new GZipStream(new MemoryStream(body.Array!, 0, body.Count), CompressionMode.Decompress);
            return await Take(packed, largest, turn, isHere: true);
        }
        catch (OperationCanceledException) when (turn.HasGivenWay)
        {
            // Whoever were told so at once would be back at once.
            turn.Dispose();
            await Task.Delay(s_pause);
            throw Refusal.Busy();
        }
        catch (BadHttpRequestException exception) when (exception.StatusCode == StatusCodes.Status413PayloadTooLarge)
        {
            throw TooLarge(largest);
        }
        catch (InvalidDataException)
        {
            throw Refusal.Malformed("The body can't be unpacked.");
        }
    }

    /// <summary>Or the rest of a body without end would be read all the same, to keep the line.</summary>
    public static void Limit(HttpRequest request, int largest)
    {
        if (request.HttpContext.Features.Get<IHttpMaxRequestBodySizeFeature>() is { IsReadOnly: false } limit)
        {
            limit.MaxRequestBodySize = largest;
        }
    }

    private static Refusal TooLarge(int largest) => Refusal.TooLarge($"A body of up to {largest} bytes is taken.");

    private static async Task<ArraySegment<byte>> Take(Stream stream, int largest, Turn turn, bool isHere)
    {
        var (room, length) = (turn.Rent(Small), 0);
        while (true)
        {
            if (length == room.Length && length < largest)
            {
                room = turn.Enlarge(room);
            }

            var free = length < largest ? room.AsMemory(length, Math.Min(room.Length, largest) - length) : s_tooMuch;
            var more = await stream.ReadAsync(free, turn.Unwanted);
            if (more == 0)
            {
                turn.HasCome();
                return new ArraySegment<byte>(room, 0, length);
            }

            if (length == largest)
            {
                throw TooLarge(largest);
            }

            length += more;
            if (length <= Small)
            {
                // Finds room also where many large ones wait.
                continue;
            }

            turn.Hold(more);
            if (isHere)
            {
                await turn.Take();
            }
        }
    }
}
