/*
 * Holds when the attack's weapon is of the one stored sub type.
 */
namespace Vantro.Client.VFX;

public class WeaponSubTypeCondition : AttackCondition
{
    [Stored] WeaponSubType _subType;

    protected override bool Holds(AttackData attack) => attack.WeaponType == _subType;
}
