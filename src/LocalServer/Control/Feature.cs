using System;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Control;

internal sealed class Feature(ClientConfiguration configuration) : Command
{
    public override string Usage => "feature NAME on|off - what the clients that start from now on may do, such as: feature bad_network_reset_dialog on";

    public override string Run(ReadOnlySpan<string> words)
    {
        if (words[1] == "on")
        {
            configuration.ExtraFeatures.Add(words[0]);
        }
        else
        {
            configuration.ExtraFeatures.Remove(words[0]);
        }

        return words[1];
    }
}
