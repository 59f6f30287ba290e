using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>Builds the stations of alliances, and raises their modules. The bank pays; whoever comes by collects what is finished.</summary>
internal sealed class AllianceWorks : ISlots, IPartingFollower
{
    private const int Builders = 2;
    private const int FirstPlace = 51;
    private const int Mender = 61;

    /// <summary>How long it takes to mend wrecked guns, for each level of the keel.</summary>
    private static readonly TimeSpan s_repair = TimeSpan.FromMinutes(15);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AllianceStations _stations;
    private readonly AllianceProducers _producers;
    private readonly AllianceMoves _moves;
    private readonly Membership _members;
    private readonly AllianceBook _alliances;
    private readonly Bank _bank;
    private readonly ActiveBuffs _buffs;
    private readonly Dictionary<long, StarbaseSpec> _specs;
    private readonly SlotSpec _workers;
    private readonly SlotSpec _menders;
    private readonly CommonDefences _defences;
    private readonly Ships _ships;
    private readonly Timetable _timetable;
    private readonly AccountBook _accounts;
    private readonly Rewards _rewards;
    private readonly Notices _notices;

    public AllianceWorks(
        Database database, ServerClock clock, AllianceStations stations, AllianceProducers producers, AllianceMoves moves, Membership members, AllianceBook alliances, Bank bank, ActiveBuffs buffs,
        StarbaseModules modules, CommonDefences defences, Ships ships, Timetable timetable, AccountBook accounts, Rewards rewards, Notices notices, StaticTables tables)
    {
        (_database, _clock, _stations, _producers, _moves, _members) = (database, clock, stations, producers, moves, members);
        (_defences, _ships, _timetable, _accounts, _rewards, _notices) = (defences, ships, timetable, accounts, rewards, notices);
        (_alliances, _bank, _buffs, _specs) = (alliances, bank, buffs, modules.Specs);
        (_workers, _menders) = (WorkersFor(JobType.StarbaseConstruction), WorkersFor(JobType.StarbaseRepair));
        _database.Table("alliance_job (uuid text primary key, alliance int, place int, record blob)");
        _database.Run($"delete from alliance_job where alliance not in (select id from alliance)");

        SlotSpec WorkersFor(JobType type) => tables.Get<StaticSyncSlotSpecsResponse>().Spec.FirstOrDefault(spec => spec.WorkerSlotSpecParams?.JobType == (int)type) ?? new SlotSpec();
    }

    public EntityType Owner => EntityType.Alliance;

    public void Found(Player player)
    {
        var alliance = _members.Own(player, Right.BuildOrUpgradeAllianceModule).Alliance;
        _bank.Pay(alliance, Check(player, alliance.Id, AllianceStations.Keel, 1).Cost);
        _moves.MoorFirst(player, alliance);
        _stations.SetLevel(alliance, AllianceStations.Keel, 1);
        _defences.Restore(alliance);
    }

    /// <summary>Begins to mend the guns after a siege. That ends by itself and costs only time, unless a member hurries it.</summary>
    public void Mend(Alliance alliance)
    {
        var guns = _ships.In(_defences.Of(alliance).Id)[0];
        if (guns.Damage <= 0 || Jobs(alliance.Id).Exists(static job => job.Place == Mender))
        {
            return;
        }

        var time = s_repair * Math.Max(1, _stations.LevelOf(alliance.Id, AllianceStations.Keel)) * Math.Clamp(guns.Damage / _ships.HullOf(guns), 0.1, 1);
        var job = new Job
        {
            Uuid = Guid.NewGuid().ToString("N"), Type = JobType.StarbaseRepair, Tier = 1, JobSpeedupMod = 1, StartTime = Timestamp.FromDateTime(_clock.Moment), Duration = (int)time.TotalSeconds,
            StarbaseRepairParams = new StarbaseRepairParams { PlatformId = guns.Id }, EntityRef = new EntityRef { EntityId = alliance.Id, EntityType = EntityType.Alliance },
        };
        Store(alliance, Mender, job);
        _timetable.Set<AllianceIsMended>(job.Uuid, JobBook.EndOf(job));
    }

    /// <summary>Hurrying a repair is a right of its own.</summary>
    /// <inheritdoc cref="Find(Player, string, Right?)"/>
    public Job? FindToHurry(Player player, string uuid) => Find(player, uuid, Find(uuid)?.Type == JobType.StarbaseRepair ? Right.RepairAllianceStarbase : Right.BuildOrUpgradeAllianceModule);

