/*
 * Replaces replies by a fixed envelope in one of two ways. Without "done" it writes the envelope
 * at once and returns true, so the request is never carried out. With "done" it returns false, the
 * request runs as usual, and only the body on its way out is exchanged.
 */
using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Empty(Faults faults) : FaultCommand(faults)
{
    private const string Done = "done";

    /// <summary>An envelope whose only field is of no kind that anybody knows: readers pass over it.</summary>
    private static readonly byte[] s_nothing = [0xF8, 0x7F, 0];

    public override string Usage => $"empty PATH [{Done}] - a good reply with a tag, in which nothing stands; \"{Done}\": after what was asked has been done";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var isDone = words is [Done];
        return async context =>
        {
            var response = context.Response;
            if (isDone)
            {
                // The headers are set inside the callback, at the first write: by then the handler
                // has set its own, which these must override, and they can still be changed.
                response.Body = new ChangedBody(response.Body, _ =>
                {
                    Announce(response);
                    return s_nothing;
                });
                return false;
            }

            Announce(response);
            await response.Body.WriteAsync(s_nothing);
            return true;
        };
    }

    private static void Announce(HttpResponse response)
    {
        response.ContentType = "application/x-protobuf";
        response.Headers.ETag = "\"nothing\"";
        // The digest and length of the replaced body wouldn't fit the one sent, so the digest goes
        // and the length is set to that of the envelope.
        response.Headers.Remove("Content-Digest");
        response.ContentLength = s_nothing.Length;
    }
}
