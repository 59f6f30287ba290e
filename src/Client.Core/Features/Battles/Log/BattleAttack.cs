using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A shot, or a weapon that charges for one.</summary>
public class BattleAttack : BattleEvent
{
    public BattleAttack() => EventType = BattleEventType.Attack;

    public string? UserId { get; set; }

    /// <summary>-1 when no fleet of the report has the ship.</summary>
    public long FleetId { get; set; }
    public long AttackingShip { get; set; }
    public long WeaponID { get; set; }

    /// <summary>0 when it isn't known.</summary>
    public long AttackingHullId { get; set; }

    /// <inheritdoc cref="AttackingHullId"/>
    public long TargetHullId { get; set; }
    public long TargetShip { get; set; }
    public float Accuracy { get; set; }
    public float Dodge { get; set; }
    public bool ShotHit { get; set; }
    public long HPDamage { get; set; }
    public long RemainingHP { get; set; }
    public long ShieldDamage { get; set; }
    public long RemainingShield { get; set; }
    public bool IsCritical { get; set; }
    public long MitigatedDamage { get; set; }
    public long QuarrantDamage { get; set; }
    public long MitigatedQuarrantDamage { get; set; }

    /// <summary>-1 for a shot.</summary>
    public float ChargePercentage { get; set; } = -1;
    public List<OfficerEvent> OfficerEvents { get; } = [];

    public bool IsCharging => ChargePercentage >= 0;

    public override string ToString() =>
        !ShotHit ? $"Fleet {FleetId}, Ship {AttackingShip} fired weapon {WeaponID} at ship {TargetShip} and missed"
        : IsCharging ? $"Fleet {FleetId}, Ship {AttackingShip} is charging weapon {WeaponID} to {ChargePercentage}%"
        : $"Fleet {FleetId}, Ship {AttackingShip} fired weapon {WeaponID} at ship {TargetShip} and did {HPDamage} HP damage and {ShieldDamage} shield damage. {OfficerEvents.Count} abilities fired";
}
