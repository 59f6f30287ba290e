/*
 * Stores separate anchor arrays for projectile weapons, energy weapons and hits, and exposes them
 * through getters.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>Where on a ship its weapons sit, and where it is hit.</summary>
public class ShipLocatorsDefinition : SettingsAsset
{
    [Stored] AnchorPoint[] _projectileWeaponSlots = [];
    [Stored] AnchorPoint[] _energyWeaponSlots = [];
    [Stored] AnchorPoint[] _getHitSlots = [];

    /// <summary>
    /// Returns the stored array itself, so writing to an element changes this asset.
    /// </summary>
    public AnchorPoint[] ProjectileWeaponSlots => _projectileWeaponSlots;
    public AnchorPoint[] EnergyWeaponSlots => _energyWeaponSlots;
    public AnchorPoint[] GetHitSlots => _getHitSlots;

    [Serializable]
    public struct AnchorPoint
    {
        [Stored] public Vector3 Position;
        /// <summary>
        /// All zeros in a default AnchorPoint, which isn't Quaternion.Identity.
        /// </summary>
        [Stored] public Quaternion Rotation;
    }
}
