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
    public override string Usage => "stage battle|peace|strike|scan SYSTEM - lets two hostiles of a system fight, or stop, or one fire at the other, or tells anew what they carry";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[1], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        camps.Wake(Player.FirstInstance, system);
        var pair = fleets.In(Player.FirstInstance, system.Id).Where(fleet => fleet.Type == DeployedFleetType.Marauder).Take(2).ToList();
        switch (words[0])
        {
            case "battle" or "peace":
                for (var i = 0; i < pair.Count; i++)
                {
                    var isBattle = words[0] == "battle";
                    pair[i].Position = pair[0].PositionAt(clock.Now) + new Spot(i * 40, 0);
                    pair[i].Course = null;
                    pair[i].State = isBattle ? DeployedFleetState.Battling : DeployedFleetState.Idle;
                    pair[i].Opponent = isBattle ? pair[1 - i].Id : 0;
                    pair[i].BattleStart = isBattle ? clock.Now : null;
                    pair[i].BattleWon = isBattle ? i == 0 : null;
                }

                pair.ForEach(fleets.Save);
                break;
            case "strike":
                push.PublishSystem(Player.FirstInstance, system.Id, "strike:added", () => new JsonObject
                {
                    ["attacker_uid"] = pair[0].Owner, ["attacker_id"] = pair[0].Id, ["target_uid"] = pair[1].Owner, ["target_id"] = pair[1].Id, ["target_destroyed"] = false,
                    ["damage"] = 120,
                });
                break;
            case "scan":
                pair.ForEach(fleet => push.PublishSystem(Player.FirstInstance, system.Id, "fleet_scan_data:change", () => camps.ScanOf(fleet, ships.In(fleet.Id))));
                break;
            default:
                throw new FormatException();
        }

        return $"{words[0]} at {system.Name}";
    }
}
