using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>The parts of ships' plans that players have found. Each ship that is built uses up a whole plan, but for those that everybody knows.</summary>
internal sealed class Plans
{
    private readonly Database _database;
    private readonly StarterKit _kit;
    private readonly List<BlueprintSpec> _all;

    public Plans(Database database, StarterKit kit, StaticTables tables)
    {
        (_database, _kit) = (database, kit);
        _all = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values.Where(plan => plan.OutputType == BlueprintOutputType.BlueprintOutputHull).ToList();
        _database.Table("plan (player text, id int, parts int, primary key (player, id)) without rowid");
    }

    public void Give(Player player, long plan, long parts)
    {
        if (!_all.Exists(known => known.Id == plan))
        {
            throw new FormatException($"There is no ship's plan {plan}.");
        }

        _database.Run($"insert into plan (player, id, parts) values ({player.Id}, {plan}, {parts}) on conflict do update set parts = parts + {parts}");
    }

    /// <summary>How many parts the player has of every plan, with 0 for the others.</summary>
    public List<(long Id, long Parts)> Of(Player player)
    {
        var found = _database.All($"select id, parts from plan where player = {player.Id}", row => (row.GetInt64(0), row.GetInt64(1))).ToDictionary();
        return _all.ConvertAll(plan => (plan.Id, _kit.Plans.Contains(plan.Id) ? plan.PartsNeeded : found.GetValueOrDefault(plan.Id)));
    }

    /// <returns>False when parts are missing.</returns>
    public bool TryUse(Player player, BlueprintSpec plan)
    {
        if (_kit.Plans.Contains(plan.Id))
        {
            return true;
        }

        var isComplete = Of(player).Exists(known => known.Id == plan.Id && known.Parts >= plan.PartsNeeded);
        if (isComplete)
        {
            _database.Run($"update plan set parts = parts - {plan.PartsNeeded} where player = {player.Id} and id = {plan.Id}");
        }

        return isComplete;
    }
}
