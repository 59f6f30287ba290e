/*
 * Holds when the attack's weapon id is in the stored list; an empty list never matches.
 */
using System;

namespace Vantro.Client.VFX;

public class WeaponIDCondition : AttackCondition
{
    [Stored] int[] _weaponIds = [];

    protected override bool Holds(AttackData attack) => Array.Exists(_weaponIds, id => id == attack.WeaponID);
}
