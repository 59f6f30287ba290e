using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>The model of a hull in another skin.</summary>
public class ShipSkinDefinition : AssetDefinition
{
    /// <summary>The model's size in the view of a system.</summary>
    [Stored] public float ShipSystemScale = 0.05f;

    /// <summary>A lighter model.</summary>
    [Stored] AssetBundleResource _slimShip = new();
    [Stored(Optional = true)] SteeringCombatConfiguration? _combatConfiguration;

    /// <summary>Empty for those of the hull.</summary>
    [Stored] public AssetBundleResource VFXLocatorRoot = new();

    public AssetBundleResource SlimShip => _slimShip;
    public SteeringCombatConfiguration? CombatConfiguration => _combatConfiguration;

    public override void Release()
    {
        base.Release();
        _slimShip.Release(true);
    }

    public override void GetAssetGroupGUIDs(List<string> list)
    {
        base.GetAssetGroupGUIDs(list);
        list.Add(_slimShip.Guid);
    }
}
