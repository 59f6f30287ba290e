using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Battles;

/// <summary>The fights under way, and who has just had one.</summary>
internal sealed class BattleBook
{
    private readonly Database _database;
    private readonly TimeSpan _rest;

    public BattleBook(Database database, StaticTables tables)
    {
        _database = database;
        _rest = TimeSpan.FromSeconds(tables.Get<StaticSyncBattleConfResponse>().BattleConfig.CleanupWaitTime);
        _database.Table("battle (id integer primary key autoincrement, initiator int, target int, battle text, besieged text default '')");
        _database.Table("battle_rest (fleet integer primary key, until text)");
    }

    /// <param name="describe">Makes the battle, told its id.</param>
    public Battle Add(long initiator, long target, Func<long, Battle> describe)
    {
        _database.Run($"insert into battle (initiator, target) values ({initiator}, {target})");
        var battle = describe(_database.One($"select last_insert_rowid()", row => row.GetInt64(0)));
        _database.Run($"update battle set besieged = {battle.Besieged} where id = {battle.Id}");
        Store(battle);
        return battle;
    }

    public void Store(Battle battle) => _database.Run($"update battle set battle = {JsonSerializer.Serialize(battle)} where id = {battle.Id}");

    public Battle? Find(long id) => _database.One($"select battle from battle where id = {id}", row => JsonSerializer.Deserialize<Battle>(row.GetString(0)));

    /// <summary>Ends a fight. Both sides have a moment before the next one.</summary>
    public void Remove(Battle battle, DateTime time)
    {
        _database.Run($"delete from battle where id = {battle.Id}");
        _database.Run($"delete from battle_rest where until < {WireTime.Write(time)}");
        foreach (var fleet in battle.Companions.Append(battle.Initiator).Append(battle.Target))
        {
            _database.Run($"insert or replace into battle_rest (fleet, until) values ({fleet}, {WireTime.Write(time + _rest)})");
        }
    }

    /// <summary>Whether somebody attacks the station of the player or alliance, from the attacker's arrival until the end.</summary>
    public bool IsBesieged(string owner) => _database.One($"select id from battle where besieged = {owner}", row => row.GetInt64(0)) != 0;

    public List<Battle> Sieges() => _database.All($"select battle from battle where besieged <> ''", row => JsonSerializer.Deserialize<Battle>(row.GetString(0))!);

    public bool Besieges(long fleet) => Sieges().Exists(battle => battle.Initiator == fleet || battle.Companions.Contains(fleet));

    public bool IsResting(long fleet, DateTime time) => RestedAt(fleet) > time;

    /// <summary>When the moment after its last fight is over.</summary>
    public DateTime RestedAt(long fleet) => _database.One($"select until from battle_rest where fleet = {fleet}", row => WireTime.Read(row.GetString(0)));
}
