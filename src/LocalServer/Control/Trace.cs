/*
 * Sets the share of client sessions that are traced, by writing it into the shared client
 * configuration. The number is read with a point whatever the machine's culture, as in 0.25.
 */
using System;
using System.Globalization;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Control;

internal sealed class Trace(ClientConfiguration configuration) : Command
{
    public override string Usage => "trace SHARE - what share of the clients that start from now on send traces of their requests, from 0 to 1";

    public override string Run(ReadOnlySpan<string> words)
    {
        configuration.TracedSessions = float.Parse(words[0], CultureInfo.InvariantCulture);
        return "";
    }
}
