using System;
using Vantro.Engine;
using Vantro.Orvex.Combat;

namespace Vantro.Client.VFX;

public class WeaponIDCondition : AttackCondition
{
    [Stored] int[] _weaponIds = [];

    protected override bool Holds(AttackData attack) => Array.Exists(_weaponIds, id => id == attack.WeaponID);
}
