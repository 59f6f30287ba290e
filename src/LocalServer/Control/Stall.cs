/*
 * Makes a reply that announces 4000 bytes, sends 100 of them at once and then one after each
 * pause. The pause is read when the command is given, so a bad number fails there and not in a
 * later request.
 */
using System;
using System.Globalization;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Stall(Faults faults, HeldBack held) : FaultCommand(faults)
{
    private const int Announced = 4000;

    public override string Usage => "stall PATH [SECONDS] - a reply that begins and never ends, or goes on with a byte every so many seconds";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var pause = words.Length > 0 ? TimeSpan.FromSeconds(double.Parse(words[0], CultureInfo.InvariantCulture)) : Timeout.InfiniteTimeSpan;
        return async context =>
        {
            context.Response.ContentType = "application/x-protobuf";
            context.Response.ContentLength = Announced;
            // The loop has no end of its own; only an exception from a write, a flush or the wait
            // leaves it.
            for (var piece = new byte[100]; ; piece = new byte[1])
            {
                await context.Response.Body.WriteAsync(piece);
                // Sends the piece out before the wait, or it could stay in the buffer.
                await context.Response.Body.FlushAsync();
                await held.Hold(context, pause);
            }
        };
    }
}
