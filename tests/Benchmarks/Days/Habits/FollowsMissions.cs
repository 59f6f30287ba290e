/*
 * Goes through the unpaid missions of the player and stops at the first that gets on: a complete
 * one is paid, any other has its current objective tried. TakeUp turns the type of the objective
 * into an action, which either settles it at the desk at once or leaves it to Send, Hunt or Mine
 * to give a fleet its order. Attempts run inside commander.Try, so one that fails counts as no
 * progress and the next mission gets its turn.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Does what the missions ask for, where no other habit does it anyway, and collects the rewards.</summary>
sealed class FollowsMissions : IHabit
{
    /// <summary>
    /// FirstAside only divides what is told: 5299 still counts as "story", 5300 as "mission".
    /// </summary>
    const long First = 5001, FirstAside = 5300;
    const double Courage = 1.1;

    public Source Source => Source.Missions;

    public bool Do(Commander commander)
    {
        var (player, log, book, desk) = (commander.Player, commander.Get<MissionLog>(), commander.Get<MissionBook>(), commander.Get<MissionDesk>());
        if (log.Find(player, First) == null)
            desk.Begin(player, book.Find(First)!);
        // Each request of a player does this, too.
        desk.AddTo(new GameReply(), player);
        // The list is a copy, because paying and finishing change missions while the loop runs.
        foreach (var errand in log.Of(player).Where(static errand => !errand.IsPaid).ToList())
        {
            if (errand.State == MissionState.ObjectivesComplete)
            {
                desk.Pay(player, errand.Mission);
                commander.Tell($"{(errand.Mission < FirstAside ? "story" : "mission")} {errand.Mission}");
                return true;
            }

            if (commander.Try(() => TakeUp(commander, desk, book.Find(errand.Mission)!.Step(errand.Step), errand.Mission)))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Tries the one objective that a mission has reached; true means that something was done for
    /// it. The order of the cases counts, as PlanetDestination stands here twice. A guard with "is
    /// var" holds for whatever it finds and just gives the attributes a short name.
    /// </summary>
    static bool TakeUp(Commander commander, MissionDesk desk, MissionObjective step, long mission)
    {
        var (player, wish) = (commander.Player, step.Attributes);
        switch (step.Type)
        {
            // A decision is finished with 0, while steps that ask for no choice pass -1.
            case ObjectiveType.DilemmaObjective:
                desk.Finish(player, mission, 0);
                commander.Tell($"decision {mission}");
                return true;
            case ObjectiveType.DummyObjective or ObjectiveType.MinigameStage:
                desk.Finish(player, mission, -1);
                return true;
            case ObjectiveType.DonateResources when wish.DonateResourcesAttributes is var gift:
                desk.Donate(player, mission, new Dictionary<long, long> { [gift.ResourceId] = gift.ResourceAmount });
                return true;
            // This guard does the work itself: it tries to finish the step on the spot. If that
            // fails, or the counter has another value, the later case for the same type sends a
            // fleet.
            case ObjectiveType.PlanetDestination when step.TargetCounterValue == Orvex.LocalServer.Missions.Goals.ThereAndDone && commander.Try(() => desk.Finish(player, mission, -1)):
                return true;
            case ObjectiveType.TargetDestination when wish.TargetDestinationAttributes is var place:
                return Send(commander, place.TargetSystem, new Spot(place.TargetX, place.TargetY));
            case ObjectiveType.PlanetDestination when wish.PlanetDestinationAttributes is var place:
                return Send(commander, place.TargetSystem, new Spot(place.TargetX, place.TargetY));
            case ObjectiveType.DefeatNpcInstantiated when wish.DefeatNpcInstantiatedAttribues is var prey:
                // For an encounter the bar drops from 1.1 to 0, so that poor odds don't hold the
                // fleet back.
                return Hunt(commander, prey.TargetSystem, prey.NpcId, commander.Get<MissionBook>().IsEncounter(step) ? 0 : Courage);
            case ObjectiveType.MineResources when wish.MineResourcesAttribues is var load:
                return Mine(commander, load.ResourceId, load.TargetNode);
            case ObjectiveType.BuildFromBlueprint:
                return commander.Try(() => commander.Get<Shipyard>().Build(player, wish.BuildFromBlueprintAttribues.BlueprintId, atOnce: false));
            case ObjectiveType.AssignOfficerToDrydock when wish.AssignOfficerToDrydockAttributes.OfficerId is var officer:
                // Find gives 0 when no fleet is at home, hence the check for more than 0.
                if (commander.Get<Ships>().FleetsOf(player).Find(fleet => !commander.Get<Ships>().IsOut(fleet)) is not (> 0 and var dock))
                    return false;
                commander.Get<Roster>().Seat(player, dock, [officer]);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Warships come first and miners last, since false sorts before true. The first fleet that has
    /// a way and whose order is accepted ends the search.
    /// </summary>
    static bool Send(Commander commander, long system, Spot place) => Flights.Ready(commander, 0.9).OrderBy(static fleet => Flights.IsMiner(fleet.Figures)).ToList().Exists(fleet =>
        Flights.WayTo(commander, fleet.Fleet, fleet.Figures, system) is { } way
            && commander.Try(() => commander.Get<FleetOrders>().Send(commander.Player, fleet.Fleet, way, system, place, TargetAction.Null, "")));

    static bool Hunt(Commander commander, long system, long kind, double courage)
    {
        // The camps are woken before the fleets of the star are listed; keep this order.
        commander.Get<Camps>().Wake(commander.Player.Instance, commander.Get<StarMap>().Find(system)!);
        var ships = commander.Get<Ships>();
        // The prey with the lowest level comes first, and all ready warships are tried against it
        // before the next one is looked at. The copies keep the search apart from the fleets that
        // an order changes.
        return commander.Get<DeployedFleets>().In(commander.Player.Instance, system).Where(fleet => fleet.Name == kind && !fleet.IsFighting).OrderBy(fleet => ships.In(fleet.Id)[0].Level).ToList()
            .Exists(prey => Flights.Ready(commander, 0.3).Where(static fleet => !Flights.IsMiner(fleet.Figures)).ToList().Exists(fleet =>
                Flights.Odds(commander, fleet.Ship, ships.In(prey.Id)[0]) >= courage && Flights.WayTo(commander, fleet.Fleet, fleet.Figures, system) is { } way
                && commander.Try(() => commander.Get<FleetOrders>().Send(
                    commander.Player, fleet.Fleet, way, system, default, TargetAction.Attack, prey.Id.ToString(CultureInfo.InvariantCulture)))));
    }

    /// <param name="place">0 for any mine.</param>
    static bool Mine(Commander commander, long resource, long place)
    {
        var mines = commander.Get<DockingPoints>();
        // A fleet that is docked at a wanted mine already does the job. False lets the step go to
        // something else instead of sending a second miner.
        if (commander.Get<DeployedFleets>().Of(commander.Player.Id).Exists(fleet => fleet.DockingPoint != 0 && IsWanted(mines.Find(fleet.Instance, fleet.DockingPoint))))
            return false;
        // Take(1) leaves each miner just the fitting mine with the shortest way. If that order
        // fails, the next fleet is tried, not the next mine.
        return Flights.Ready(commander, 0.9).Where(static fleet => Flights.IsMiner(fleet.Figures)).ToList().Exists(fleet =>
            Flights.Reach(commander, fleet.Fleet, fleet.Figures, Flights.LongestWay).OrderBy(static star => star.Way.Count)
                .SelectMany(star => mines.FreeMinesIn(commander.Player.Instance, star.Star).Select(mine => (star.Star, star.Way, Mine: mine)))
                .Where(star => IsWanted(star.Mine) && star.Mine.Grade <= fleet.Figures.MiningGrade).Take(1).ToList()
                .Exists(star => commander.Try(() => commander.Get<FleetOrders>().Send(
                    commander.Player, fleet.Fleet, star.Way, star.Star.Id, default, TargetAction.Capture, star.Mine.Id.ToString(CultureInfo.InvariantCulture)))));

        bool IsWanted(DockingPoint mine) => mine.Resource == resource && (place == 0 || mine.Place.Id == place);
    }
}
