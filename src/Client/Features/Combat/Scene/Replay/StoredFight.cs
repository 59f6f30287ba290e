using System;
using System.Linq;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>A fight that can be replayed: who took part, and its course as battle reports tell it.</summary>
public class StoredFight : SettingsAsset
{
    [Stored] StoredShip[] _ships = [];
    [Stored] string _log = "";
    [Stored] int[] _kineticWeapons = [];

    public StoredShip[] Ships => _ships;

    public BattleLog ReadLog() => new BattleResult
    {
        BattleLog = _log.Split(' '), InitiatorFleetData = Side(isEnemy: true), TargetFleetData = Side(isEnemy: false)
    }.GetBattleLog();

    public WeaponSubType TypeOf(long weapon) => Array.IndexOf(_kineticWeapons, (int)weapon) >= 0 ? WeaponSubType.Kinetic : WeaponSubType.Energy;

    FleetData Side(bool isEnemy)
    {
        var ships = _ships.Where(ship => ship.IsEnemy == isEnemy).Select(static ship => ship.Id).ToArray();
        return new FleetData { ShipIds = ships, HullIds = new long[ships.Length] };
    }
}
