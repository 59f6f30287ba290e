using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ForbiddenTechs;

namespace Orvex.LocalServer.Control;

/// <summary>Gives pieces of a forbidden tech. Without a number of them it is complete at once.</summary>
internal sealed class GiveTech(TechShelf techs) : Gift
{
    public override string Usage => "tech ID [SHARDS]";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var id = long.Parse(words[0], CultureInfo.InvariantCulture);
        if (!techs.Specs.TryGetValue(id, out var spec))
        {
            throw new FormatException();
        }

        techs.GiveShards(player, id, words.Length > 1 ? long.Parse(words[1], CultureInfo.InvariantCulture) : spec.ShardsToUnlock);
    }

    public override void HandAll(Player player)
    {
        foreach (var (id, spec) in techs.Specs)
        {
            techs.GiveShards(player, id, spec.ShardsToUnlock);
        }
    }
}
