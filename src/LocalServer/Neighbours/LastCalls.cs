using System;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Neighbours;

/// <summary>When each alliance was last called together. A player's own server stops with the game, and nobody should wait anew each time.</summary>
internal sealed class LastCalls
{
    private readonly Database _database;

    public LastCalls(Database database)
    {
        _database = database;
        _database.Table("alliance_call (alliance integer primary key, called text)");
    }

    public DateTime? Of(long alliance) => _database.One($"select called from alliance_call where alliance = {alliance}", row => (DateTime?)WireTime.Read(row.GetString(0)));

    public void Note(long alliance, DateTime time) => _database.Run($"insert or replace into alliance_call (alliance, called) values ({alliance}, {WireTime.Write(time)})");
}