    /// <summary>The job of any alliance; null when it is over.</summary>
    public Job? Find(string uuid) => _database.One($"select record from alliance_job where uuid = {uuid}", row => Job.Parser.ParseFrom(row.GetFieldValue<byte[]>(0)));

    /// <summary>Gives the station all its modules at once, each at this level or at its highest.</summary>
    public void Grow(Player founder, Alliance alliance, int level)
    {
        if (_stations.LevelOf(alliance.Id, AllianceStations.Keel) == 0)
        {
            _moves.MoorFirst(founder, alliance);
        }

        _producers.Change(alliance, () =>
        {
            foreach (var (id, spec) in _specs.Where(static spec => spec.Key >= AllianceStations.Keel))
            {
                _stations.SetLevel(alliance, id, Math.Clamp(level, 1, spec.Levels.Count));
            }
        });
    }

    public void Start(Player player, long module, int level)
    {
        var alliance = _members.Own(player, Right.BuildOrUpgradeAllianceModule).Alliance;
        var (next, cost) = Check(player, alliance.Id, module, level);
        if (_stations.PlaceOf(alliance.Id) == AllianceStations.Recalled)
        {
            throw AllianceRefused.StationIsAway();
        }

        var taken = Jobs(alliance.Id).Select(static job => job.Place).ToList();
        var place = Enumerable.Range(FirstPlace, Builders).Except(taken).FirstOrDefault();
        if (place == 0)
        {
            throw HomeRefused.QueueFull();
        }

        _producers.Change(alliance, () => _bank.Pay(alliance, cost));
        var job = new Job
        {
            Uuid = Guid.NewGuid().ToString("N"), Type = JobType.StarbaseConstruction, Tier = next.Generation, UserId = player.Id, JobSpeedupMod = 1, StartTime = Timestamp.FromDateTime(_clock.Now),
            Duration = (int)next.BuildTimeInSeconds, StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = module, Level = level },
            EntityRef = new EntityRef { EntityId = alliance.Id, EntityType = EntityType.Alliance },
        };
        Store(alliance, place, job);
    }

    /// <summary>Null when it is over: somebody else was quicker.</summary>
    /// <param name="player">A member.</param>
    /// <param name="uuid">The job.</param>
    /// <param name="right">What the member's rank has to allow.</param>
    public Job? Find(Player player, string uuid, Right? right = null) =>
        Jobs(_members.Own(player, right).Alliance.Id).Find(other => other.Job.Uuid == uuid).Job;

    public void Shorten(Job job, long seconds)
    {
        job.ReductionInSeconds += (int)Math.Min(seconds, job.Duration - job.ReductionInSeconds);
        Store(_alliances.Find(job.EntityRef.EntityId)!, _database.One($"select place from alliance_job where uuid = {job.Uuid}", row => row.GetInt32(0)), job);
        if (job.Type == JobType.StarbaseRepair)
        {
            _timetable.Set<AllianceIsMended>(job.Uuid, JobBook.EndOf(job));
        }
    }

    public void Finish(Job job)
    {
        var alliance = _alliances.Find(job.EntityRef.EntityId)!;
        var place = _database.One($"select place from alliance_job where uuid = {job.Uuid}", row => row.GetInt32(0));
        _database.Run($"delete from alliance_job where uuid = {job.Uuid}");

        // Told first, or the new level would get scaffolding as well.
        Tell(alliance, place, null);
        if (job.Type == JobType.StarbaseRepair)
        {
            _timetable.Drop<AllianceIsMended>(job.Uuid);
            _defences.Restore(alliance);
            return;
        }

        // The module may have been given higher levels since the work began.
        var (module, level) = (job.StarbaseConstructionParams.ModuleId, job.StarbaseConstructionParams.Level);
        _producers.Change(alliance, () => _stations.SetLevel(alliance, module, Math.Max(level, _stations.LevelOf(alliance.Id, module))));
        Reward(alliance, _specs[module].Levels[level - 1]);
    }

    /// <summary>The station ends with its last member, and so does all work on it.</summary>
    public void HasLeft(Player player, Alliance alliance)
    {
        if (_alliances.Count(alliance.Id) == 0)
        {
            _database.Run($"delete from alliance_job where alliance = {alliance.Id}");
        }
    }

    public List<(int Place, Job Job)> Jobs(long alliance) => _database.All(
        $"select place, record from alliance_job where alliance = {alliance} order by place", row => (row.GetInt32(0), Job.Parser.ParseFrom(row.GetFieldValue<byte[]>(1))));

    public IEnumerable<EntitySlot> Of(Player player)
    {
        if (_alliances.MemberAt(player.Id) is not { } member)
        {
            return [];
        }

        var jobs = Jobs(member.Alliance).ToDictionary(static job => job.Place, static job => job.Job);
        return Enumerable.Range(FirstPlace, Builders).Append(Mender).Select(place => new EntitySlot
        {
            Id = IdOf(place), SlotSpecId = SpecOf(place).Id, SlotType = SlotType.Worker, WorkerSlotParams = new WorkerSlotParams { Job = jobs.GetValueOrDefault(place) },
        });
    }

    /// <summary>Each member is shown the price that their own research makes, and pays that.</summary>
    private (StarbaseSpec.Types.Level Next, Dictionary<long, long> Cost) Check(Player player, long alliance, long module, int level)
    {
        if (module < AllianceStations.Keel || !_specs.TryGetValue(module, out var spec))
        {
            throw HomeRefused.Unknown();
        }

        if (Jobs(alliance).Exists(job => job.Job.StarbaseConstructionParams?.ModuleId == module))
        {
            throw HomeRefused.InUse();
        }

        var current = _stations.LevelOf(alliance, module);
        if (level != current + 1 || level > spec.Levels.Count)
        {
            throw HomeRefused.AtItsBest();
        }

        var next = spec.Levels[current];
        if (!next.Requirements.All(need => need.Type == RequirementType.ModuleLevel && _stations.LevelOf(alliance, need.TargetId) >= need.Level))
        {
            throw HomeRefused.RequirementsNotMet();
        }

        return (next, _buffs.Cost(player, ClientModifierType.ModStarbaseModuleConstructionCost, next.Resources.Select(static cost => KeyValuePair.Create(cost.ResourceId, cost.Value))));
    }

    /// <summary>Each member has something of it.</summary>
    private void Reward(Alliance alliance, StarbaseSpec.Types.Level reached)
    {
        if (reached.Rewards.Count == 0)
        {
            return;
        }

        foreach (var player in _alliances.Members(alliance.Id).Select(member => _accounts.Find(member.Player)).OfType<Player>().Where(static player => !player.IsPlayedByServer))
        {
            _rewards.Give(player, reached.Rewards);
            _notices.TellAbsent(player.Id, Notices.Gift(reached.Rewards));
        }
    }

    private void Store(Alliance alliance, int place, Job job)
    {
        _database.Run($"insert or replace into alliance_job (uuid, alliance, place, record) values ({job.Uuid}, {alliance.Id}, {place}, {job.ToByteArray()})");
        Tell(alliance, place, job);
    }

    private SlotSpec SpecOf(int place) => place == Mender ? _menders : _workers;

    private long IdOf(int place) => (SpecOf(place).Id * 100) + place;

    private void Tell(Alliance alliance, int place, Job? job) => _stations.Tell(alliance, "slot:update", new JsonObject
    {
        ["slot_id"] = IdOf(place),
        ["slot_spec_id"] = SpecOf(place).Id,
        ["slot_type"] = (int)SlotType.Worker,
        ["worker_slot_params"] = job == null ? new JsonObject() : new JsonObject
        {
            ["job_id"] = job.Uuid,
            ["job_type"] = (int)job.Type,
            ["duration"] = job.Duration,
            ["start_time"] = (job.StartTime.ToDateTime() - DateTime.UnixEpoch).TotalSeconds,
            ["reduction_in_seconds"] = job.ReductionInSeconds,
            ["params"] = new JsonObject { ["module_id"] = job.StarbaseConstructionParams?.ModuleId ?? 0, ["level"] = job.StarbaseConstructionParams?.Level ?? 0 },
            ["starbase_repair_params"] = job.Type == JobType.StarbaseRepair
                ? new JsonObject { ["entity_ref"] = new JsonObject { ["entity_id"] = alliance.Id, ["entity_type"] = (int)EntityType.Alliance } } : null,
        },
    });
}
