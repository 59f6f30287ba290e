using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Galaxy;

/// <summary>The stars a player has been to. The client lets nobody look into another one.</summary>
internal sealed class VisitedSystems : IPlayerState
{
    private readonly Database _database;
    private readonly StarMap _map;
    private readonly Starbases _starbases;

    public VisitedSystems(Database database, StarMap map, Starbases starbases)
    {
        (_database, _map, _starbases) = (database, map, starbases);
        _database.Run($"create table if not exists visited_system (player text, system int, primary key (player, system)) without rowid");
    }

    /// <summary>Returns whether it was the first time.</summary>
    public bool Visit(Player player, long system) =>
        system != _starbases.HomeSystem(player) && _database.Run($"insert or ignore into visited_system (player, system) values ({player.Id}, {system})") > 0;

    public void AddTo(GameReply reply, Player player)
    {
        var visited = _database.All($"select system from visited_system where player = {player.Id}", row => row.GetInt64(0))
            .Append(_starbases.HomeSystem(player))
            .ToHashSet();
        reply.Json["visited_systems"] = new JsonArray([.. _map.Systems.Select(system => JsonValue.Create(visited.Contains(system.Id)))]);
    }
}
