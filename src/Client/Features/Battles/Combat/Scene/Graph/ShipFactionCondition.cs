/*
 * Compares the hull faction of one ship with the picked one. CheckAttackingShip goes before
 * CheckTargetedShip; without either, or without that ship, it fails.
 */
namespace Vantro.Client.VFX;

public class ShipFactionCondition : AttackCondition
{
    [Stored] Faction pickedFaction;
    [Stored] bool CheckAttackingShip;
    [Stored] bool CheckTargetedShip = true;

    protected override bool Holds(AttackData attack) =>
        (CheckAttackingShip ? attack.AttackingShip : CheckTargetedShip ? attack.TargetedShip : null) is { } ship && ship.HullFaction == pickedFaction;
}
