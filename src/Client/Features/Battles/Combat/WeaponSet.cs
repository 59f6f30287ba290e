using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>One kind of weapon, and how it looks on ships of each tier.</summary>
public class WeaponSet : SettingsAsset
{
    [Stored] WeaponType _type;
    [Stored] WeaponTier[] _weaponTiers = [];

    /// <summary>The tiers from which on a ship has each of them, in ascending order.</summary>
    [Stored] int[] _shipTiers = [];

    public WeaponType AssetType => _type;
    public IReadOnlyList<WeaponTier> WeaponTiers => _weaponTiers;

    /// <summary>Null below the first tier.</summary>
    public WeaponTier? GetWeaponForTier(int shipTier)
    {
        WeaponTier? weapon = null;
        for (var i = 0; i < Math.Min(_shipTiers.Length, _weaponTiers.Length) && _shipTiers[i] <= shipTier; i++)
            weapon = _weaponTiers[i];
        return weapon;
    }
}
