using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Lose(Faults faults) : FaultCommand(faults)
{
    public override string Usage => "lose PATH - does what is asked, then breaks the connection instead of answering";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words) => context =>
    {
        context.Response.OnStarting(() =>
        {
            context.Abort();
            return Task.CompletedTask;
        });
        return Task.FromResult(false);
    };
}
