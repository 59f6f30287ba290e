using System;
using System.Collections.Generic;

namespace Vantro.Orvex.AssetViewer;

/// <summary>One thing of a picture, by its id in the table of its kind. Equal ones share what was loaded.</summary>
public abstract class AssetViewerConfig(long id) : IEquatable<AssetViewerConfig>
{
    public long ID { get; } = id;
    public abstract AssetViewerObjectType Type { get; }

    public virtual bool Equals(AssetViewerConfig? other) => other != null && ID == other.ID && Type == other.Type;
    public sealed override bool Equals(object? obj) => Equals(obj as AssetViewerConfig);
    public sealed override int GetHashCode() => ID.GetHashCode() ^ (int)Type;
    public override string ToString() => $"[AssetViewerConfig Type: {Type} ID: {ID}]";
}

public class BackgroundAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public override AssetViewerObjectType Type => AssetViewerObjectType.Background;
}

/// <summary>The smallest id is nobody.</summary>
public class ActorAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public override AssetViewerObjectType Type => AssetViewerObjectType.Actor;
}

public class AnimatedActorAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public override AssetViewerObjectType Type => AssetViewerObjectType.AnimatedActor;
}

public class ModuleAssetViewerConfig(long id, int level) : AssetViewerConfig(id)
{
    public int Level => level;
    public override AssetViewerObjectType Type => AssetViewerObjectType.Module;

    /// <summary>A module grows with its level.</summary>
    public override bool Equals(AssetViewerConfig? other) => base.Equals(other) && other is ModuleAssetViewerConfig module && module.Level == level;
}

/// <summary>A planet by its look, or a mine by its resource.</summary>
public class UniverseAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public bool MineNode { get; init; }
    public MiningSlotData? MiningSlot { get; init; }

    /// <summary>The mine gives much.</summary>
    public bool UseHighRateAsset { get; init; }

    public override AssetViewerObjectType Type => AssetViewerObjectType.UniverseObject;

    public override bool Equals(AssetViewerConfig? other) =>
        base.Equals(other) && other is UniverseAssetViewerConfig universe && universe.MineNode == MineNode && universe.UseHighRateAsset == UseHighRateAsset;
}

/// <summary>A ship by the art id of its hull, in the looks of its fleet.</summary>
public class ShipAssetViewerConfig : AssetViewerConfig
{
    public ShipAssetViewerConfig(long id, FleetDeployedData? fleetDeployedData) : base(id)
    {
        FleetDeployedData = fleetDeployedData;
        // The fleet changes its own map in place.
        if (fleetDeployedData != null && fleetDeployedData.TryGetCosmetics(out var cosmetics))
            Cosmetics = new Dictionary<int, long>(cosmetics);
    }

    public FleetDeployedData? FleetDeployedData { get; }
    public IDictionary<int, long>? Cosmetics { get; }
    public override AssetViewerObjectType Type => AssetViewerObjectType.Ship;

    public override bool Equals(AssetViewerConfig? other) => base.Equals(other) && other is ShipAssetViewerConfig ship
        && (ship.FleetDeployedData == null) == (FleetDeployedData == null)
        && (Cosmetics ?? new Dictionary<int, long>()).ContentEquals(ship.Cosmetics ?? new Dictionary<int, long>());
}

/// <summary>A picture of a mission.</summary>
public class MissionPropAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public override AssetViewerObjectType Type => AssetViewerObjectType.MissionProp;
}

/// <summary>A picture of a system.</summary>
public class SystemPropAssetViewerConfig(long id) : AssetViewerConfig(id)
{
    public override AssetViewerObjectType Type => AssetViewerObjectType.SystemProp;
}

public class StarbaseAssetViewerConfig(long id, int drydockCount, bool isShielded) : AssetViewerConfig(id)
{
    public int DrydockCount => drydockCount;
    public bool IsShielded => isShielded;
    public override AssetViewerObjectType Type => AssetViewerObjectType.Starbase;
}
