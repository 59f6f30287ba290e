/*
 * Makes a fault that sets the status of a response and returns true, so that no ordinary reply
 * follows.
 */
using System;
using System.Globalization;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Answer(Faults faults) : FaultCommand(faults)
{
    public override string Usage => "answer PATH STATUS - an HTTP status without a body";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        // Parsed once, when the command is given, so a bad number fails there and not in a later
        // request.
        var status = int.Parse(words[0], CultureInfo.InvariantCulture);
        return context =>
        {
            context.Response.StatusCode = status;
            return Task.FromResult(true);
        };
    }
}
