using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Garble(Faults faults, Random dice) : FaultCommand(faults)
{
    public override string Usage => "garble PATH [TYPE] - random bytes under a good status, of the content type given";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var type = words.IsEmpty ? "application/x-protobuf" : words[0];
        var noise = new byte[2000];
        dice.NextBytes(noise);
        return async context =>
        {
            context.Response.ContentType = type;
            context.Response.ContentLength = noise.Length;
            await context.Response.Body.WriteAsync(noise);
            return true;
        };
    }
}
