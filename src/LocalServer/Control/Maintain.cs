using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Control;

internal sealed class Maintain(Maintenance maintenance, Worlds worlds) : Command
{
    public override string Usage => "maintenance all|instance|off|NUMBER [SECONDS] - closes the servers, each server or one, with or without a known end";

    public override string Run(ReadOnlySpan<string> words)
    {
        maintenance.OfAll = words[0] == "all";
        if (words[0] is "all" or "off")
        {
            maintenance.Open();
            return words[0];
        }

        var only = words[0] == "instance" ? 0 : int.Parse(words[0], CultureInfo.InvariantCulture);
        TimeSpan? duration = words.Length > 1 ? TimeSpan.FromSeconds(double.Parse(words[1], CultureInfo.InvariantCulture)) : null;
        foreach (var world in worlds.All.Where(world => only == 0 || world.Id == only))
        {
            maintenance.Close(world.Id, duration);
        }

        return words[0];
    }
}
