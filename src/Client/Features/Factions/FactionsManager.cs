using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Factions;

/// <summary>Every feature's way to the factions. The service keeps them.</summary>
public class FactionsManager : MonoSingleton<FactionsManager>
{
    CachedService<FactionsService> _factions;

    /// <summary>Factions that rule stars, in the order in which the server named them.</summary>
    public IReadOnlyList<FactionsData> PrimaryFactionsData => _factions.Required.PrimaryFactionsData;

    /// <summary>Some faction knows what it sells.</summary>
    public bool IsFactionBundleDataSet => _factions.Required.IsFactionBundleDataSet;

    /// <summary>An entry of a list that is no faction.</summary>
    public static FactionsData GetDummyFactionsObject(ListItemType type) => FactionsService.GetDummyFactionsObject(type);

    public bool TryGetFaction(long factionId, [NotNullWhen(true)] out FactionsData? faction) => _factions.Required.TryGetFaction(factionId, out faction);

    /// <summary>Finds the nearest star that is the faction's, if possible one that the chosen ship can reach.</summary>
    public static bool TryFindNearestStar(long faction, out GalaxyNode node)
    {
        var world = GameWorldManager.Instance;
        var star = faction == FactionIDConsts.WaveDefenseFactionId ? WaveDefenseManager.Instance.GetFirstValidWaveDefenseSystemId()
            : world.Galaxy!.TryFindNearestNodeOfFaction(world.GetHomeGalaxyNode().ID, faction, out var nearest, maxWarpDistance: FleetsManager.Instance.MaxWarpDistance)
                ? nearest : -1;
        return world.TryGetGalaxyNode(star, out node);
    }

    /// <summary>Leads to the map and chooses that star. A faction without any leaves the player at home.</summary>
    public static void ShowNearestStar(long faction)
    {
        if (TryFindNearestStar(faction, out var node))
            FleetsManager.Instance.OnViewLocationInSpace(NodeAddress.GalaxyAddress, node.GalaxyPosition, true, null, node.ID, true);
        else
            NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_Galaxy, NodeAddress.InvalidNodeIdValue);
    }

    public void AddShopData(List<Bundle> bundles) => _factions.Required.AddShopData(bundles.ToList<IFactionBundle>());

    public void ClearShopData() => _factions.Required.ClearShopData();
}
