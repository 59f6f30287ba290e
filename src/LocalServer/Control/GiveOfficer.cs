using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;

namespace Orvex.LocalServer.Control;

/// <summary>Gives shards of an officer, who joins at once when no number of them is named.</summary>
internal sealed class GiveOfficer(Roster roster, Cast cast) : Gift
{
    public override string Usage => "officer NAME [SHARDS]";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var name = words[0];
        var id = cast.All.FirstOrDefault(person => person.Key == name)?.Id ?? long.Parse(name, CultureInfo.InvariantCulture);
        if (!roster.Specs.ContainsKey(id))
        {
            throw new CommandRefused($"There is no officer {name}: officer_specs.xml has no row {id}.");
        }

        if (words.Length > 1)
        {
            roster.GiveShards(player, id, long.Parse(words[1], CultureInfo.InvariantCulture));
        }
        else
        {
            roster.Recruit(player, id);
        }
    }

    public override void HandAll(Player player)
    {
        foreach (var officer in roster.Specs.Keys)
        {
            roster.Recruit(player, officer);
        }
    }
}
