using System.Collections.Generic;

namespace Vantro.Orvex.Missions;

/// <summary>What a mission is about, as a picture: a person, a ship, a place. The server names the parts.</summary>
public partial class MissionDetailsViewController
{
    const long NotSet = -1;
    const long AnyGround = 0;
    const long AnySystem = 6011;

    static AssetViewerConfig[]? GetBackgroundConfig(IMission mission)
    {
        if (mission.Metadata is not { } look)
            return null;

        var giver = look.CharacterIdRefs?.ArtId ?? NotSet;
        List<AssetViewerConfig> parts = [];
        if (look.BackgroundId != NotSet)
            parts.Add(new BackgroundAssetViewerConfig(look.BackgroundId));
        if (look.ForegroundActorId != NotSet && (look.ForegroundActorId == giver ? giver : SpecManager.Instance.GetOfficerSpec(look.ForegroundActorId)?.IdRefs.ArtId) is { } actor)
            parts.Add(new ActorAssetViewerConfig(actor));
        if (look.ForegroundModuleId != NotSet && OrvexApp.Service<StarbaseService>().GetModuleData((int)look.ForegroundModuleId) is { } module)
            parts.Add(new ModuleAssetViewerConfig(module.Id, 1));
        if (look.ForegroundNodeId != NotSet && GameWorldManager.Instance.GetTreeNode(look.ForegroundNodeId)?.ParsedAttributes?.VisualId is { } place)
            parts.Add(new UniverseAssetViewerConfig(place));
        if (look.ForegroundPropId != NotSet)
            parts.Add(new MissionPropAssetViewerConfig(look.ForegroundPropId));
        if (look.ForegroundShipId != NotSet && SpecManager.Instance.GetHull(look.ForegroundShipId) is { } hull)
            parts.Add(new ShipAssetViewerConfig(hull.IdRefs.ArtId, null));
        if (look.ForegroundSystemId != NotSet && GameWorldManager.Instance.GetGalaxyNode(look.ForegroundSystemId) is { } system)
            parts.Add(new BackgroundAssetViewerConfig(system.ArtAssetId < 0 ? AnySystem : system.ArtAssetId));

        // Where there is nothing else to see, the one who wants it done stands for it, alone.
        if (parts.Count == 0 && giver != NotSet)
            parts.Add(new ActorAssetViewerConfig(giver));
        if (parts is [] or [ActorAssetViewerConfig])
            return [.. parts];
        if (look.BackgroundId == NotSet)
            parts.Add(new BackgroundAssetViewerConfig(AnyGround));
        if (parts.Count != 2)
            parts.Add(new ActorAssetViewerConfig(look.ForegroundActorId != NotSet ? NotSet : giver));
        return [.. parts];
    }
}
