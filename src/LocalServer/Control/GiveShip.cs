using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

/// <summary>A ship comes into the first free drydock, or waits in the hangar.</summary>
internal sealed class GiveShip(Ships ships, StarbaseModules modules, StaticTables tables) : Gift
{
    private const string Drydock = "Drydock";

    public override string Usage => "ship HULL";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var hull = long.Parse(words[0], CultureInfo.InvariantCulture);
        if (!ships.Knows(hull))
        {
            throw new FormatException();
        }

        var taken = ships.DrydocksOf(player);
        var free = tables.Get<StaticSyncStarbaseSpecsResponse>().StarbaseSpecs.Values
            .Where(module => module.Type == Drydock && modules.LevelOf(player, module.Id) > 0 && !taken.Contains((int)module.Id))
            .Select(module => (int?)module.Id).Min();
        if (free is { } drydock)
        {
            ships.Build(player, hull, drydock);
        }
        else
        {
            ships.Add(player.Id, Ships.Hangar, hull, 1, 1);
        }
    }

    public override void HandAll(Player player)
    {
        foreach (var hull in tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.Keys.Order())
        {
            Hand(player, [hull.ToString(CultureInfo.InvariantCulture)]);
        }
    }
}
