using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>A fight that can be replayed: who took part, and its course as battle reports tell it.</summary>
public partial class StoredFight : SettingsAsset
{
    [Stored] StoredShip[] _ships = [];
    [Stored] string _log = "";
    [Stored] int[] _kineticWeapons = [];

    public BattleLog ReadLog() => new BattleResult
    {
        BattleLog = _log.Split(' '), InitiatorFleetData = Side(isEnemy: true), TargetFleetData = Side(isEnemy: false)
    }.GetBattleLog();

    public ShipInstantiationData Fleet(bool isEnemy)
    {
        var ships = Array.FindAll(_ships, ship => ship.IsEnemy == isEnemy);
        return new ShipInstantiationData
        {
            HullIDs = [.. ships.Select(static ship => (long)ship.Art)], ShipIDs = [.. ships.Select(static ship => ship.Id)], ShipHps = [.. ships.Select(static ship => ship.Hull)],
            ShipMaxHps = [.. ships.Select(static ship => ship.Hull)], ShipShields = [.. ships.Select(static ship => ship.Shield)]
        };
    }

    /// <summary>All shots of the fight in their order, with their rounds.</summary>
    public IEnumerable<(int Round, BattleAttack Attack)> Shots() => ReadLog().BattleRounds.SelectMany(static (round, index) =>
        round.SubRounds.SelectMany(static turn => turn.RoundEvents).OfType<BattleAttack>().Where(static attack => !attack.IsCharging).Select(attack => (index + 1, attack)));

    /// <summary>How often each weapon fires.</summary>
    public List<CombatRequiredAssetLoader.WeaponUsage> WeaponUsages() => Shots().GroupBy(shot => (shot.Attack.WeaponID, Faction: FactionOf(shot.Attack.AttackingShip))).Select(weapon =>
        new CombatRequiredAssetLoader.WeaponUsage
        {
            Spec = new ComponentSpec
            {
                Id = weapon.Key.WeaponID, Grade = 1, Subtype = TypeOf(weapon.Key.WeaponID) == WeaponSubType.Kinetic ? ComponentSubType.WeaponKinetic : ComponentSubType.WeaponEnergy,
                Faction = weapon.Key.Faction
            },
            UsageCount = weapon.Count()
        }).ToList();

    public WeaponSubType TypeOf(long weapon) => Array.IndexOf(_kineticWeapons, (int)weapon) >= 0 ? WeaponSubType.Kinetic : WeaponSubType.Energy;

    /// <summary>Whose weapons a ship bears: hostiles have their own.</summary>
    public string FactionOf(long ship) => (Array.Exists(_ships, stored => stored.Id == ship && stored.IsEnemy) ? ModelIDMapping.ModelFaction.MAR : ModelIDMapping.ModelFaction.NONE).ToString();

    FleetData Side(bool isEnemy)
    {
        var ships = _ships.Where(ship => ship.IsEnemy == isEnemy).Select(static ship => ship.Id).ToArray();
        return new FleetData { ShipIds = ships, HullIds = new long[ships.Length] };
    }
}
