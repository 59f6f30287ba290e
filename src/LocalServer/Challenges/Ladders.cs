using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Challenges;

/// <summary>
/// Rows of ships, each a little stronger than the last. Whoever pays finds the next one on the map, and has so much time to beat it. Each victory lifts the rating, the more
/// the faster it came, and that opens the milestones. A ladder has the number of the research that opens it.
/// </summary>
internal sealed class Ladders : ISlots, IPlayerState, IFeatWitness, IMoveFollower
{
    /// <summary>How long one ship stays.</summary>
    private static readonly TimeSpan s_time = TimeSpan.FromMinutes(30);

    private const string OwnerPrefix = "ladder_";
    private const int FarthestStar = 2;
    private const double BesideAPlanet = 110;

    // Fleets of players count from 1, hostiles begin with the number of their world.
    private const long FirstFleet = 900_000_000;
    private const long FirstSlot = 1_000_000;

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly ResearchLevels _research;
    private readonly MissionLog _log;
    private readonly MissionBook _book;
    private readonly DeployedFleets _fleets;
    private readonly Ships _ships;
    private readonly ShipSpecs _specs;
    private readonly ResourceStock _stock;
    private readonly Rewards _rewards;
    private readonly HostileKinds _kinds;
    private readonly VisitedSystems _visited;
    private readonly StarMap _map;
    private readonly Starbases _starbases;
    private readonly Timetable _timetable;
    private readonly Deeds _deeds;
    private readonly GamePush _push;
    private readonly Random _dice;
    private readonly Dictionary<long, ChallengeLadderSpec> _ladders;
    private readonly Dictionary<long, BundleRewardsSpec> _bundles;
    private readonly Dictionary<long, SlotSpec> _places;

    public Ladders(
        Database database, ServerClock clock, ResearchLevels research, MissionLog log, MissionBook book, DeployedFleets fleets, Ships ships, ShipSpecs specs,
        ResourceStock stock, Rewards rewards, HostileKinds kinds,
        VisitedSystems visited, StarMap map, Starbases starbases, Timetable timetable, Deeds deeds, GamePush push, Random dice, StaticTables tables)
    {
        (_database, _clock, _research, _log, _book, _fleets, _ships, _specs, _stock) = (database, clock, research, log, book, fleets, ships, specs, stock);
        (_rewards, _kinds, _visited, _map, _starbases, _timetable, _deeds, _push, _dice) = (rewards, kinds, visited, map, starbases, timetable, deeds, push, dice);
        _ladders = tables.Get<StaticSyncChallengeLaddersSpecsResponse>().ChallengeLaddersSpecs.ToDictionary();
        _bundles = tables.Get<StaticSyncBundleRewardsSpecsResponse>().BundleRewardsSpecs.ToDictionary();
        _places = tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(static spec => spec.ChallengeLadderSlotSpecParams != null)
            .ToDictionary(static spec => spec.ChallengeLadderSlotSpecParams.LadderId);
        _database.Table("""
            ladder (
                id integer primary key autoincrement, player text, ladder int, rating int, claimed int, won int, tries int, started text, gained int, unique (player, ladder))
            """);
    }

    /// <summary>The owner of the ships that wait for the player alone.</summary>
    public static string OwnerFor(Player player) => OwnerPrefix + player.Id;

    public static string ChallengerOf(FleetInSpace ship) => ship.Owner[OwnerPrefix.Length..];

    public static long RungOf(FleetInSpace ship) => ship.Id - FirstFleet;

    public IEnumerable<EntitySlot> Of(Player player) => All(player).Select(rung => Describe(player, rung));

    /// <summary>The next ship is put on the map.</summary>
    public void Start(Player player, long slot)
    {
        var rung = Find(player, slot);
        if (_log.Find(player, LadderMissions.IdOf(rung.Ladder)) is { State: MissionState.ObjectivesComplete, IsPaid: false })
        {
            throw HomeRefused.NotYet();
        }

        if (All(player).Exists(static other => other.Started != null))
        {
            throw HomeRefused.InUse();
        }

        _stock.Pay(player, _ladders[rung.Ladder].Costs.ToDictionary(static cost => cost.ResourceId, static cost => cost.Value));
        PutOnTheMap(player, rung);
        Store(rung with { Started = _clock.Now, Tries = rung.Tries + 1 });
        var plan = _book.Find(LadderMissions.IdOf(rung.Ladder))!;
        _log.Store(player, new Errand(plan.Id, plan.Spec.FirstObjectiveId, 0, [], MissionState.InProgress, _clock.Now));
        _timetable.Set<LadderRunsOut>(rung.Id, _clock.Now + s_time);
        _push.AskToSync(player.Id);
    }

