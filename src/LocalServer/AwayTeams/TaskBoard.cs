/*
 * Keeps each player's away tasks in the database from offer to reward. Look deals offers in
 * rounds, Start turns an offer into a timed job and decides its outcome, and Collect pays out and
 * deletes the row. The record in away_task holds what the client sees, while the outcome stays in
 * a column beside it until Collect. An officer's Task holds the id of the row and must be cleared
 * when the task ends. Tasks whose job has run out count as ready when they are read, even if
 * Finish was not called.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AwayTeams;

/// <summary>What each player's officers can be sent out for. Every few hours other tasks take the places of those that nobody began.</summary>
internal sealed class TaskBoard : IJobKind, IPlayerState
{
    private const int ShuttleBay = 33;

    /// <summary>The tier of the tokens that shorten it.</summary>
    private const int AnyTier = 1;

    private readonly Database _database;
    private readonly TaskBook _book;
    private readonly Odds _odds;
    private readonly Roster _roster;
    private readonly Ships _ships;
    private readonly StarbaseModules _modules;
    private readonly ProfileBook _profiles;
    private readonly JobBook _jobs;
    private readonly ResourceStock _stock;
    private readonly Rewards _rewards;
    private readonly ServerClock _clock;
    private readonly Random _dice;
    private readonly Witnesses _witnesses;
    /// <summary>
    /// Holds both the times of day when offers change and the price of Refresh.
    /// </summary>
    private readonly StaticSyncAwayAssignmentsResponse _times;

    // Needs the jobs and the officers first: the client asks for those of a task.
    public TaskBoard(
        Database database, TaskBook book, Odds odds, Roster roster, Ships ships, StarbaseModules modules, ProfileBook profiles, JobBook jobs, ResourceStock stock, Rewards rewards,
        ServerClock clock, Random dice, StaticTables tables, Witnesses witnesses)
    {
        (_database, _book, _odds, _roster, _ships, _modules, _profiles) = (database, book, odds, roster, ships, modules, profiles);
        (_jobs, _stock, _rewards, _clock, _dice, _witnesses) = (jobs, stock, rewards, clock, dice, witnesses);
        _times = tables.Get<StaticSyncAwayAssignmentsResponse>();
        // With autoincrement SQLite does not give the id of a deleted task to a new one, so an id
        // kept in away_told can't come to mean another task.
        _database.Table("away_task (id integer primary key autoincrement, player text, record blob, outcome int default 0)");
        _database.Table("away_round (player text primary key, began text, places int default 0)");
        _database.Table("away_told (player text primary key, record blob)");
        _database.Run($"create index if not exists away_task_player on away_task (player)");
    }

    public JobType Type => JobType.AwayAssignment;

    /// <summary>All tasks of a player. New ones are on offer when the time for them has come.</summary>
    public List<Outing> Look(Player player)
    {
        if (!IsOpen(player))
        {
            return [];
        }

        // A player without a row gets the default tuple, so a null Began means that nothing was
        // ever dealt.
        var round = _database.All($"select began, places from away_round where player = {player.Id}", row => (Began: row.GetString(0), Places: row.GetInt32(1))).SingleOrDefault();
        if (round.Began == null || WireTime.Read(round.Began) < RoundBegan())
        {
            Offer(player);
        }
        else if (_jobs.WorkersFor(player, Type) is var places && places > round.Places)
        {
            // A new place is filled at once.
            Fill(player, Of(player), places - round.Places);
            // Without this, the next look would find the same growth and fill the places again.
            _database.Run($"update away_round set places = {places} where player = {player.Id}");
        }

        return Of(player);
    }

    /// <summary>Replaces the tasks on offer, for a price.</summary>
    public List<Outing> Refresh(Player player)
    {
        var places = _jobs.WorkersFor(player, Type);
        // Refused only when all places are taken by tasks already begun. With 3 places and 3 teams
        // out there is nothing to replace; with 2 teams out the third place can be dealt anew.
        if (!IsOpen(player) || (Of(player) is var outings && outings.Count >= places && !outings.Exists(static outing => outing.IsOffer)))
        {
            throw HomeRefused.NothingThere();
        }

        _stock.Pay(player, new Dictionary<long, long> { [_times.RefreshCost.ResourceId] = _times.RefreshCost.Value });
        // This also notes the present time as the start of the round, so the offers that were paid
        // for stay until the next regular change.
        Offer(player);
        return Of(player);
    }

    /// <summary>What a team would reach. Nothing is decided by it.</summary>
    public AwayAssignmentInstance Try(Player player, long id, IReadOnlyList<long> officers)
    {
        var (outing, task) = OfferOf(player, id);
        // Laxer than Start: an empty team is allowed and shows what the task promises, and neither
        // the seats, the leader nor other duties of the officers are checked.
        var team = _odds.TeamOf(player, officers) ?? throw HomeRefused.Unknown();
        var answer = outing.Record.Clone();
        answer.PrepareInstance = true;
        answer.Parameters = _odds.Of(player, task, team);
        answer.Parameters.Id = id;
        SetTeam(answer, officers);
        return answer;
    }

    /// <summary>
    /// Sends a team out on an offer. The checks come before the payment and the payment before
    /// anything is stored here, so a refusal by a check costs nothing. The officers go by place,
    /// with 0 or -1 for an empty one.
    /// </summary>
    public AwayAssignmentInstance Start(Player player, long id, IReadOnlyList<long> officers)
    {
        var (outing, task) = OfferOf(player, id);
        var team = _odds.TeamOf(player, officers);
        // TeamOf skips empty places, so for 0, 7 it would make officer 7 the leader; the test of
        // the first place prevents that. An empty list is caught by the team's count before that
        // place is read. Empty places count as seats too: four entries are refused for three
        // seats.
        if (team == null || team.Count == 0 || officers[0] <= 0 || officers.Count > task.Seats || (task.Leader != 0 && officers[0] != task.Leader))
        {
            throw HomeRefused.RequirementsNotMet();
        }

        // A ship that is hurt may be held together by its crew.
        if (team.Exists(officer => officer.Task != 0 || (officer.Fleet != 0 && (_ships.IsOut(officer.Fleet) || _ships.In(officer.Fleet).Exists(ship => ship.Damage > 0)))))
        {
            throw HomeRefused.InUse();
        }

        if (task.Price is { } price)
        {
            _stock.Pay(player, new Dictionary<long, long> { [price.ResourceId] = price.Value });
        }

        var job = new Job { Type = Type, Tier = AnyTier, AwayAssignmentParams = new AwayAssignmentParams { AwayAssignmentInstanceId = id } };
        var record = outing.Record;
        // Replaces the figures of the bare offer by those of this team. Collect pays the rewards
        // stored here, so buffs that change in the meantime don't alter them.
        record.Parameters = _odds.Of(player, task, team);
        // Odds.Of fills in the id of the plan, but the record needs that of the row.
        record.Parameters.Id = id;
        // The job is made without a Uuid, so the record may copy it only after this call.
        _jobs.Start(player, job, record.Parameters.Duration);
        (record.State, record.JobUuid) = (AwayAssignmentState.InProgress, job.Uuid);
        SetTeam(record, officers);
        foreach (var officer in team)
        {
            _roster.Leave(player, officer.Id);
            _roster.Store(player, officer with { Task = id });
        }

        // The outcome goes into its own column and not into the returned record, so the client
        // doesn't learn it before Collect.
        Store(outing with { Outcome = Decide(record.Parameters) });
        return record;
    }

    /// <summary>The player hears how it went, and gets what it brought. Everybody is free again. Whoever ended the game before the answer came can hear the last one again.</summary>
    public AwayAssignmentInstance Collect(Player player, long id)
    {
        if (Find(player, id) is not { IsOffer: false } outing)
        {
            // One answer is kept per player, so only the task collected last can be heard again.
            // An offer also ends up here and is refused unless its id matches.
            var last = _database.All($"select record from away_told where player = {player.Id}", static row => AwayAssignmentInstance.Parser.ParseFrom(row.GetFieldValue<byte[]>(0)));
            return last.Find(told => told.Id == id) ?? throw HomeRefused.Unknown();
        }

        var record = outing.Record;
        if (StateOf(player, record) != AwayAssignmentState.ReadyForCollection)
        {
            throw HomeRefused.NotYet();
        }

        // The time can be up while the job is still on the books, so it is closed here.
        if (_jobs.Find(player, record.JobUuid) is { } job)
        {
            _jobs.Finish(player, job);
        }

        // Once the row is gone, a second call takes the branch above and only repeats the answer,
        // without paying again.
        _database.Run($"delete from away_task where id = {id}");
        // The team is found by the officers' Task and not by the record, so whoever is bound to
        // this id is set free.
        foreach (var officer in _roster.Of(player.Id).Where(officer => officer.Task == id))
        {
            _roster.Store(player, officer with { Task = 0 });
        }

        // A critical success passes both tests and brings both lots; a failure brings neither.
        if (outing.Outcome != AwayAssignmentOutcome.Fail)
        {
            _rewards.Give(player, record.Parameters.Rewards);
        }

        if (outing.Outcome == AwayAssignmentOutcome.CriticalSuccess)
        {
            _rewards.Give(player, record.Parameters.CriticalRewards);
        }

        (record.State, record.Outcome, record.JobUuid) = (AwayAssignmentState.Collected, outing.Outcome, "");
        _database.Run($"insert or replace into away_told (player, record) values ({player.Id}, {record.ToByteArray()})");
        // Told after a failure as well: the feat is the return, not the success.
        _witnesses.Tell(player.Id, new Feat.TeamReturned(id));
        return record;
    }

    /// <summary>Lets it be collected from now on.</summary>
    public void Finish(Player player, Job job)
    {
        // Does nothing when the task has been collected already, as its row is gone.
        if (Find(player, job.AwayAssignmentParams.AwayAssignmentInstanceId) is { } outing)
        {
            (outing.Record.State, outing.Record.JobUuid) = (AwayAssignmentState.ReadyForCollection, "");
            Store(outing);
        }
    }

    // Offers stay away: the player may be choosing a team for one.
    public void AddTo(GameReply reply, Player player)
    {
        foreach (var outing in Of(player).Where(static outing => !outing.IsOffer))
        {
            reply.AddOwn(EntityGroup.Types.Type.AwayAssignmentsInstance, outing.Record);
        }
    }

    /// <summary>What a team was sent out for; null when it is over.</summary>
    public long? TaskOf(Player player, long id) => Find(player, id)?.Record.AwayAssignmentTemplateId;

    /// <summary>Decides how the player's next team will have fared, for developers.</summary>
    public void Foretell(Player player, AwayAssignmentOutcome outcome)
    {
        // Overwrites what Start decided for the tasks that are begun and not yet collected. Offers
        // are left out, since Start would decide them anew.
        foreach (var outing in Of(player).Where(static outing => !outing.IsOffer))
        {
            Store(outing with { Outcome = outcome });
        }
    }

    /// <summary>
    /// Keyed by place, with empty ones left out: 12, 0, 15 becomes 12 at place 0 and 15 at place 2.
    /// </summary>
    private static void SetTeam(AwayAssignmentInstance record, IReadOnlyList<long> officers)
    {
        record.OfficerIds.Clear();
        for (var place = 0; place < officers.Count; place++)
        {
            if (officers[place] > 0)
            {
                record.OfficerIds[place] = officers[place];
            }
        }
    }

    private bool IsOpen(Player player) => _modules.LevelOf(player, ShuttleBay) > 0;

    /// <summary>
    /// An offer outlives changes to the task file, so one whose plan is no longer in the book is
    /// refused like an unknown id.
    /// </summary>
    private (Outing Outing, TaskPlan Task) OfferOf(Player player, long id) =>
        Find(player, id) is { IsOffer: true } outing && _book.Find(outing.Record.AwayAssignmentTemplateId) is { } task ? (outing, task) : throw HomeRefused.Unknown();

    /// <summary>
    /// The states are corrected in the returned objects only; the rows keep what was stored.
    /// </summary>
    private List<Outing> Of(Player player)
    {
        var outings = _database.All($"select record, outcome from away_task where player = {player.Id} order by id", Read);
        foreach (var outing in outings)
        {
            outing.Record.State = StateOf(player, outing.Record);
        }

        return outings;
    }

    /// <summary>
    /// Unlike Of, this returns the stored state, so a caller that must know whether the time is up
    /// has to ask StateOf. The player is part of the condition, so nobody reaches the task of
    /// another.
    /// </summary>
    private Outing? Find(Player player, long id) => _database.All($"select record, outcome from away_task where player = {player.Id} and id = {id}", Read).SingleOrDefault();

    /// <summary>
    /// A job that is missing counts as finished, so a team can't be stuck outside without one.
    /// </summary>
    private AwayAssignmentState StateOf(Player player, AwayAssignmentInstance record) =>
        record.State == AwayAssignmentState.InProgress && (_jobs.Find(player, record.JobUuid) is not { } job || _jobs.TimeLeft(job) <= TimeSpan.Zero)
            ? AwayAssignmentState.ReadyForCollection
            : record.State;

    /// <summary>
    /// Only updates: the row must exist, and for a deleted one nothing happens.
    /// </summary>
    private void Store(Outing outing) => _database.Run($"update away_task set record = {outing.Record.ToByteArray()}, outcome = {(int)outing.Outcome} where id = {outing.Id}");

    /// <summary>Fills all places where nobody is busy, each with something else.</summary>
    private void Offer(Player player)
    {
        // Read before the old offers are deleted, because Fill needs them to put other tasks
        // first.
        var (outings, places) = (Of(player), _jobs.WorkersFor(player, Type));
        foreach (var outing in outings.Where(static outing => outing.IsOffer))
        {
            _database.Run($"delete from away_task where id = {outing.Id}");
        }

        // Tasks already begun keep their places: with 4 places and 1 team out, 3 are dealt. Should
        // more be out than there are places, the number is negative and Take yields none.
        Fill(player, outings, places - outings.Count(static outing => !outing.IsOffer));
        _database.Run($"insert or replace into away_round (player, began, places) values ({player.Id}, {WireTime.Write(_clock.Now)}, {places})");
    }

    /// <param name="player">Who is offered something.</param>
    /// <param name="outings">What the player has or had already: others come first.</param>
    /// <param name="places">How many the player gets.</param>
    private void Fill(Player player, List<Outing> outings, int places)
    {
        var level = _profiles.Of(player).Level;
        var taken = outings.Select(static outing => outing.Record.AwayAssignmentTemplateId).ToHashSet();
        var open = _book.All.Where(task => task.Level <= level && (task.Leader == 0 || _roster.Find(player, task.Leader) is { Level: > 0 })).ToList();
        // False sorts before true, so tasks the player has or just had come last, and chance
        // orders each group. With 5 open tasks, 3 of them taken, and 4 places, both new ones come
        // and 2 of the others return. A small book may fill fewer places.
        foreach (var task in open.OrderBy(task => taken.Contains(task.Id)).ThenBy(_ => _dice.Next()).Take(places))
        {
            // The record contains its own id, which is known only after the insert, so an empty
            // one is stored first and replaced below. No other insert may come before the id is
            // read.
            _database.Run($"insert into away_task (player, record) values ({player.Id}, {Array.Empty<byte>()})");
            var id = _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
            var record = new AwayAssignmentInstance
            {
                Id = id,
                IdRefs = new IdRefs { LocaId = task.Id, ArtId = task.Picture },
                Rarity = task.Rarity,
                KeyStat = task.Stat,
                AwayAssignmentTemplateId = task.Id,
                State = AwayAssignmentState.ReadyToStart,
                Parameters = _odds.Of(player, task, []),
                MaxAssignableOfficersCount = task.Seats,
                OfficerTraits = { task.Traits },
                MaxCriticalSuccessChance = Odds.MostLuck,
                RequiredOfficerSpecId = task.Leader,
                Cost = task.Price,
            };
            record.Parameters.Id = id;
            Store(new Outing(record, AwayAssignmentOutcome.Unknown));
        }
    }

    /// <summary>When the present offers became due. The first ones of a day may still be to come.</summary>
    private DateTime RoundBegan()
    {
        var (now, times) = (_clock.Now, _times.RefreshTimePeriods.Select(static time => TimeSpan.FromSeconds(time)).ToList());
        // Yesterday's times are needed before the first one of today: with changes at 6:00 and
        // 18:00, the round at 5:00 began yesterday at 18:00. Without any times the result is the
        // earliest date, so no round grows old.
        return times.SelectMany(time => new[] { now.Date + time, now.Date.AddDays(-1) + time }).Where(time => time <= now).DefaultIfEmpty(DateTime.MinValue).Max();
    }

    /// <summary>
    /// Next gives 0 to 99, so a chance of 100 can't fail and one of 15 succeeds on 0 to 14. The
    /// second throw happens only after a success: 50 and 40 percent make 20 percent critical
    /// overall.
    /// </summary>
    private AwayAssignmentOutcome Decide(AwayAssignmentParameters chances) =>
        _dice.Next(100) >= chances.SuccessChance ? AwayAssignmentOutcome.Fail
        : _dice.Next(100) < chances.CriticalSuccessChance ? AwayAssignmentOutcome.CriticalSuccess
        : AwayAssignmentOutcome.Success;

    /// <summary>
    /// Expects the record first and the outcome second, so queries that use it must select them in
    /// this order.
    /// </summary>
    private static Outing Read(SqliteDataReader row) => new(AwayAssignmentInstance.Parser.ParseFrom(row.GetFieldValue<byte[]>(0)), (AwayAssignmentOutcome)row.GetInt32(1));
}
