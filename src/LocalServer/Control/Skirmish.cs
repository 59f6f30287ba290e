using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

internal sealed class Skirmish(
    AccountBook accounts, Ships ships, ShipSpecs specs, DeployedFleets fleets, Camps camps, StarMap map, BattleRules rules, Journals journals,
    Starbases starbases, GamePush push, ServerClock clock, Random dice) : Command
{
    public override string Usage => "skirmish COUNT [now] - reports of so many fights with each other and with hostiles for all players, some minutes apart or all at once; harms nobody";

    public override string Run(ReadOnlySpan<string> words)
    {
        var count = int.Parse(words[0], CultureInfo.InvariantCulture);
        var minutesApart = words is [_, "now"] ? 0 : 7;
        var people = accounts.People().Where(player => ships.FleetsOf(player).Count > 0).ToList();
        var home = map.Find(starbases.HomeSystem(people[0]))!;
        camps.Wake(Player.FirstInstance, home);
        var hostiles = fleets.In(Player.FirstInstance, home.Id).Where(fleet => fleet.Type == DeployedFleetType.Marauder).ToList();
        for (var i = 0; i < count; i++)
        {
            foreach (var (player, place) in people.Select((player, place) => (player, place)))
            {
                var other = people[(place + 1) % people.Count];
                Fight(FleetOf(player), other == player || i % 2 == 1 ? hostiles[i % hostiles.Count] : FleetOf(other), clock.Now.AddMinutes(-minutesApart * (count - 1 - i)));
            }
        }

        people.ForEach(player => push.AskToSync(player.Id));
        return $"{count} each for {string.Join(", ", people.Select(player => player.Id))}";
    }

    private FleetInSpace FleetOf(Player player) => new() { Id = ships.FleetsOf(player)[0], Owner = player.Id, Instance = player.Instance, System = starbases.HomeSystem(player) };

    private void Fight(FleetInSpace attacker, FleetInSpace target, DateTime start)
    {
        var (own, others) = (Muster(attacker), Muster(target));
        var course = rules.Fight(own, others, dice);
        var left = own.Concat(others).ToDictionary(fighter => fighter.Ship.Id, fighter => fighter.Left);
        var battle = new Battle(0, attacker.Id, target.Id, clock.Now, course, left);
        journals.Add(battle with { Start = start }, [attacker], [target], [journals.Side(battle, [attacker]), journals.Side(battle, [target])], course.InitiatorWins ? new Dictionary<long, long>(target.Cargo) : []);
    }

    private List<Fighter> Muster(FleetInSpace fleet) =>
        ships.In(fleet.Id).ConvertAll(ship => new Fighter(ship, specs.Of(ship), (long)specs.Of(ship).Hull, (long)specs.Of(ship).Shield) { Talents = specs.TalentsOf(ship) });
}
