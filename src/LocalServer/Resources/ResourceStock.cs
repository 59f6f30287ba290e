/*
 * Keeps how much each player has of each resource and how much the warehouse holds, in one table
 * row for each pair. The starter kit fills the rows, payments check all prices before taking any,
 * and gifts create a row where none exists. Capacity never blocks a gift; callers that have to
 * respect it ask RoomFor first.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Resources;

internal sealed class ResourceStock : INewPlayer, IPlayerState
{
    /// <summary>
    /// The capacity of a row that Give creates. A row that exists keeps its own.
    /// </summary>
    private const long NoLimit = 1_000_000_000;

    private readonly Database _database;
    private readonly StarterKit _kit;

    public ResourceStock(Database database, StarterKit kit)
    {
        (_database, _kit) = (database, kit);
        _database.Table("resource (player text, id int, amount int, capacity int, primary key (player, id)) without rowid");
        // Runs at each start. Players are found by the rows they already have, and a resource they
        // own keeps its amount and capacity.
        foreach (var (id, amount, capacity) in kit.Resources)
        {
            // Whoever was here before this resource came into the kit gets it too.
            _database.Run($"insert or ignore into resource (player, id, amount, capacity) select distinct player, {id}, {amount}, {capacity} from resource");
        }
    }

    /// <summary>
    /// Existing rows are left alone, so a second call neither refills nor resets anything.
    /// </summary>
    public void Welcome(Player player)
    {
        foreach (var (id, amount, capacity) in _kit.Resources)
        {
            _database.Run($"insert or ignore into resource (player, id, amount, capacity) values ({player.Id}, {id}, {amount}, {capacity})");
        }
    }

    public Dictionary<long, long> Of(Player player) =>
        _database.All($"select id, amount from resource where player = {player.Id}", row => (row.GetInt64(0), row.GetInt64(1))).ToDictionary();

    /// <summary>Takes all of it, or nothing when something is missing.</summary>
    public bool TryPay(Player player, IReadOnlyDictionary<long, long> cost)
    {
        // Compares every price before the first update below, which is what makes it all or
        // nothing. A resource without a row counts as 0.
        if (cost.Any(price => price.Value > _database.One($"select amount from resource where player = {player.Id} and id = {price.Key}", row => row.GetInt64(0))))
        {
            return false;
        }

        foreach (var (resource, amount) in cost)
        {
            _database.Run($"update resource set amount = amount - {amount} where player = {player.Id} and id = {resource}");
        }

        return true;
    }

    /// <summary>Refused when something is missing.</summary>
    public void Pay(Player player, IReadOnlyDictionary<long, long> cost)
    {
        if (!TryPay(player, cost))
        {
            throw HomeRefused.CantPay();
        }
    }

    /// <summary>
    /// Gifts can go past the capacity: with 120 in a store for 100 the room is 0, not -20.
    /// </summary>
    public long RoomFor(Player player, long resource) =>
        _database.One($"select max(0, capacity - amount) from resource where player = {player.Id} and id = {resource}", row => row.GetInt64(0));

    /// <summary>Makes the store larger, never smaller.</summary>
    public void Enlarge(Player player, long resource, long capacity) =>
        _database.Run($"update resource set capacity = max(capacity, {capacity}) where player = {player.Id} and id = {resource}");

    /// <summary>All of it, whether it fits into the warehouse or not: a full one stops only what modules make.</summary>
    public void Give(Player player, long resource, long amount) => _database.Run($"""
        insert into resource (player, id, amount, capacity) values ({player.Id}, {resource}, {amount}, {NoLimit})
        on conflict do update set amount = amount + {amount}
        """);

    /// <summary>
    /// Raises the capacity along with the amount where needed. Both sums use the old amount: 80 of
    /// 100 and a gift of 50 make 130 of 130, while 20 of 100 becomes 70 of 100. A new row starts
    /// exactly full.
    /// </summary>
    public void GiveBeyondCapacity(Player player, long resource, long amount) => _database.Run($"""
        insert into resource (player, id, amount, capacity) values ({player.Id}, {resource}, {amount}, {amount})
        on conflict do update set amount = amount + {amount}, capacity = max(capacity, amount + {amount})
        """);

    /// <summary>
    /// Sends the player's whole stock, keyed by resource, not just what has changed.
    /// </summary>
    public void AddTo(GameReply reply, Player player)
    {
        var resources = _database.All(
            $"select id, amount, capacity from resource where player = {player.Id}", row => (Id: row.GetInt64(0), Amount: row.GetInt64(1), Capacity: row.GetInt64(2)));
        reply.Json["resources"] = resources.ToJsonMap(
            resource => resource.Id, resource => new JsonObject { ["current_amount"] = resource.Amount, ["upper_capacity"] = resource.Capacity });
    }
}