    /// <summary>Pays all milestones up to this one that the player has reached and not claimed.</summary>
    public void Claim(Player player, long slot, int milestone)
    {
        var rung = Find(player, slot);
        var milestones = _ladders[rung.Ladder].RewardMilestones;
        if (milestone <= rung.Claimed || milestone >= milestones.Count)
        {
            throw HomeRefused.NothingThere();
        }

        if (rung.Rating < milestones[milestone].Threshold)
        {
            throw HomeRefused.NotYet();
        }

        Store(rung with { Claimed = milestone });
        foreach (var reached in milestones.Skip(rung.Claimed + 1).Take(milestone - rung.Claimed))
        {
            _rewards.Give(player, _bundles[reached.BundleRefId].Rewards);
        }

        _push.AskToSync(player.Id);
    }

    /// <summary>Nobody has beaten the ship in time. A fight that is under way may still end.</summary>
    public void RunOut(AccountBook accounts, long id)
    {
        if (_database.All($"select * from ladder where id = {id}", Read).SingleOrDefault() is not { Started: not null } rung || accounts.Find(rung.Player) is not { } player)
        {
            return;
        }

        if (_fleets.Find(FirstFleet + id) is { } fleet)
        {
            if (fleet.IsFighting)
            {
                _timetable.Set<LadderRunsOut>(id, _clock.Now.AddSeconds(5));
                return;
            }

            _fleets.Remove(fleet);
            _ships.Scrap(fleet.Id);
        }

        Store(rung with { Started = null });
        if (_log.Find(player, LadderMissions.IdOf(rung.Ladder)) is { } errand)
        {
            _log.Store(player, errand with { State = MissionState.Failed });
        }

        _push.AskToSync(player.Id);
    }

    public void See(Player player, Feat feat)
    {
        if (feat is Feat.Researched research && _ladders.ContainsKey(research.Project))
        {
            Announce(player, research.Project);
        }
        else if (feat is Feat.Destroyed { Loser: { Type: DeployedFleetType.Challenge } loser } && All(player).Find(rung => FirstFleet + rung.Id == loser.Id) is { Started: { } started } rung)
        {
            var ladder = _ladders[rung.Ladder];
            var early = Math.Clamp(1 - (_clock.Moment - started) / s_time, 0, 1);
            var gained = (long)Math.Round(ladder.RatingMinDelta + (ladder.RatingMaxDelta - ladder.RatingMinDelta) * early);
            _timetable.Drop<LadderRunsOut>(rung.Id);
            var rating = Math.Min(ladder.RatingCap, rung.Rating + gained);
            Store(rung with { Started = null, Won = rung.Won + 1, Tries = 0, Gained = rating - rung.Rating, Rating = rating });
            _deeds.Count(player.Id, Deeds.ChallengeRank, rating - rung.Rating);
        }
    }

    /// <summary>The ship that waits for one player alone waits where that player is.</summary>
    public void HasMoved(Player before, Player after)
    {
        if (All(after).Find(static rung => rung.Started != null) is { } rung && _fleets.Find(FirstFleet + rung.Id) is { } ship)
        {
            _fleets.Remove(ship);
            PutOnTheMap(after, rung);
        }
    }

