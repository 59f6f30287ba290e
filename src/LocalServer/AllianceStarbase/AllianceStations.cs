using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>The station that the members of an alliance build together, and pay from its bank.</summary>
internal sealed class AllianceStations
{
    /// <summary>Its first level founds the station.</summary>
    public const long Keel = 1000;

    private const int Idle = 0;
    private const int Undeployed = 3;

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarMap _map;
    private readonly AllianceBook _alliances;
    private readonly Membership _members;
    private readonly Bank _bank;
    private readonly StarbaseModules _modules;
    private readonly GamePush _push;

    public AllianceStations(Database database, ServerClock clock, StarMap map, AllianceBook alliances, Membership members, Bank bank, StarbaseModules modules, GamePush push)
    {
        (_database, _clock, _map, _alliances, _members, _bank, _modules, _push) = (database, clock, map, alliances, members, bank, modules, push);

        // "place" is the body that it stands at, or 0.
        _database.Table("alliance_station (alliance int primary key, place int, moved text)");
        _database.Table("alliance_module (alliance int, id int, level int, primary key (alliance, id)) without rowid");
        _database.Run($"delete from alliance_station where alliance not in (select id from alliance)");
        _database.Run($"delete from alliance_module where alliance not in (select id from alliance)");
    }

    /// <summary>A request about an alliance's station has the path of one about the player's own. This tells them apart.</summary>
    public static bool IsMeant(Call call, string member = "starbase_entity_ref") => call.Read(_ => (string?)call.JsonBody[member]?["entity_type"]) == "Alliance";

    /// <summary>0 for what isn't built.</summary>
    public int LevelOf(Alliance alliance, long module) => _database.One($"select level from alliance_module where alliance = {alliance.Id} and id = {module}", row => row.GetInt32(0));

    public List<(long Id, int Level)> Modules(Alliance alliance) =>
        _database.All($"select id, level from alliance_module where alliance = {alliance.Id} order by id", row => (row.GetInt64(0), row.GetInt32(1)));

    public void Found(Player player)
    {
        var alliance = _members.Own(player, Right.BuildOrUpgradeAllianceModule).Alliance;
        if (LevelOf(alliance, Keel) > 0)
        {
            throw HomeRefused.AtItsBest();
        }

        _bank.Pay(alliance, _modules.Specs[Keel].Levels[0].Resources.ToDictionary(cost => cost.ResourceId, cost => cost.Value));
        _database.Run($"insert into alliance_station (alliance, place, moved) values ({alliance.Id}, 0, {WireTime.Write(_clock.Now.AddYears(-1))})");
        SetLevel(alliance, Keel, 1);
    }

    public void AddTo(GameReply reply, Alliance alliance)
    {
        reply.Json["starbase"] = Describe(alliance);
        reply.Json["starbase_modules"] = Modules(alliance).ToJsonMap(module => module.Id, module => new JsonObject { ["level"] = module.Level });
        reply.Json["resource_harvesters"] = new JsonObject();
    }

    /// <summary>All members who are there see it grow.</summary>
    private void SetLevel(Alliance alliance, long module, int level)
    {
        _database.Run($"insert or replace into alliance_module (alliance, id, level) values ({alliance.Id}, {module}, {level})");
        Tell(alliance, "starbase:update", Describe(alliance));
        Tell(alliance, "starbase_modules:change", new[] { module }.ToJsonMap(id => id, _ => new JsonObject { ["level"] = level }));
    }

    // Without an owner: the record is told from a player's by that.
    private JsonObject Describe(Alliance alliance)
    {
        var (place, moved) = _database.One($"select place, moved from alliance_station where alliance = {alliance.Id}", row => (row.GetInt64(0), row.GetString(1)));
        var body = _map.FindBody(place);
        return new JsonObject
        {
            ["location"] = new JsonObject { ["galaxy"] = 0, ["system"] = body.System?.Id ?? -1, ["planet"] = body.Body?.Id ?? -1 },
            ["coordinates"] = new Spot(body.Body?.X ?? 0, body.Body?.Y ?? 0).ToJson(),
            ["last_relocation"] = moved ?? WireTime.Write(_clock.Now),
            ["state"] = place == 0 ? Undeployed : Idle,
        };
    }

    private void Tell(Alliance alliance, string key, JsonNode news) =>
        _alliances.Members(alliance.Id).FindAll(member => _push.Hears(member.Player)).ForEach(member => _push.Send(member.Player, key, news));
}
