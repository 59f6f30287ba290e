using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Alliances;

/// <summary>Which alliances there are, and who is in them. Whether somebody may change it, <see cref="Membership"/> knows.</summary>
internal sealed class AllianceBook : IPlayerState
{
    private static readonly TimeSpan s_isHere = TimeSpan.FromMinutes(1);

    private readonly Database _database;
    private readonly ServerClock _clock;

    public AllianceBook(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        // Names differ on each server. An id never comes again: old talks and reports still mean the alliance that had it.
        _database.Table("""
            alliance (
                id integer primary key autoincrement, instance int, name text collate nocase, tag text collate nocase, slogan text, announcement text, emblem int, public int, level int,
                unique (instance, name), unique (instance, tag))
            """);
        _database.Table("alliance_ended (id integer primary key, instance int, name text, tag text, emblem int)");
        _database.Table("alliance_member (player text primary key, alliance int, rank int, joined text, points int, seen text)");
        _database.Run($"create index if not exists alliance_member_alliance on alliance_member (alliance)");
        _database.Table("alliance_parted (alliance int, player text, points int, primary key (alliance, player)) without rowid");
    }

    public Alliance? Find(long id) =>
        _database.One($"select * from alliance where id = {id}", ReadAlliance);

    /// <summary>Finds one that has ended, too. Nobody can be in it, but rankings and reports still name it.</summary>
    public Alliance? Recall(long id) => Find(id) ?? _database.One($"select instance, name, tag, emblem from alliance_ended where id = {id}", row =>
        new Alliance(id, row.GetInt32(0), row.GetString(1), row.GetString(2), "", "", row.GetInt32(3), IsPublic: false, Level: 1));

    /// <summary>The player's alliance, or null.</summary>
    public Alliance? Of(string player) => MemberAt(player) is { } member ? Find(member.Alliance) : null;

    public List<Alliance> All(int instance) =>
        _database.All($"select * from alliance where instance = {instance} order by id", ReadAlliance);

    public Member? MemberAt(string player) =>
        _database.One($"select player, alliance, rank, joined, points, seen from alliance_member where player = {player}", ReadMember);

    /// <summary>In the order in which they joined.</summary>
    public List<Member> Members(long alliance) =>
        _database.All($"select player, alliance, rank, joined, points, seen from alliance_member where alliance = {alliance} order by joined, player", ReadMember);

    /// <summary>The points that each player has earned for it since it reached its level, those who have left included.</summary>
    public List<(string Player, long Points)> Points(long alliance) => _database.All(
        $"""
        select player, points from alliance_member where alliance = {alliance} and points > 0
        union all select player, points from alliance_parted where alliance = {alliance}
        """,
        row => (row.GetString(0), row.GetInt64(1)));

    public int Count(long alliance) => _database.One($"select count(*) from alliance_member where alliance = {alliance}", row => row.GetInt32(0));

    /// <param name="alliance">With an id of 0 it gets one.</param>
    public Alliance Add(Alliance alliance)
    {
        _database.Run($"""
            insert into alliance (id, instance, name, tag, slogan, announcement, emblem, public, level)
            values ({(alliance.Id == 0 ? null : alliance.Id)}, {alliance.Instance}, {alliance.Name}, {alliance.Tag}, {alliance.Slogan}, {alliance.Announcement}, {alliance.Emblem},
                {alliance.IsPublic}, {alliance.Level})
            """);
        return alliance with { Id = _database.One($"select last_insert_rowid()", row => row.GetInt64(0)) };
    }

    public void Store(Alliance alliance) => _database.Run($"""
        update alliance set name = {alliance.Name}, tag = {alliance.Tag}, slogan = {alliance.Slogan}, announcement = {alliance.Announcement}, emblem = {alliance.Emblem},
            public = {alliance.IsPublic}, level = {alliance.Level}
        where id = {alliance.Id}
        """);

    public void Remove(Alliance alliance)
    {
        _database.Run($"insert or replace into alliance_ended (id, instance, name, tag, emblem) values ({alliance.Id}, {alliance.Instance}, {alliance.Name}, {alliance.Tag}, {alliance.Emblem})");
        _database.Run($"delete from alliance where id = {alliance.Id}");
        _database.Run($"delete from alliance_parted where alliance = {alliance.Id}");
    }

    public void Enter(Player player, Alliance alliance, long rank)
    {
        var now = WireTime.Write(_clock.Now);
        var points = Points(alliance.Id).Find(parted => parted.Player == player.Id).Points;
        _database.Run($"delete from alliance_parted where alliance = {alliance.Id} and player = {player.Id}");
        _database.Run($"insert into alliance_member (player, alliance, rank, joined, points, seen) values ({player.Id}, {alliance.Id}, {rank}, {now}, {points}, {now})");
    }

    public void SetRank(string player, long rank) => _database.Run($"update alliance_member set rank = {rank} where player = {player}");

    public void SetPoints(string player, long points) => _database.Run($"update alliance_member set points = {points} where player = {player}");

    public void ForgetPoints(long alliance)
    {
        _database.Run($"update alliance_member set points = 0 where alliance = {alliance}");
        _database.Run($"delete from alliance_parted where alliance = {alliance}");
    }

    /// <summary>Notes when the player was last here, which other members read.</summary>
    public void See(string player) =>
        _database.Run($"update alliance_member set seen = {WireTime.Write(_clock.Now)} where player = {player} and seen < {WireTime.Write(_clock.Now - s_isHere)}");

    // Whoever asks for their things is here.
    public void AddTo(GameReply reply, Player player) => See(player.Id);

    /// <summary>Takes a member out. The points stay with the alliance, and count for the member again who comes back.</summary>
    public void Leave(string player)
    {
        _database.Run($"insert into alliance_parted (alliance, player, points) select alliance, player, points from alliance_member where player = {player} and points > 0");
        _database.Run($"delete from alliance_member where player = {player}");
    }

    private static Alliance ReadAlliance(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt32(1), row.GetString(2), row.GetString(3), row.GetString(4), row.GetString(5), row.GetInt32(6), row.GetBoolean(7), row.GetInt32(8));

    private static Member ReadMember(SqliteDataReader row) =>
        new(row.GetString(0), row.GetInt64(1), row.GetInt64(2), WireTime.Read(row.GetString(3)), row.GetInt64(4), WireTime.Read(row.GetString(5)));
}
