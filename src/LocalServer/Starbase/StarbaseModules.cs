using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

internal sealed class StarbaseModules : INewPlayer, IPlayerState
{
    private readonly Database _database;
    private readonly StarterKit _kit;

    public StarbaseModules(Database database, StarterKit kit)
    {
        (_database, _kit) = (database, kit);
        _database.Run($"create table if not exists starbase_module (player text, id int, level int, primary key (player, id)) without rowid");
        foreach (var (id, level) in kit.Modules)
        {
            // Whoever was here before this module came into the kit gets it too.
            _database.Run($"insert or ignore into starbase_module (player, id, level) select distinct player, {id}, {level} from starbase_module");
        }
    }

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

    public void SetLevel(Player player, long module, int level) =>
        _database.Run($"insert into starbase_module (player, id, level) values ({player.Id}, {module}, {level}) on conflict do update set level = {level}");

    public void AddTo(GameReply reply, Player player)
    {
        var modules = _database.All(
            $"select id, level from starbase_module where player = {player.Id}", row => (Id: row.GetInt64(0), Level: row.GetInt32(1)));
        reply.Json["starbase_modules"] = modules.ToJsonMap(module => module.Id, module => new JsonObject { ["level"] = module.Level });
    }
}
