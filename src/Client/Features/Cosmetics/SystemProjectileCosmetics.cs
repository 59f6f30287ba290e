/*
 * Maps the shot cosmetic that a fleet wears to weapon sets. OnCreated fills the table from the
 * asset, so lookups find nothing before it has run. A query goes from the fleet to the cosmetic id
 * in its Ship_Projectile slot, to that cosmetic's art id, to the table.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>Finds the shots that a player chose for the looks of a ship.</summary>
public class SystemProjectileCosmetics : Behaviour
{
    [Stored] ProjectileCosmetics _projectileCosmeticsAsset;

    /// <summary>The shots of each cosmetic, by its art.</summary>
    Dictionary<long, WeaponSet[]> _projectileCosmetics = new();

    public bool TryGetCosmeticWeaponSetForFleetId(long fleetId, [NotNullWhen(true)] out IReadOnlyList<WeaponSet>? cosmeticWeaponSets) =>
        TryGetCosmeticWeaponSetForFleetId(DeploymentManager.Instance.GetDeployedFleet(fleetId), out cosmeticWeaponSets);

    public bool TryGetCosmeticWeaponSetForFleetId(FleetDeployedData? fleetDeployedData, [NotNullWhen(true)] out IReadOnlyList<WeaponSet>? cosmeticWeaponSets)
    {
        cosmeticWeaponSets = null;
        if (fleetDeployedData == null)
        {
            Debug.LogErrorFormat("{0}::GetCosmeticWeaponSetForFleetId() - FleetDeployedData is null.", nameof(SystemProjectileCosmetics));
            return false;
        }

        // Wearing no such cosmetic is an ordinary case and isn't logged, unlike an id without a
        // usable spec below.
        if (!fleetDeployedData.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Projectile, out var id))
            return false;
        if (SpecManager.Instance.GetCosmetic(id)?.IdRefs is not { } refs)
        {
            Debug.LogErrorFormat("{0}::GetCosmeticWeaponSetForFleetId() - No valid cosmetic data found for {1}", nameof(SystemProjectileCosmetics), id);
            return false;
        }

        // An art id that the asset doesn't list gives null, and so false.
        cosmeticWeaponSets = _projectileCosmetics.GetValueOrDefault(refs.ArtId);
        return cosmeticWeaponSets != null;
    }

    /// <summary>
    /// ToDictionary throws when two pairs share an ID, so the asset's IDs must be unique.
    /// </summary>
    protected override void OnCreated() =>
        _projectileCosmetics = _projectileCosmeticsAsset.IdWeaponSetPairs.ToDictionary(static pair => pair.ID, static pair => new[] { pair.WeaponSet });
}
