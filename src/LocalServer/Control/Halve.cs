using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Halve(Faults faults) : FaultCommand(faults)
{
    private const int Announced = 4000;

    public override string Usage => $"halve PATH {Chance.Usage} - half of a reply, then the connection breaks";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var chance = new Chance(words);
        return async context =>
        {
            if (chance.Meets(context) == null)
            {
                return false;
            }

            context.Response.ContentType = "application/x-protobuf";
            context.Response.ContentLength = Announced;
            await context.Response.Body.WriteAsync(new byte[Announced / 2]);
            await context.Response.Body.FlushAsync();
            context.Abort();
            return true;
        };
    }
}
