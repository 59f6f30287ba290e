using System;
using System.Globalization;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Control;

internal sealed class Maintain(Maintenance maintenance) : Command
{
    public override string Usage => "maintenance all|instance|off [SECONDS] - closes the servers, with or without a known end";

    public override string Run(ReadOnlySpan<string> words)
    {
        maintenance.OfAll = words[0] == "all";
        if (words[0] == "instance")
        {
            maintenance.CloseInstance(words.Length > 1 ? TimeSpan.FromSeconds(double.Parse(words[1], CultureInfo.InvariantCulture)) : null);
        }
        else
        {
            maintenance.OpenInstance();
        }

        return words[0];
    }
}
