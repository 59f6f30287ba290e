/*
 * Holds back the requests that Chance picks, then returns false so that the ordinary reply
 * follows.
 */
using System;
using System.Globalization;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Delay(Faults faults, HeldBack held) : FaultCommand(faults)
{
    public override string Usage => $"delay PATH SECONDS {Chance.Usage} - the right reply, but late";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var delay = TimeSpan.FromSeconds(double.Parse(words[0], CultureInfo.InvariantCulture));
        // Made once for the command and shared by its requests, because it counts them for each
        // path; a new one for each request would roll the same dice every time.
        var chance = new Chance(words[1..]);
        return async context =>
        {
            if (chance.Meets(context) != null)
            {
                await held.Hold(context, delay);
            }

            return false;
        };
    }
}
