using System;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Stall(Faults faults, HeldBack held) : FaultCommand(faults)
{
    private const int Announced = 4000;

    public override string Usage => "stall PATH - a reply that begins and never ends";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words) => async context =>
    {
        context.Response.ContentType = "application/x-protobuf";
        context.Response.ContentLength = Announced;
        await context.Response.Body.WriteAsync(new byte[100]);
        await context.Response.Body.FlushAsync();
        await held.Hold(context, Timeout.InfiniteTimeSpan);
        return true;
    };
}
