using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Empty(Faults faults) : FaultCommand(faults)
{
    public override string Usage => "empty PATH - a good reply with a tag, in which nothing stands";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words) => static async context =>
    {
        // An envelope whose only field is of no kind that anybody knows: readers pass over it.
        byte[] nothing = [0xF8, 0x7F, 0];
        context.Response.ContentType = "application/x-protobuf";
        context.Response.Headers.ETag = "\"nothing\"";
        context.Response.ContentLength = nothing.Length;
        await context.Response.Body.WriteAsync(nothing);
        return true;
    };
}
