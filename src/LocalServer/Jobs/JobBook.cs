using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Jobs;

/// <summary>All that takes its time at the players' homes. A job is stored until it is over and, for most kinds, collected.</summary>
internal sealed class JobBook : IPlayerState
{
    private const int WithoutWorkers = 1;

    private readonly Components _components;
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Timetable _timetable;
    private readonly Dictionary<int, int> _workers;
    private Dictionary<JobType, IJobKind>? _kinds;
    private List<IShutPlaces>? _shut;

    public JobBook(Components components, Database database, ServerClock clock, Timetable timetable, StaticTables tables)
    {
        (_components, _database, _clock, _timetable) = (components, database, clock, timetable);
        _workers = tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.WorkerSlotSpecParams != null)
            .ToDictionary(spec => spec.WorkerSlotSpecParams.JobType, spec => spec.MaxSlots);
        _database.Table("job (uuid text primary key, player text, record blob)");
        _database.Run($"create index if not exists job_player on job (player)");
    }

    // Made late, as what comes of a job may start others.
    private Dictionary<JobType, IJobKind> Kinds => _kinds ??= _components.All<IJobKind>().ToDictionary(kind => kind.Type);

    public List<Job> Of(Player player) =>
        _database.All($"select record from job where player = {player.Id} order by rowid", row => Job.Parser.ParseFrom(row.GetFieldValue<byte[]>(0)));

    public List<Job> Of(Player player, JobType type) => Of(player).FindAll(job => job.Type == type);

    /// <summary>A job of the player; null when it is over. Jobs can be hurried or collected before the player has heard of their end.</summary>
    public Job? Find(Player player, string uuid) => Of(player).Find(job => job.Uuid == uuid);

    /// <summary>The job of any player; null when it is over.</summary>
    public Job? Find(string uuid) => _database.One($"select record from job where uuid = {uuid}", row => Job.Parser.ParseFrom(row.GetFieldValue<byte[]>(0)));

    public static DateTime EndOf(Job job) => job.StartTime.ToDateTime().AddSeconds(job.Duration - job.ReductionInSeconds);

    public TimeSpan TimeLeft(Job job)
    {
        var left = EndOf(job) - _clock.Moment;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>How many jobs of a kind may run side by side.</summary>
    public int WorkersFor(Player player, JobType type) =>
        _workers.GetValueOrDefault((int)type, WithoutWorkers) - (_shut ??= _components.All<IShutPlaces>()).Sum(places => places.ShutFor(player, type));

    /// <summary>Refused when nobody is free to do it. Ask before the player pays.</summary>
    public void CheckForWorker(Player player, JobType type)
    {
        if (Of(player, type).Count >= WorkersFor(player, type))
        {
            throw HomeRefused.QueueFull();
        }
    }

    /// <param name="job">Its type, its generation as the tier, and what it works on.</param>
    public void Start(Player player, Job job, long seconds)
    {
        CheckForWorker(player, job.Type);
        (job.Uuid, job.UserId, job.JobSpeedupMod) = (Guid.NewGuid().ToString("N"), player.Id, 1);
        (job.StartTime, job.Duration) = (Timestamp.FromDateTime(_clock.Moment), (int)seconds);
        Store(job);
    }

    public void Shorten(Job job, long seconds)
    {
        job.ReductionInSeconds += (int)Math.Min(seconds, job.Duration - job.ReductionInSeconds);
        Store(job);
    }

    public void Finish(Player player, Job job)
    {
        _database.Run($"delete from job where uuid = {job.Uuid}");
        _timetable.Drop<JobIsOver>(job.Uuid);
        Kinds[job.Type].Finish(player, job);
    }

    /// <summary>Ends a job whose time is over. True when nobody has to collect it.</summary>
    public bool EndByItself(string uuid, Func<string, Player?> playerOf, out string owner)
    {
        var job = Find(uuid);
        owner = job?.UserId ?? "";
        if (job == null || !Kinds[job.Type].EndsByItself || playerOf(owner) is not { } player)
        {
            return false;
        }

        Finish(player, job);
        return true;
    }

    // Adds all jobs, always: the client takes a job that is missing for done.
    public void AddTo(GameReply reply, Player player) => reply.AddOwn(EntityGroup.Types.Type.Jobs, new JobResponse { Jobs = { Of(player) } });

    private void Store(Job job)
    {
        _database.Run($"insert into job (uuid, player, record) values ({job.Uuid}, {job.UserId}, {job.ToByteArray()}) on conflict do update set record = excluded.record");
        if (Kinds[job.Type].EndsByItself)
        {
            _timetable.Set<JobIsOver>(job.Uuid, EndOf(job));
        }
    }
}
