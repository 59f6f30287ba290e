using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

internal sealed class StarbaseModules : INewPlayer, IPlayerState, IBuffGiver
{
    /// <summary>Modules from this id on stand in the stations that alliances share.</summary>
    private const long FirstOfAlliances = 1000;

    private readonly Database _database;
    private readonly StarterKit _kit;
    private readonly ActiveBuffs _buffs;

    public StarbaseModules(Database database, StarterKit kit, ActiveBuffs buffs, StaticTables tables)
    {
        (_database, _kit, _buffs) = (database, kit, buffs);
        Specs = tables.Get<StaticSyncStarbaseSpecsResponse>().StarbaseSpecs.ToDictionary();
        _database.Table("starbase_module (player text, id int, level int, primary key (player, id)) without rowid");
        foreach (var (id, level) in kit.Modules)
        {
            // Whoever was here before this module came into the kit gets it too.
            _database.Run($"insert or ignore into starbase_module (player, id, level) select distinct player, {id}, {level} from starbase_module");
        }
    }

    /// <summary>The modules, by their ids.</summary>
    public Dictionary<long, StarbaseSpec> Specs { get; }

    public void Welcome(Player player)
    {
        foreach (var (id, level) in _kit.Modules)
        {
            _database.Run($"insert or ignore into starbase_module (player, id, level) values ({player.Id}, {id}, {level})");
        }
    }

    /// <summary>0 for a module that the player doesn't have.</summary>
    public int LevelOf(Player player, long module) =>
        _database.One($"select level from starbase_module where player = {player.Id} and id = {module}", row => row.GetInt32(0));

    public void SetLevel(Player player, long module, int level) => _buffs.Change(player, () =>
        _database.Run($"insert into starbase_module (player, id, level) values ({player.Id}, {module}, {level}) on conflict do update set level = {level}"));

    /// <summary>Each to its level, unless it has more. Only for those whom the server plays: nobody asks what their modules made until then.</summary>
    public void RaiseTo(Player player, IEnumerable<(long Id, int Level)> levels)
    {
        foreach (var (id, level) in levels)
        {
            _database.Run($"insert into starbase_module (player, id, level) values ({player.Id}, {id}, {level}) on conflict do update set level = max(level, {level})");
        }
    }

    public List<(long Id, int Level)> Of(Player player) =>
        _database.All($"select id, level from starbase_module where player = {player.Id}", row => (row.GetInt64(0), row.GetInt32(1)));

    /// <summary>Nothing is left to build or to raise.</summary>
    public bool AreComplete(Player player)
    {
        var levels = Of(player).ToDictionary(static module => module.Id, static module => module.Level);
        return Specs.Values.Where(static spec => spec.Id < FirstOfAlliances).All(spec => levels.GetValueOrDefault(spec.Id) >= spec.Levels.Count);
    }

    /// <summary>What they add to the player's power.</summary>
    public long MightOf(Player player) => Of(player).Sum(MightOf);

    /// <summary>The strength that modules give to everybody, a module at a time.</summary>
    public List<(string Player, long Might)> Might() =>
        _database.All($"select player, id, level from starbase_module", row => (row.GetString(0), MightOf((row.GetInt64(1), row.GetInt32(2)))));

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => Of(player)
        .Where(module => Specs.ContainsKey(module.Id))
        .SelectMany(module => Specs[module.Id].BuffIds.Select(buff => new GlobalActiveBuff { BuffId = buff, Level = module.Level }));

    public bool IsVital => true;

    public void AddTo(GameReply reply, Player player) =>
        reply.Json["starbase_modules"] = Of(player).ToJsonMap(module => module.Id, module => new JsonObject { ["level"] = module.Level });

    private long MightOf((long Id, int Level) module) => module.Level > 0 && Specs.TryGetValue(module.Id, out var spec) ? spec.Levels[module.Level - 1].MilitaryMight : 0;
}
