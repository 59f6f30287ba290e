using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

/// <summary>What defends a station: its guns, which count as a heavy ship that nobody can command, and the ships in its docks.</summary>
internal sealed class StationDefences
{
    private const long FirstId = 1L << 40;
    private const long Hull = 7;
    private const string Crew = "station";

    private readonly Database _database;
    private readonly Starbases _starbases;
    private readonly Ships _ships;
    private readonly DeployedFleets _fleets;
    private readonly ProfileBook _profiles;
    private readonly ResourceStock _resources;
    private readonly ActiveBuffs _buffs;
    private readonly BattleConfig _config;

    public StationDefences(Database database, Starbases starbases, Ships ships, DeployedFleets fleets, ProfileBook profiles, ResourceStock resources, ActiveBuffs buffs, StaticTables tables)
    {
        (_database, _starbases, _ships, _fleets, _profiles, _resources, _buffs) = (database, starbases, ships, fleets, profiles, resources, buffs);
        _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;
        _database.Table("station_guns (id integer primary key, player text unique)");
    }

    /// <summary>The guns first. None of these is in space.</summary>
    public List<FleetInSpace> Of(Player owner) =>
    [
        Describe(owner, GunsOf(owner), DeployedFleetType.Sentinel),
        .. _ships.FleetsOf(owner)
            .Where(fleet => _fleets.Find(fleet) == null && _ships.In(fleet).Exists(ship => !_ships.IsDestroyed(ship)))
            .Select(fleet => Describe(owner, fleet, DeployedFleetType.Player)),
    ];

    /// <summary>The id of the fleet that they are. They grow with their owner.</summary>
    public long GunsOf(Player owner)
    {
        _database.Run($"insert or ignore into station_guns (player) values ({owner.Id})");
        var id = FirstId + _database.One($"select id from station_guns where player = {owner.Id}", row => row.GetInt64(0));
        var (level, grid) = (_profiles.Of(owner).Level, (long)_buffs.Value(owner, ClientModifierType.ModForcefieldHp));
        if (_ships.In(id).Count == 0)
        {
            _ships.Add(Crew, id, Hull, 1, level);
        }

        if (_ships.In(id)[0] is var guns && (guns.Level, guns.Grid) != (level, grid))
        {
            _ships.Store(guns with { Level = level, Grid = grid });
        }

        return id;
    }

    /// <summary>What raiders find, if they have room for it. The vault stays shut.</summary>
    public Dictionary<long, long> LootOf(Player owner)
    {
        var held = _resources.Of(owner);
        return _config.StarbaseStealableResources.Distinct()
            .Select(resource => (Resource: resource,
                Amount: (long)((held.GetValueOrDefault(resource) - _buffs.Value(owner, ClientModifierType.ModVaultResourceStorage, resource)) * _config.StarbaseStealableModifier)))
            .Where(loot => loot.Amount > 0).ToDictionary(loot => loot.Resource, loot => loot.Amount);
    }

    private FleetInSpace Describe(Player owner, long fleet, DeployedFleetType type) => new()
    {
        Id = fleet, Owner = owner.Id, Instance = owner.Instance, Type = type, System = _starbases.HomeSystem(owner), Position = _starbases.PositionOf(owner),
        State = DeployedFleetState.Docked,
    };
}
