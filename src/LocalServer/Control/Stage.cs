using System;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class Stage(DeployedFleets fleets, Ships ships, Camps camps, StarMap map, GamePush push, ServerClock clock) : Command
{
    public override string Usage => "stage battle|peace|strike|scan SYSTEM [PAIRS] - lets pairs of a system's hostiles fight, or stop, or one fire at the other, or tells anew what they carry";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[1], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        camps.Wake(Player.FirstInstance, system);
        var pairs = words.Length > 2 ? int.Parse(words[2], CultureInfo.InvariantCulture) : 1;
        // A crowd has the highest ids, and stands still if it was told to.
        var hostiles = fleets.In(Player.FirstInstance, system.Id).Where(fleet => fleet.Owner.StartsWith("mar_", StringComparison.Ordinal)).OrderByDescending(fleet => fleet.Id);
        foreach (var pair in hostiles.Take(pairs * 2).Chunk(2))
            Run(words[0], system, pair);
        return $"{words[0]} at {system.Name}";
    }

    private void Run(string what, StarSystem system, FleetInSpace[] pair)
    {
        switch (what)
        {
            case "battle" or "peace":
                for (var i = 0; i < pair.Length; i++)
                {
                    var isBattle = what == "battle";
                    // Maps show the battles of players.
                    pair[i].Type = isBattle && i == 0 ? DeployedFleetType.Player : DeployedFleetType.Marauder;
                    pair[i].Position = pair[0].PositionAt(clock.Now) + new Spot(i * 40, 0);
                    pair[i].Course = null;
                    pair[i].State = isBattle ? DeployedFleetState.Battling : DeployedFleetState.Idle;
                    pair[i].Opponent = isBattle ? pair[1 - i].Id : 0;
                    pair[i].BattleStart = isBattle ? clock.Now : null;
                    pair[i].BattleWon = isBattle ? i == 0 : null;
                }

                Array.ForEach(pair, fleets.Save);
                break;
            case "strike":
                push.PublishSystem(Player.FirstInstance, system.Id, "strike:added", () => new JsonObject
                {
                    ["attacker_uid"] = pair[0].Owner, ["attacker_id"] = pair[0].Id, ["target_uid"] = pair[1].Owner, ["target_id"] = pair[1].Id, ["target_destroyed"] = false,
                    ["damage"] = 120,
                });
                break;
            case "scan":
                Array.ForEach(pair, fleet => push.PublishSystem(Player.FirstInstance, system.Id, "fleet_scan_data:change", () => camps.ScanOf(fleet, ships.In(fleet.Id))));
                break;
            default:
                throw new FormatException();
        }
    }
}
