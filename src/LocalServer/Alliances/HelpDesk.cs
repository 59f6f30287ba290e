using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Alliances;

/// <summary>Jobs that members ask each other to help with. Each helper makes one a little shorter, once.</summary>
internal sealed class HelpDesk
{
    private readonly Database _database;
    private readonly JobBook _jobs;
    private readonly Membership _members;
    private readonly AllianceRules _rules;
    private readonly AllianceNews _news;
    private readonly Notices _notices;
    private readonly Witnesses _witnesses;

    public HelpDesk(Database database, JobBook jobs, Membership members, AllianceRules rules, AllianceNews news, Notices notices, Witnesses witnesses)
    {
        (_database, _jobs, _members, _rules, _news, _notices, _witnesses) = (database, jobs, members, rules, news, notices, witnesses);
        _database.Table("alliance_help (job text primary key, alliance int, player text)");
        _database.Table("alliance_helper (job text, player text, primary key (job, player)) without rowid");
        _database.Run($"create index if not exists alliance_help_alliance on alliance_help (alliance)");
    }

    public void Ask(Player player, string uuid)
    {
        var (_, alliance) = _members.Own(player);
        var job = _jobs.Find(player, uuid) is { } own && _jobs.TimeLeft(own) > TimeSpan.Zero ? own : throw AllianceRefused.NothingToHelp();
        if (Open(alliance.Id).Exists(other => other.Uuid == uuid))
        {
            return;
        }

        _database.Run($"delete from alliance_help where job not in (select uuid from job)");
        _database.Run($"delete from alliance_helper where job not in (select uuid from job)");

        // Helpers of an earlier alliance still count.
        _database.Run($"insert or replace into alliance_help (job, alliance, player) values ({uuid}, {alliance.Id}, {player.Id})");
        _news.TellOthers(alliance.Id, player.Id, AllianceNews.News(alliance.Id, NotificationAllianceType.JobHelpRequest, new()
        {
            RequestingUserId = player.Id, JobId = uuid, JobType = job.Type, RemainingTime = (long)_jobs.TimeLeft(job).TotalSeconds,
        }));
    }

    /// <summary>Helps with those that still need it. Refused when there is none.</summary>
    public void Help(Player player, IEnumerable<string> uuids)
    {
        var (_, alliance) = _members.Own(player);
        var wanted = uuids.ToHashSet();
        if (Open(alliance.Id).FindAll(job => wanted.Contains(job.Uuid) && TryHelp(player, alliance, job)).Count == 0)
        {
            throw AllianceRefused.NothingToHelp();
        }
    }

    public bool TryHelp(Player player, Alliance alliance, Job job)
    {
        var (level, helpers) = (_rules.Level(alliance.Level), HelpersOf(job));
        if (job.UserId == player.Id || helpers.Count >= level.HelpLimit || helpers.Contains(player.Id))
        {
            return false;
        }

        _database.Run($"insert into alliance_helper (job, player) values ({job.Uuid}, {player.Id})");
        _jobs.Shorten(job, (long)Math.Max(job.Duration * level.HelpPct, TimeSpan.FromMinutes(level.HelpMinute).TotalSeconds));
        _notices.Tell(job.UserId, AllianceNews.News(alliance.Id, NotificationAllianceType.JobHelped, new() { HelperId = player.Id, JobId = job.Uuid, JobType = job.Type }));
        _witnesses.Tell(player.Id, new Feat.Helped(job.Uuid));
        return true;
    }

    /// <summary>The jobs of its members that still take time, in the order in which help was asked for, in whatever alliance that was.</summary>
    public List<Job> Open(long alliance) => _database.All(
            $"""
            select job from alliance_help join alliance_member on alliance_member.player = alliance_help.player and alliance_member.alliance = alliance_help.alliance
            where alliance_help.alliance = {alliance} order by alliance_help.rowid
            """,
            row => row.GetString(0))
        .Select(_jobs.Find).OfType<Job>().Where(job => _jobs.TimeLeft(job) > TimeSpan.Zero).ToList();

    public void AddTo(GameReply reply, Player player) => reply.Json["alliance_job_help_info"] = new JsonObject(Open(_members.Own(player).Alliance.Id).Select(job =>
        KeyValuePair.Create(job.Uuid, (JsonNode?)new JsonObject
        {
            ["user_id"] = job.UserId,
            ["job_type"] = (int)job.Type,
            ["job_due_time"] = WireTime.Write(JobBook.EndOf(job)),
            ["helping_user_ids"] = new JsonArray([.. HelpersOf(job).Select(helper => JsonValue.Create(helper))]),
        })));

    public List<string> HelpersOf(Job job) => _database.All($"select player from alliance_helper where job = {job.Uuid}", row => row.GetString(0));
}
