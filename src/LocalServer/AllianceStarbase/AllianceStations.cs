using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>The stations that alliances share: of what modules each consists, and at which mooring it lies. Who may change it, <see cref="AllianceWorks"/> and <see cref="AllianceMoves"/> know.</summary>
internal sealed class AllianceStations : IBuffGiver, IPartingFollower
{
    /// <summary>The module whose first level founds the station.</summary>
    public const long Keel = 1000;

    /// <summary>The place of a station that lies nowhere.</summary>
    public const long Recalled = 0;

    private const int Idle = 0;
    private const int Undeployed = 3;

    private readonly Database _database;
    private readonly StarMap _map;
    private readonly AllianceBook _alliances;
    private readonly GamePush _push;
    private readonly StarbasePlaces _places;
    private readonly Dictionary<long, StarbaseSpec> _specs;

    public AllianceStations(Database database, StarMap map, AllianceBook alliances, StarbaseModules modules, GamePush push, StarbasePlaces places)
    {
        (_database, _map, _alliances, _push, _places, _specs) = (database, map, alliances, push, places, modules.Specs);
        _database.Table("alliance_station (alliance int primary key, place int, moved text)");
        _database.Table("alliance_module (alliance int, id int, level int, primary key (alliance, id)) without rowid");
    }

    /// <summary>A request about an alliance's station has the path of one about the player's own. This tells them apart.</summary>
    public static bool IsMeant(Call call, string member = "starbase_entity_ref") => call.Read(_ => (string?)call.JsonBody[member]?["entity_type"]) == "Alliance";

    /// <summary>The level of a module; 0 when it isn't built.</summary>
    public int LevelOf(long alliance, long module) => _database.One($"select level from alliance_module where alliance = {alliance} and id = {module}", row => row.GetInt32(0));

    public List<(long Id, int Level)> Modules(long alliance) =>
        _database.All($"select id, level from alliance_module where alliance = {alliance} order by id", row => (row.GetInt64(0), row.GetInt32(1)));

    public long PlaceOf(long alliance) => _database.One($"select place from alliance_station where alliance = {alliance}", row => row.GetInt64(0));

    public DateTime LastMove(long alliance) =>
        _database.One($"select moved from alliance_station where alliance = {alliance}", row => row.GetString(0)) is { } moved ? WireTime.Read(moved) : DateTime.MinValue;

    /// <summary>Null for a station that lies nowhere.</summary>
    public StarSystem? SystemOf(long alliance) => _map.FindBody(PlaceOf(alliance)).System;

    /// <summary>Finds the place on the plane of its system.</summary>
    public Spot PositionOf(long alliance)
    {
        var body = _map.FindBody(PlaceOf(alliance)).Body;
        var (x, y) = body == null ? default : _places.At(body).FirstOrDefault();
        return new Spot((body?.X ?? 0) + x, (body?.Y ?? 0) + y);
    }

    /// <summary>Where the station of the player's alliance lies. Null without one.</summary>
    public StarSystem? SystemFor(Player player) => _map.FindBody(_database.One(
        $"select place from alliance_member join alliance_station on alliance_station.alliance = alliance_member.alliance where player = {player.Id}", row => row.GetInt64(0))).System;

    /// <summary>Which alliance's station lies there; 0 for none.</summary>
    public long At(int instance, long place) => _database.One(
        $"select alliance_station.alliance from alliance_station join alliance on alliance.id = alliance_station.alliance where place = {place} and instance = {instance}", row => row.GetInt64(0));

    public void SetLevel(Alliance alliance, long module, int level)
    {
        _database.Run($"insert or replace into alliance_module (alliance, id, level) values ({alliance.Id}, {module}, {level})");
        Tell(alliance, "starbase_modules:change", new[] { module }.ToJsonMap(id => id, _ => new JsonObject { ["level"] = level }));

        // Each member has something of it.
        Listeners(alliance).ForEach(_push.AskToSync);
    }

    /// <summary>Puts the station at a place. Whoever looks at its old or its new system sees it go or come.</summary>
    public void Place(Alliance alliance, long place, DateTime moved)
    {
        var left = PlaceOf(alliance.Id);
        _database.Run($"insert or replace into alliance_station (alliance, place, moved) values ({alliance.Id}, {place}, {WireTime.Write(moved)})");
        TellSystem(alliance, left, null);
        TellSystem(alliance, place, alliance.Id);
        Tell(alliance, "starbase:update", Describe(alliance));

        // Members can look into the system where their station stands now.
        Listeners(alliance).ForEach(_push.AskToSync);
    }

    /// <summary>The station's record. It has no owner, by which clients tell it from a player's.</summary>
    public JsonObject Describe(Alliance alliance)
    {
        var body = _map.FindBody(PlaceOf(alliance.Id));
        return new JsonObject
        {
            ["location"] = new JsonObject { ["galaxy"] = 0, ["system"] = body.System?.Id ?? -1, ["planet"] = body.Body?.Id ?? -1 },
            ["coordinates"] = PositionOf(alliance.Id).ToJson(),
            ["last_relocation"] = WireTime.Write(LastMove(alliance.Id)),
            ["state"] = body.Body == null ? Undeployed : Idle,
        };
    }

    /// <summary>Whose station lies at each mooring of the system.</summary>
    public JsonObject In(int instance, StarSystem system) => system.Bodies.Where(static body => body.Kind == Body.AllianceContainer)
        .ToJsonMap(static body => body.Id, body => new JsonArray(At(instance, body.Id) is > 0 and var alliance ? Text(alliance) : Starbases.EmptyPlace));

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => _database
        .All(
            $"select id, level from alliance_member join alliance_module on alliance_module.alliance = alliance_member.alliance where player = {player.Id}",
            row => (Id: row.GetInt64(0), Level: row.GetInt32(1)))
        .Where(module => _specs.ContainsKey(module.Id))
        .SelectMany(module => _specs[module.Id].BuffIds.Select(buff => new GlobalActiveBuff { BuffId = buff, Level = module.Level }));

    /// <summary>The station goes with the last member.</summary>
    public void HasLeft(Player player, Alliance alliance)
    {
        if (_alliances.Count(alliance.Id) == 0)
        {
            var left = PlaceOf(alliance.Id);
            _database.Run($"delete from alliance_station where alliance = {alliance.Id}");
            _database.Run($"delete from alliance_module where alliance = {alliance.Id}");
            TellSystem(alliance, left, null);
        }
    }

    public void Tell(Alliance alliance, string key, JsonNode news) => Listeners(alliance).ForEach(member => _push.SendToMember(member, key, news));

    private List<string> Listeners(Alliance alliance) => [.. _alliances.Members(alliance.Id).Select(static member => member.Player).Where(_push.Hears)];

    private void TellSystem(Alliance alliance, long place, long? resident)
    {
        if (_map.FindBody(place) is { System: { } system, Body: not null })
        {
            _push.PublishSystem(alliance.Instance, system.Id, "alliance_container:update", () => new JsonObject
            {
                ["slot_value"] = resident is { } id ? Text(id) : Starbases.EmptyPlace, ["slot_index"] = 0, ["planet_id"] = place,
            });
        }
    }

    private static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
