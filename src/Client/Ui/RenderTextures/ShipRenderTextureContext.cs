using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>The first ship of a fleet on the map, or one that isn't there. Equal ones share a picture.</summary>
public class ShipRenderTextureContext : RenderTextureContext, IEquatable<ShipRenderTextureContext>
{
    const long None = -1;

    public FleetDeployedData? FleetDeployedData { get; init; }

    /// <summary>Counts where there is no fleet.</summary>
    public IShip? Ship { get; init; }

    /// <summary>How whole the ship is, from 0 to 1.</summary>
    public double Health { get; init; } = 1;

    public override long ArtID => (FleetDeployedData != null ? FleetDeployedData.Hulls.FirstOrDefault() : Ship?.Hull)?.IdRefs?.ArtId ?? None;

    /// <summary>The cosmetic that the hull wears.</summary>
    public long SkinArtID =>
        FleetDeployedData != null ? FleetDeployedData.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var worn) ? worn : None
        : Ship is Ship own && own.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out worn) ? worn : None;

    /// <summary>Smoke and flames are in the picture too, so that a fleet on the map has one of its own.</summary>
    public bool Equals(ShipRenderTextureContext? other) =>
        other != null && other.ArtID == ArtID && other.SkinArtID == SkinArtID && other.FleetDeployedData == FleetDeployedData && other.Health == Health;

    public override bool Equals(object? obj) => Equals(obj as ShipRenderTextureContext);
    public override int GetHashCode() => ArtID.GetHashCode();
}
