using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Attributes = Orvex.LocalServer.Messages.GameServer.MissionObjective.Types.MissionAttributes;
using Types = Orvex.LocalServer.Messages.GameServer.MissionObjective.Types;

namespace Orvex.LocalServer.Missions;

/// <summary>Judges how much of a step is done, by what the player has and what the player's fleets do.</summary>
internal sealed class Goals(
    StarbaseModules modules, Ships ships, Roster roster, ResourceStock stock, Starbases starbases, StarMap map, DeployedFleets fleets, DockingPoints mines, HostileKinds hostiles,
    MissionLog log, MissionBook book, ServerClock clock, StaticTables tables)
{
    /// <summary>How many lanes away mines are looked for, in turn.</summary>
    private static readonly int[] s_distances = [3, 12];

    private readonly Dictionary<long, BlueprintSpec> _plans = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.ToDictionary();
    private readonly Dictionary<long, HullSpec> _hulls = tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.ToDictionary();

    /// <summary>What a step counts to that has the player come and then do something there.</summary>
    public const long ThereAndDone = 2;

    /// <summary>What an encounter counts to for whoever has won it: more than anybody can lose before the mission goes on.</summary>
    public const long MetAndBeaten = 1_000_000;

    /// <summary>Whether only the player can say when the step is done, as in a choice. Of duels that are lost nobody else tells the server.</summary>
    public static bool IsAsked(MissionObjective step) =>
        step.Type is ObjectiveType.DilemmaObjective or ObjectiveType.DummyObjective or ObjectiveType.DonateResources or ObjectiveType.MinigameStage;

    /// <param name="counted">What <see cref="CountOf"/> has brought so far.</param>
    public long Measure(Player player, MissionObjective step, long counted) => step.Type switch
    {
        // Whoever has been there since may have gone on; however often they come, it counts once.
        ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination => One(counted > 0 || fleets.Of(player.Id).Exists(fleet => fleet.Course == null && IsThere(fleet, step.Attributes))),
        ObjectiveType.StarbaseModuleLevel => modules.LevelOf(player, step.Attributes.StarbaseModuleLevelAttribues.ModuleId),
        ObjectiveType.BuildFromBlueprint => One(ShipsOf(player).Any(ship => ship.Hull == _plans[step.Attributes.BuildFromBlueprintAttribues.BlueprintId].OutputReference)),
        ObjectiveType.RecruitNewOfficer => One(roster.Find(player, step.Attributes.RecruitNewOfficerAttribues.OfficerId) is { Level: > 0 }),
        ObjectiveType.UpgradeShip when step.Attributes.UpgradeShipAttributes is var wish =>
            One(ShipsOf(player).Any(ship => ship.Tier >= wish.ShipTier && _hulls[ship.Hull].Grade >= wish.ShipGrade)),
        ObjectiveType.StockpileResources => stock.Of(player).GetValueOrDefault(step.Attributes.StockpileResourcesAttributes.ResourceId),
        ObjectiveType.OfficerLevelAndRank => SchoolingOf(player, step.Attributes.OfficerLevelAndRankAttributes),
        ObjectiveType.AssignOfficerToDrydock => One(roster.Find(player, step.Attributes.AssignOfficerToDrydockAttributes.OfficerId) is { Fleet: not 0 }),
        ObjectiveType.MoveStarbase => One(map.Find(starbases.HomeSystem(player))!.Level >= step.Attributes.MoveStarbaseAttributes.MinimumSystemLevel),
        ObjectiveType.CompleteFactionMissions when step.Attributes.CompleteFactionMissionsAttributes is var service =>
            log.Of(player).Count(errand => errand.IsPaid && book.Find(errand.Mission)?.Spec.Metadata.FactionId == service.FactionId),
        ObjectiveType.StartMining when step.Attributes.StartMiningAttribues is var wish => One(counted > 0 || IsMining(player, wish.TargetNode, wish.ResourceId)),
        ObjectiveType.MineResources => counted + InTheHold(player, step.Attributes.MineResourcesAttribues),
        _ => counted,
    };

    /// <summary>How much nearer to its end a feat brings the step.</summary>
    public long CountOf(Player player, MissionObjective step, Feat feat) => (step.Type, feat) switch
    {
        (ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination, Feat.Arrived arrived) => One(IsThere(arrived.Fleet, step.Attributes)),
        (ObjectiveType.DefeatNpcInstantiated, Feat.Destroyed destroyed) => !IsPrey(destroyed.Loser, step) ? 0 : book.IsEncounter(step) ? MetAndBeaten : 1,
        (ObjectiveType.DefeatNpcInstantiated, Feat.Lost lost) => One(IsPrey(lost.Winner, step) && book.IsEncounter(step)),
        (ObjectiveType.DefeatChallengeNpcInstantiated, Feat.Destroyed destroyed) => One(destroyed.Loser.Type == DeployedFleetType.Challenge),
        (ObjectiveType.DefeatNpcGlobal, Feat.Destroyed destroyed) => One(destroyed.Level >= step.Attributes.DefeatNpcGlobalAttribues.Level
            && step.Attributes.DefeatNpcGlobalAttribues.TargetSystem is var system && (system == 0 || system == destroyed.Loser.System)),
        (ObjectiveType.DefeatFactionShips, Feat.Destroyed destroyed) => One(hostiles.FactionOf(destroyed.Loser.Name) == step.Attributes.DefeatFactionShipsAttributes.FactionId),
        (ObjectiveType.StartMining, Feat.BeganToMine mining) => One(IsAt(mining.Place, step.Attributes.StartMiningAttribues.TargetNode, step.Attributes.StartMiningAttribues.ResourceId)),
        (ObjectiveType.MineResources, Feat.Mined mined) =>
            IsAt(mined.Place, step.Attributes.MineResourcesAttribues.TargetNode, step.Attributes.MineResourcesAttribues.ResourceId) ? mined.Amount : 0,
        (ObjectiveType.ReturnFleetToStation, Feat.CameHome home) => One(book.MinedBefore(step) is not { } ore || home.Fleet.Cargo.ContainsKey(ore) || !IsOutThere(player, ore)),
        (ObjectiveType.ReturnFleetToStation, Feat.Wrecked) => One(IsNobodyOut(player)),
        _ => 0,
    };

    /// <summary>
    /// Whether a fleet that was out has come home before it was asked to, be it as a wreck. All others wait for one that flies out first.
    /// </summary>
    /// <param name="before">What was done last; null when the mission begins with the step.</param>
    public bool IsHomeAlready(Player player, MissionObjective? before, MissionObjective step) =>
        step.Type == ObjectiveType.ReturnFleetToStation && (before == null || IsDoneOutThere(before)) && IsNobodyOut(player);

    /// <summary>Where a step leads that can be done in many places; null for all others.</summary>
    public Attributes? PlaceOf(Player player, MissionObjective step) => !step.IsDynamic ? null : step.Type switch
    {
        ObjectiveType.MineResources when step.Attributes.MineResourcesAttribues is var wish && NearestMine(player, wish.ResourceId) is var (system, mine) => new Attributes
        {
            MineResourcesAttribues = new Types.MineResourcesAttributes { TargetSystem = system, TargetNode = mine, ResourceId = wish.ResourceId, ResourceAmount = wish.ResourceAmount },
        },
        ObjectiveType.StartMining when step.Attributes.StartMiningAttribues is var wish && NearestMine(player, wish.ResourceId) is var (system, mine) => new Attributes
        {
            StartMiningAttribues = new Types.StartMiningAttributes { TargetSystem = system, TargetNode = mine, ResourceId = wish.ResourceId },
        },
        ObjectiveType.DefeatChallengeNpcInstantiated when fleets.Of(Ladders.OwnerFor(player)).FirstOrDefault() is { } ship => new Attributes
        {
            DefeatChallengeNpcInstantiatedAttributes = new Types.DefeatChallengeNPCInstantiatedAttributes
            {
                TargetSystem = ship.System, TargetX = ship.PositionAt(clock.Now).X, TargetY = ship.PositionAt(clock.Now).Y, FleetId = ship.Id,
            },
        },
        _ => null,
    };

    /// <summary>When the hold of a fleet that mines will have brought the step to its end; null when nobody is at it.</summary>
    public DateTime? DoneAt(Player player, MissionObjective step, long counted) => step.Type != ObjectiveType.MineResources ? null
        : MinesOf(player, step.Attributes.MineResourcesAttribues).Where(static place => place.Rate > 0)
            .Select(place => (DateTime?)place.TimeOf(step.TargetCounterValue - counted)).Where(time => time > clock.Now).Min();

    private static bool IsAt(DockingPoint point, long node, long resource) => point.IsMine && point.Resource == resource && (node == 0 || point.Place.Id == node);

    private static bool IsPrey(FleetInSpace hostile, MissionObjective step) =>
        hostile.System == step.Attributes.DefeatNpcInstantiatedAttribues.TargetSystem && hostile.Name == step.Attributes.DefeatNpcInstantiatedAttribues.NpcId;

    private static bool IsDoneOutThere(MissionObjective step) => step.Type is ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination
        or ObjectiveType.DefeatNpcInstantiated or ObjectiveType.DefeatNpcGlobal or ObjectiveType.DefeatFactionShips or ObjectiveType.StartMining or ObjectiveType.MineResources;

    private bool IsNobodyOut(Player player) => fleets.Of(player.Id).Count == 0;

    private static long One(bool isDone) => isDone ? 1 : 0;

    private IEnumerable<Ship> ShipsOf(Player player) => ships.AllOf(player).Select(id => ships.Find(player, id)!);

    private static bool IsThere(FleetInSpace fleet, Attributes wish)
    {
        var (system, x, y, radius) = wish.PlanetDestinationAttributes is { } planet ? (planet.TargetSystem, planet.TargetX, planet.TargetY, planet.ObjectiveRadius)
            : wish.TargetDestinationAttributes is var place ? (place.TargetSystem, place.TargetX, place.TargetY, place.ObjectiveRadius) : default;
        return fleet.System == system && fleet.State != DeployedFleetState.Warping && (fleet.Position - new Spot(x, y)).Length <= radius;
    }

    private long SchoolingOf(Player player, Types.OfficerLevelAndRankAttributes wish)
    {
        var pupils = roster.Of(player.Id).Where(officer => officer.Level > 0 && (wish.OfficerId == 0 || officer.Id == wish.OfficerId)).ToList();
        return wish.OfficerLevel > 0
            ? pupils.Where(officer => officer.Rank >= wish.OfficerRank).Select(static officer => (long)officer.Level).DefaultIfEmpty().Max()
            : pupils.Select(static officer => (long)officer.Rank).DefaultIfEmpty().Max();
    }

    private long InTheHold(Player player, Types.MineResourcesAttributes wish) => MinesOf(player, wish).Sum(place => place.MinedBy(clock.Now));

    /// <summary>Whether a ship of the player has some of it aboard, or mines it.</summary>
    private bool IsOutThere(Player player, long resource) => fleets.Of(player.Id).Exists(fleet => fleet.Cargo.ContainsKey(resource)) || IsMining(player, node: 0, resource);

    /// <param name="node">0 for any mine.</param>
    private bool IsMining(Player player, long node, long resource) =>
        fleets.Of(player.Id).Exists(fleet => fleet.DockingPoint != 0 && IsAt(mines.Find(fleet.Instance, fleet.DockingPoint), node, resource));

    private IEnumerable<DockingPoint> MinesOf(Player player, Types.MineResourcesAttributes wish) => fleets.Of(player.Id)
        .Where(static fleet => fleet.DockingPoint != 0)
        .Select(fleet => mines.Find(fleet.Instance, fleet.DockingPoint))
        .Where(place => IsAt(place, wish.TargetNode, wish.ResourceId));

    /// <summary>
    /// Where the player can mine a resource: near the station, and at a free place if there is any. Most resources are found around it; whoever lives far from the
    /// rest is led there all the same.
    /// </summary>
    private (long System, long Mine)? NearestMine(Player player, long resource) => s_distances.Select(lanes => NearestMine(player, resource, lanes)).FirstOrDefault(static mine => mine != null);

    private (long System, long Mine)? NearestMine(Player player, long resource, int lanes)
    {
        var home = map.Find(starbases.HomeSystem(player))!;
        var found = map.Around(home.Id, lanes).OrderBy(system => Math.Pow(system.X - home.X, 2) + Math.Pow(system.Y - home.Y, 2)).Prepend(home)
            .SelectMany(static system => system.Bodies.Where(static body => body.IsMine), static (system, mine) => (System: system, Mine: mine))
            .Where(place => place.Mine.Resource == resource);
        return found.Where(place => mines.At(player.Instance, place.System, place.Mine).Any(point => point is { IsFree: true, Stock: > 0 } || point.Owner == player.Id)).Concat(found)
            .Select(static place => ((long, long)?)(place.System.Id, place.Mine.Id)).FirstOrDefault();
    }
}
