using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>A fleet's wish for the real model of its ship. The ship loader fulfils it.</summary>
public class SystemViewShip
{
    /// <summary>The art id of the hull.</summary>
    public long ID;

    /// <summary>Where the model is placed.</summary>
    public Transform Parent = null!;
    public FleetMeshSelector FleetMeshSelector = null!;

    /// <summary>Items by the slots that they are in.</summary>
    public IDictionary<int, long>? AppliedCosmetics;
    public bool NeedsHostileHighlight;
    public OutlineSpawner? OutlineSpawner;

    /// <summary>Null until it is loaded.</summary>
    public SceneObject? Object;
    public bool IsArmadaAttackable;
    public bool IsLocalPlayerShip;
    public long SystemId;

    public void RefreshAppearance()
    {
        if (Object == null)
            return;

        if (NeedsHostileHighlight && OutlineSpawner == null)
            OutlineSpawner = Object.GetOrAddComponent<OutlineSpawner>();
        if (OutlineSpawner != null)
            OutlineSpawner.OutlineEnabled = NeedsHostileHighlight;
    }

    public bool TryGetShipAssetBundleResource(ref float shipSystemScale, ref AssetBundleResource? assetBundleResource)
    {
        var skin = ShipCosmeticsUtils.DefaultNoSkinID;
        if (AppliedCosmetics != null && AppliedCosmetics.TryGetValue((int)Cosmetic.CosmeticSlot.Ship_Hull, out var item) &&
            SpecManager.Instance.GetCosmetic(item) is { IdRefs: { } refs, Type: CosmeticType.ShipSkin })
            skin = refs.ArtId;
        return ShipCosmeticsUtils.TryGetShipResource(ID, skin, true, ref shipSystemScale, out assetBundleResource);
    }

    public void ClearObject()
    {
        if (FleetMeshSelector != null)
            FleetMeshSelector.ClearMesh();
    }
}
