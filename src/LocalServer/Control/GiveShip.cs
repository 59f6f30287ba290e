using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a ship. It takes the first free drydock, or waits in the hangar.</summary>
internal sealed class GiveShip(Ships ships, Berths berths, StaticTables tables) : Gift
{
    public override string Usage => "ship HULL [TIER LEVEL]";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var hull = long.Parse(words[0], CultureInfo.InvariantCulture);
        if (!ships.Knows(hull))
        {
            throw new FormatException();
        }

        var (tier, level) = words.Length > 2 ? (int.Parse(words[1], CultureInfo.InvariantCulture), int.Parse(words[2], CultureInfo.InvariantCulture)) : (1, 1);
        if (tier < 1 || tier > tables.Get<StaticSyncHullSpecsResponse>().HullSpecs[hull].TierMax)
        {
            throw new FormatException();
        }

        ships.Add(player.Id, Ships.Hangar, hull, tier, level);
        berths.Fill(player);
    }

    public override void HandAll(Player player)
    {
        // Giants would only fill the hangar.
        foreach (var hull in tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.Where(static hull => hull.Value.Type != HullType.ArmadaTarget).Select(static hull => hull.Key).Order())
        {
            Hand(player, [hull.ToString(CultureInfo.InvariantCulture)]);
        }
    }
}
