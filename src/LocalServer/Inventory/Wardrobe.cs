using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>The looks that players have won, for themselves and for their ships.</summary>
internal sealed class Wardrobe
{
    private readonly Database _database;

    public Wardrobe(Database database)
    {
        _database = database;
        _database.Table("owned_cosmetic (player text, id int, primary key (player, id)) without rowid");
    }

    public void Give(Player player, long cosmetic) => _database.Run($"insert or ignore into owned_cosmetic (player, id) values ({player.Id}, {cosmetic})");

    public List<string> OwnersOf(long cosmetic) => _database.All($"select player from owned_cosmetic where id = {cosmetic}", row => row.GetString(0));

    public List<long> Of(Player player) => _database.All($"select id from owned_cosmetic where player = {player.Id} order by id", row => row.GetInt64(0));
}
