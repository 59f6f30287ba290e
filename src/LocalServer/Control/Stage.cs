/*
 * Changes hostile fleets of one system, or sends pushes about them, on command. Run wakes the
 * system's camps, then takes fleets from the highest id downward, together for an armada and two
 * by two for the other orders. Battle, peace and armada end in Fight, which rewrites the fleets
 * and saves them. Strike and scan only publish to the system and leave the fleets as they are.
 */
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
    public override string Usage => "stage battle|armada|peace|strike|scan SYSTEM [PAIRS] - lets pairs of a system's hostiles fight, or so many fall upon one, or stop, or one fire at the other, or tells anew what they carry";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[1], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        // Comes before the fleets are read, as a system at which nobody has looked may have no
        // hostiles yet.
        camps.Wake(Player.FirstInstance, system);
        // One pair unless told otherwise. An armada counts attackers instead: 3 takes four fleets,
        // three against one.
        var pairs = words.Length > 2 ? int.Parse(words[2], CultureInfo.InvariantCulture) : 1;
        // A crowd has the highest ids, and stands still if it was told to.
        var hostiles = fleets.In(Player.FirstInstance, system.Id).Where(fleet => fleet.Owner.StartsWith("mar_", StringComparison.Ordinal)).OrderByDescending(fleet => fleet.Id);
        if (words[0] == "armada")
            Fight([.. hostiles.Take(pairs + 1)], isBattle: true);
        else
            foreach (var pair in hostiles.Take(pairs * 2).Chunk(2))
                Run(words[0], system, pair);
        return $"{words[0]} at {system.Name}";
    }

    private void Run(string what, StarSystem system, FleetInSpace[] pair)
    {
        switch (what)
        {
            case "battle" or "peace":
                Fight(pair, what == "battle");
                break;
            case "strike":
                // Only tells of a hit with 120 damage; no ship loses anything here.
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

    /// <summary>Lets the last fleet fight all others, side by side.</summary>
    private void Fight(FleetInSpace[] fighters, bool isBattle)
    {
        for (var i = 0; i < fighters.Length; i++)
        {
            var isTarget = i == fighters.Length - 1;
            // Maps show the battles of players.
            fighters[i].Type = isBattle && !isTarget ? DeployedFleetType.Player : DeployedFleetType.Marauder;
            // Rows of four, 40 apart, counted from where the first fleet is now: index 5 is moved
            // by (40, 40), index 0 not at all. The place is worked out before the course is
            // cleared.
            fighters[i].Position = fighters[0].PositionAt(clock.Now) + new Spot(i % 4 * 40, i / 4 * 40);
            fighters[i].Course = null;
            fighters[i].State = isBattle ? DeployedFleetState.Battling : DeployedFleetState.Idle;
            // With three fighters, 0 and 1 name 2 as their opponent, and 2 names 0. In peace it is
            // 0 for nobody.
            fighters[i].Opponent = isBattle ? fighters[isTarget ? 0 : ^1].Id : 0;
            fighters[i].BattleStart = isBattle ? clock.Now : null;
            fighters[i].BattleWon = isBattle ? !isTarget : null;
        }

        Array.ForEach(fighters, fleets.Save);
    }
}