    public void AddTo(GameReply reply, Player player)
    {
        var slots = Of(player).ToList();
        if (slots.Count > 0)
        {
            reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, new EntitySlotsData
            {
                EntitySlots = { new EntitySlotsData.Types.EntitySlots { EntityType = EntityType.Player, Slots = { slots } } }, RequestedSlotTypes = { SlotType.ChallengeLadder },
            });
        }
    }

    private int LevelOf(Rung rung) => Math.Max(1, (int)Math.Round(rung.Rating * _ladders[rung.Ladder].RatingDifficulty));

    /// <summary>The ship of a rung, always the same one: players see whom they pay for.</summary>
    private HostileKind KindOf(Rung rung)
    {
        var kinds = _kinds.At(LevelOf(rung));
        return kinds[(int)((rung.Ladder + rung.Won) % kinds.Count)];
    }

    private void PutOnTheMap(Player player, Rung rung)
    {
        var (id, kind, home) = (FirstFleet + rung.Id, KindOf(rung), _starbases.HomeSystem(player));
        var near = _map.Around(home, FarthestStar).ToHashSet();
        var stars = _visited.Of(player).Where(star => near.Contains(star) && !star.DeepSpace).Append(_map.Find(home)!).Distinct().ToList();
        var star = stars[_dice.Next(stars.Count)];
        var planets = star.Bodies.FindAll(static body => body.Kind == "Planet");
        var place = planets.Count == 0 ? default : planets[_dice.Next(planets.Count)] is var planet ? new Spot(planet.X, planet.Y) : default;
        _ships.Scrap(id);
        _ships.Add(OwnerFor(player), id, kind.Hull, 1, LevelOf(rung));
        _fleets.Save(new FleetInSpace
        {
            Id = id, Owner = OwnerFor(player), Instance = player.Instance, Type = DeployedFleetType.Challenge, Name = kind.Id, System = star.Id, State = DeployedFleetState.Idle,
            Position = place + Spot.At(_dice.NextDouble() * Math.Tau, BesideAPlanet),
        });
    }

    /// <summary>Tells of the place first, then of what is in it: the client leads the player there when it has both.</summary>
    private void Announce(Player player, long ladder)
    {
        if (All(player).Find(rung => rung.Ladder == ladder) is not { } rung || Describe(player, rung) is not { ChallengeLadderSlotParams: var terms } place)
        {
            return;
        }

        Tell("slot:add", []);
        Tell("slot:update", new JsonObject
        {
            ["ladder_id"] = terms.LadderId, ["power_difficulty"] = terms.PowerDifficulty, ["mission_id"] = terms.MissionId, ["duration_seconds"] = terms.DurationSeconds,
            ["last_claimed_milestone_reward_index"] = terms.LastClaimedMilestoneRewardIndex, ["min_power_increase"] = terms.MinPowerIncrease, ["max_power_increase"] = terms.MaxPowerIncrease,
            ["generated_ship"] = new JsonObject
            {
                ["hull_id"] = terms.GeneratedShip.HullId, ["component_ids"] = new JsonArray(), ["power"] = terms.GeneratedShip.Power,
                ["officer_id_refs"] = new JsonObject { ["loca_id"] = terms.GeneratedShip.OfficerIdRefs.LocaId, ["art_id"] = terms.GeneratedShip.OfficerIdRefs.ArtId },
            },
        });
        _push.AskToSync(player.Id);

        void Tell(string news, JsonObject about) => _push.Send(player.Id, news, new JsonObject
        {
            ["slot_id"] = place.Id, ["slot_spec_id"] = place.SlotSpecId, ["slot_item_id"] = null, ["slot_type"] = (int)place.SlotType, ["challenge_ladder_slot_params"] = about,
        });
    }

    private EntitySlot Describe(Player player, Rung rung)
    {
        // Until the victory is collected, the beaten ship stays on show.
        var isBeaten = rung.Started == null && _log.Find(player, LadderMissions.IdOf(rung.Ladder)) is { IsPaid: false, State: MissionState.InProgress or MissionState.ObjectivesComplete };
        var there = isBeaten ? rung with { Won = rung.Won - 1, Rating = rung.Rating - rung.Gained } : rung;
        var (ladder, kind, level) = (_ladders[rung.Ladder], KindOf(there), LevelOf(there));
        var place = _places[rung.Ladder];
        var ship = new Ship(FirstFleet + rung.Id, OwnerFor(player), FirstFleet + rung.Id, kind.Hull, 1, level, 0, 0, _clock.Now);
        var terms = new ChallengeLadderSlotParams
        {
            LadderId = rung.Ladder,
            ChallengesCompleted = rung.Won,
            PowerDifficulty = rung.Rating,
            MissionId = LadderMissions.IdOf(rung.Ladder),
            CurrentChallengeTries = rung.Tries,
            StartTime = rung.Started is { } started ? Timestamp.FromDateTime(started) : null,
            DurationSeconds = (long)s_time.TotalSeconds,
            GeneratedShip = new GeneratedShip
            {
                HullId = kind.Hull, ComponentIds = { _specs.PartsOf(ship) }, Power = (long)_specs.Of(ship).Strength,
                Seed = rung.Won, OfficerIdRefs = new IdRefs { LocaId = kind.Id, ArtId = kind.Id }
            },
            LastClaimedMilestoneRewardIndex = rung.Claimed,
            LastPowerDelta = rung.Gained,
            MinPowerIncrease = (long)Math.Min(ladder.RatingMinDelta, ladder.RatingCap - there.Rating),
            MaxPowerIncrease = (long)Math.Min(ladder.RatingMaxDelta, ladder.RatingCap - there.Rating),
            DeployedFleet = Describe(ship),
        };
        return new EntitySlot { Id = FirstSlot + rung.Id, SlotSpecId = place.Id, SlotType = SlotType.ChallengeLadder, ChallengeLadderSlotParams = terms };
    }

    /// <summary>Describes the ship, also before it is on the map: whoever pays wants to know how strong it is.</summary>
    private DeployedFleet Describe(Ship ship)
    {
        var figures = _specs.Of(ship);
        var there = _fleets.Find(ship.Fleet)?.System ?? 0;
        return new DeployedFleet
        {
            Uid = ship.Owner,
            FleetId = ship.Fleet,
            FleetType = DeployedFleetType.Challenge,
            State = DeployedFleetState.Idle,
            IsActive = true,
            NodeId = there,
            NodeAddress = new NodeAddress { System = there, Planet = -1 },
            LastUpdateTime = Timestamp.FromDateTime(_clock.Now),
            CauseOfDestruction = DamageSources.NotSet,
            Attributes = { [-14] = (float)figures.Strength },
            Stats = { [62] = figures.Impulse, [63] = figures.WarpSpeed },
            ShipIds = { ship.Id },
            HullIds = { ship.Hull },
            ShipTiers = { [ship.Id] = ship.Tier },
            ShipLevels = { [ship.Id] = ship.Level },
            ShipLevelPercentages = { [ship.Id] = 0 },
            ShipStats = { [ship.Id] = new ShipAttributes() },
            ShipAttributes = { [ship.Id] = new ShipAttributes() },
            DeployedShips = { [ship.Id] = new DeployedShip { ComponentIds = { _specs.PartsOf(ship) } } },
            ActiveBuffs = { _specs.LastingBonusesOf(ship).Select(bonus => new ActiveBuff { BuffId = bonus.Buff.BuffId, ActivatorId = ship.Id, Ranks = { bonus.Ranks.Select(static rank => (long)rank) } }) },
        };
    }

    private Rung Find(Player player, long slot) => All(player).Find(rung => FirstSlot + rung.Id == slot) ?? throw HomeRefused.Unknown();

    /// <summary>The player's rung on each open ladder.</summary>
    private List<Rung> All(Player player)
    {
        foreach (var ladder in _ladders.Values.Where(ladder => _research.Of(player, ladder.Id) > 0))
        {
            _database.Run($"insert or ignore into ladder (player, ladder, rating, claimed, won, tries, gained) values ({player.Id}, {ladder.Id}, {ladder.RatingStart}, -1, 0, 0, 0)");
        }

        var rungs = _database.All($"select * from ladder where player = {player.Id} order by ladder", Read).FindAll(rung => _ladders.ContainsKey(rung.Ladder));
        if (rungs.Count > 0)
        {
            // A ladder starts above 0, and that counts among the player's deeds, too.
            _deeds.Measure(player.Id, Deeds.ChallengeRank, rungs.Sum(static rung => rung.Rating));
        }

        return rungs;
    }

    private void Store(Rung rung) => _database.Run($"""
        update ladder set rating = {rung.Rating}, claimed = {rung.Claimed}, won = {rung.Won}, tries = {rung.Tries}, gained = {rung.Gained},
            started = {(rung.Started is { } started ? WireTime.Write(started) : null)}
        where id = {rung.Id}
        """);

    private static Rung Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetInt64(3), row.GetInt32(4), row.GetInt64(5), row.GetInt64(6), row[7] is string started
            ? WireTime.Read(started)
            : null, row.GetInt64(8));
}
