using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Alliances;

/// <summary>What alliances call each other. Each side has its own opinion.</summary>
internal sealed class Diplomacy
{
    private readonly Database _database;
    private readonly AllianceBook _book;

    public Diplomacy(Database database, AllianceBook book)
    {
        (_database, _book) = (database, book);
        _database.Table("alliance_relation (alliance int, other int, status int, primary key (alliance, other)) without rowid");
    }

    /// <summary>Nobody fires at their own alliance, nor at one that it calls a friend or an ally.</summary>
    public bool Forbids(Player attacker, Player target) => _book.MemberAt(attacker.Id)?.Alliance is { } own && _book.MemberAt(target.Id)?.Alliance is { } other
        && (own == other || Between(own, other) is AllianceDiplomacyStatus.Friendly or AllianceDiplomacyStatus.Ally);

    public AllianceDiplomacyStatus Between(long alliance, long other) => (AllianceDiplomacyStatus)_database.One(
        $"select status from alliance_relation where alliance = {alliance} and other = {other}", row => row.GetInt32(0));

    public int Count(long alliance) => _database.One($"select count(*) from alliance_relation where alliance = {alliance}", row => row.GetInt32(0));

    public void Set(long alliance, long other, AllianceDiplomacyStatus status)
    {
        if (status == AllianceDiplomacyStatus.Neutral)
        {
            _database.Run($"delete from alliance_relation where alliance = {alliance} and other = {other}");
        }
        else
        {
            _database.Run($"insert or replace into alliance_relation (alliance, other, status) values ({alliance}, {other}, {(int)status})");
        }
    }

    /// <summary>The alliance is no more, neither for itself nor for others.</summary>
    public void Forget(long alliance) => _database.Run($"delete from alliance_relation where {alliance} in (alliance, other)");

    public void AddTo(GameReply reply, long alliance) => reply.Json["alliance_diplomacy_relationships"] = _database
        .All($"select other, status from alliance_relation where alliance = {alliance}", row => (Other: row.GetInt64(0), Status: row.GetInt32(1)))
        .ToJsonMap(relation => relation.Other, relation => relation.Status);
}
