/*
 * Keeps each player's resources as rows of amount and capacity in the database. Welcome fills them
 * from the starter kit, and AddTo reads them back for a sync, so nothing about a player is held in
 * memory between calls.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Game;

internal sealed class Resources : INewPlayer, IPlayerState
{
    private readonly Database _database;
    private readonly StarterKit _kit;

    public Resources(Database database, StarterKit kit)
    {
        (_database, _kit) = (database, kit);
        _database.Run($"create table if not exists resource (player text, id int, amount int, capacity int, primary key (player, id)) without rowid");
    }

    public void Welcome(Player player)
    {
        foreach (var (id, amount, capacity) in _kit.Resources)
        {
            // The key is player and id, so a row that exists stays as it is: a second welcome
            // resets no amounts, and of an id listed twice the first counts.
            _database.Run($"insert or ignore into resource (player, id, amount, capacity) values ({player.Id}, {id}, {amount}, {capacity})");
        }
    }

    public void AddTo(GameReply reply, Player player)
    {
        var resources = new JsonObject();
        foreach (var (id, amount, capacity) in _database.All(
            $"select id, amount, capacity from resource where player = {player.Id}", row => (row.GetInt64(0), row.GetInt64(1), row.GetInt64(2))))
        {
            resources[id.ToString(CultureInfo.InvariantCulture)] = new JsonObject { ["current_amount"] = amount, ["upper_capacity"] = capacity };
        }

        reply.Json["resources"] = resources;
    }
}
