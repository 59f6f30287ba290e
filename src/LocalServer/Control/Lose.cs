using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Lose(Faults faults) : FaultCommand(faults)
{
    public override string Usage => $"lose PATH {Chance.Usage} - does what is asked, then breaks the connection instead of answering";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var chance = new Chance(words);
        return context =>
        {
            if (chance.Meets(context) != null)
            {
                context.Response.OnStarting(() =>
                {
                    context.Abort();
                    return Task.CompletedTask;
                });
            }

            return Task.FromResult(false);
        };
    }
}
