/*
 * Stores the shield, explosion and weapon assets of a fighter with their pool limits and
 * lifetimes, and finds a weapon by type and tier. Both lookups share the static TryGetWeapon,
 * which also works on lists from elsewhere. The strike lookup turns to the ordinary weapons when
 * its own list has nothing.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Combat;

/// <summary>What can be seen of one who fights: its shots, its shield, its end.</summary>
public class CombatSpawnableConfig : SettingsAsset
{
    const int DefaultPoolLimit = 10;

    [Stored] AssetBundleResource _shield = new();
    [Stored] QualityInt _shieldPoolLimit = DefaultPoolLimit;
    [Stored] float _shieldLifetime = 1;
    [Stored] AssetBundleResource _explosion = new();
    [Stored] QualityInt _explosionPoolLimit = DefaultPoolLimit;
    [Stored] float _explosionLifetime = 1;
    [Stored] WeaponSet[] _weapons = [];
    [Stored] WeaponSet[] _strikeWeapons = [];
    [Stored] bool _strikeWeaponsByPassShield;

    public AssetBundleResource Shield => _shield;
    public int ShieldPoolLimit => _shieldPoolLimit;
    public float ShieldLifetime => _shieldLifetime;
    public AssetBundleResource Explosion => _explosion;
    public int ExplosionPoolLimit => _explosionPoolLimit;
    public float ExplosionLifetime => _explosionLifetime;
    public IReadOnlyList<WeaponSet> Weapons => _weapons;
    public IReadOnlyList<WeaponSet> StrikeWeapons => _strikeWeapons;
    public bool StrikeWeaponsByPassShield => _strikeWeaponsByPassShield;

    public bool TryGetBattleWeapon(WeaponType weaponType, int tier, [NotNullWhen(true)] out WeaponTier? weapon) => TryGetWeapon(_weapons, weaponType, tier, out weapon);

    public bool TryGetStrikeWeapon(WeaponType weaponType, int tier, [NotNullWhen(true)] out WeaponTier? weapon)
    {
        if (TryGetWeapon(_strikeWeapons, weaponType, tier, out weapon))
            return true;

        // Logged even when the fallback then finds a weapon; the result is false only if both
        // lists fail.
        Debug.LogErrorFormat("No Strike weapon found for tier {0}, falling back to weapons", tier);
        return TryGetBattleWeapon(weaponType, tier, out weapon);
    }

    /// <summary>The first set of that type decides.</summary>
    public static bool TryGetWeapon(IReadOnlyList<WeaponSet>? weapons, WeaponType weaponType, int tier, [NotNullWhen(true)] out WeaponTier? weapon)
    {
        weapon = null;
        // A null list is treated as empty and gives false.
        foreach (var set in weapons ?? [])
        {
            if (set.AssetType != weaponType)
                continue;
            weapon = set.GetWeaponForTier(tier);
            // The search ends here even if the set had nothing for the tier. If the first of two
            // sets of a type lacks tier 3, the result is false although the second may have it.
            break;
        }

        return weapon != null;
    }
}
