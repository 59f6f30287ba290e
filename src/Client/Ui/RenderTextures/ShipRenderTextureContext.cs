#nullable disable
using System.Linq;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.UI;

/// <summary>The first ship of a fleet. Fleets with the same model in front share a picture, whatever its skin.</summary>
public class ShipRenderTextureContext : RenderTextureContext
{
    const long None = -1;

    public FleetDeployedData FleetDeployedData;

    public override long ArtID => FleetDeployedData?.Hulls.FirstOrDefault()?.IdRefs?.ArtId ?? None;

    public long SkinArtID =>
        FleetDeployedData != null && FleetDeployedData.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var skin) ? skin : None;

    public override bool Equals(object obj) => obj is ShipRenderTextureContext other && other.ArtID == ArtID;
    public override int GetHashCode() => ArtID.GetHashCode();
}
