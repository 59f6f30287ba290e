using System;
using System.Collections.Generic;

namespace Vantro.Orvex.CombatVisuals;

/// <summary>The weapons that a chosen look gives to a ship in place of its own.</summary>
public class ProjectileCosmetics : SettingsAsset
{
    [Stored] List<IdWeaponSetPair> _idWeaponSetPairs = new();

    public IReadOnlyList<IdWeaponSetPair> IdWeaponSetPairs => _idWeaponSetPairs;

    [Serializable]
    public class IdWeaponSetPair
    {
        /// <summary>The art of the cosmetic.</summary>
        [Stored] public long ID;
        [Stored] public WeaponSet WeaponSet = null!;
    }
}
