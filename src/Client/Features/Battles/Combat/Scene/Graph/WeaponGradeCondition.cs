/*
 * Holds when the attack's weapon is of exactly the stored grade, not a higher one.
 */
namespace Vantro.Client.VFX;

public class WeaponGradeCondition : AttackCondition
{
    [Stored] int _weaponGrade;

    protected override bool Holds(AttackData attack) => attack.WeaponGrade == _weaponGrade;
}
