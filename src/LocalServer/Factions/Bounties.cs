using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Shop;

namespace Orvex.LocalServer.Factions;

/// <summary>
/// A faction thanks whoever frees its systems of hostiles with points and money. Whoever destroys its own warships loses as many points. And officers learn
/// from each that is beaten.
/// </summary>
internal sealed class Bounties(StarMap map, HostileKinds kinds, ResourceStock stock, Offers offers, StaticTables tables)
{
    /// <summary>No faction's opinion sinks lower by this, however often its patrols come: the way back up has an end.</summary>
    private const long WorstOpinion = -3000;

    private readonly StaticSyncFactionSpecsResponse _specs = tables.Get<StaticSyncFactionSpecsResponse>();
    private readonly int _pointsForALevel = (int)tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static["BountyForALevel"];
    private readonly int _moneyForALevel = (int)tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static["MoneyForALevel"];
    private readonly int _notesForALevel = (int)tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static["NotesForALevel"];
    private readonly long _notes = tables.Get<StaticSyncResourceConfResponse>().ResourceConfig.OfficerExchangeCurrencyId;

    /// <summary>What destroying the fleet is worth, by the resource.</summary>
    public Dictionary<long, long> Of(FleetInSpace fleet)
    {
        // In a giant there is a crate for each instead.
        if (fleet.Type != DeployedFleetType.Marauder || Giants.Is(fleet) || map.Find(fleet.System) is not { } system)
        {
            return [];
        }

        var worth = new Dictionary<long, long> { [_notes] = _notesForALevel * system.Level };
        if (_specs.FactionSpecs.TryGetValue(system.Faction, out var faction))
        {
            var isItsOwn = kinds.FactionOf(fleet.Name) == system.Faction;
            worth[faction.ResourceId] = (isItsOwn ? -1 : 1) * _pointsForALevel * system.Level;
            if (!isItsOwn && offers.Money.TryGetValue(system.Faction, out var money))
            {
                worth[money] = _moneyForALevel * system.Level;
            }
        }

        return worth;
    }

    /// <returns>What the winner has got, by the resource.</returns>
    public Dictionary<long, long> Pay(Player winner, FleetInSpace fleet)
    {
        var owned = stock.Of(winner);
        var bounty = Of(fleet).ToDictionary(points => points.Key, points => Math.Max(points.Value, Math.Min(0, WorstOpinion - owned.GetValueOrDefault(points.Key))));
        foreach (var (points, amount) in bounty)
        {
            stock.Give(winner, points, amount);
        }

        return bounty;
    }
}
