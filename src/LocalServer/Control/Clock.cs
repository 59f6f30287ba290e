/*
 * Shifts the server's clock by a number of seconds, fractions included, and prints the time after
 * the shift, so 60 followed by -60 undoes itself.
 */
using System;
using System.Globalization;

namespace Orvex.LocalServer.Control;

internal sealed class Clock(ServerClock clock) : Command
{
    public override string Usage => "clock SECONDS - moves the server's clock, back with a minus; a running game notices it with its next request";

    public override string Run(ReadOnlySpan<string> words)
    {
        clock.Move(TimeSpan.FromSeconds(double.Parse(words[0], CultureInfo.InvariantCulture)));
        return WireTime.Write(clock.Now);
    }
}
