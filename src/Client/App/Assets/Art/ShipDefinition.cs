using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>The model of a hull, and what is shown of it in other places.</summary>
public class ShipDefinition : AssetDefinition
{
    const float DefaultShipCullingRadius = 20;

    /// <summary>The model's size in the view of a system.</summary>
    [Stored] public float ShipSystemScale = 0.05f;
    [Stored] AssetBundleResource _shipbarThumbnail = new();

    /// <summary>A lighter model.</summary>
    [Stored] AssetBundleResource _slimShip = new();
    [Stored] AssetBundleResource _starbaseInteriorOverride = new();
    [Stored] SteeringCombatConfiguration _combatConfiguration = null!;
    [Stored] float _cullingRadius = DefaultShipCullingRadius;

    /// <summary>The effects that the ship has on maps.</summary>
    [Stored] public AssetBundleResource VFXLocatorRoot = new();

    public AssetBundleResource ShipbarThumbnail => _shipbarThumbnail;
    public AssetBundleResource SlimShip => _slimShip;
    public AssetBundleResource StarbaseInteriorOverride => _starbaseInteriorOverride;
    public SteeringCombatConfiguration CombatConfiguration => _combatConfiguration;
    public float CullingRadius => _cullingRadius;

    public override void Release()
    {
        base.Release();
        _shipbarThumbnail.Release(true);
        _slimShip.Release(true);
    }

    public override void GetAssetGroupGUIDs(List<string> list)
    {
        base.GetAssetGroupGUIDs(list);
        list.Add(_slimShip.Guid);
    }
}
