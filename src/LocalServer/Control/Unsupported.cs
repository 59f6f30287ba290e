/*
 * Switches the pattern of supported client versions. "on" sets one that matches only the text "no
 * version"; any other word removes the pattern.
 */
using System;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Control;

internal sealed class Unsupported(ClientConfiguration configuration) : Command
{
    public override string Usage => "unsupported on|off - tells every client that its version is too old";

    public override string Run(ReadOnlySpan<string> words)
    {
        configuration.SupportedVersions = words[0] == "on" ? "^no version$" : null;
        return words[0];
    }
}
