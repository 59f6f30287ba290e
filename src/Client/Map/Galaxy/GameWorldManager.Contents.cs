/*
 * Answers what a star system holds, from the galaxy's lists of mines and marauders, which are read
 * by the node's index, and from the specs their ids point to. Resources and hostiles are told only
 * for visited nodes. Resource lists are built once and kept, while hostile lists are built anew
 * for each call. Event highlights change a shared count of hostiles per system, and listeners are
 * told once after a batch.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Navigation;

/// <summary>What there is to find in a system: mines, hostiles, and what an event marks.</summary>
public partial class GameWorldManager
{
    /// <summary>
    /// By node ID, unlike the galaxy's own lists. Nothing here drops an entry, and callers get the
    /// kept list itself, so a change to it shows everywhere.
    /// </summary>
    readonly Dictionary<long, List<ResourceData>> _systemResourceDatas = new();

    /// <summary>
    /// Without a galaxy the count is null, and comparing null with 0 gives false.
    /// </summary>
    public bool CanShowResourcesSystemData(GalaxyNode galaxyNode) => Galaxy?.Mines.Count > 0 && galaxyNode.Visited;
    public bool CanShowHostilesSystemData(GalaxyNode galaxyNode) => Galaxy?.Marauders.Count > 0 && galaxyNode.Visited;

    /// <summary>Whether a view of the galaxy has something to tell about the star, as far as the player knows.</summary>
    public bool IsMarkedIn(NavigationDirector.GalaxyViewToggle view, GalaxyNode star) => view switch
    {
        NavigationDirector.GalaxyViewToggle.Resources => GetSystemMineableResources(star.ID) is { Count: > 0 },
        NavigationDirector.GalaxyViewToggle.Hostiles => CanShowHostilesSystemData(star) && star.Index < Galaxy!.Marauders.Count && Galaxy.Marauders[star.Index].MarauderInfoId.Count > 0,
        NavigationDirector.GalaxyViewToggle.Hazards => star.IsHazardous,
        _ => true
    };

    /// <summary>Whether the chosen view is about the star. Such stars have a sign and a name also from afar, however small they are.</summary>
    public bool IsSought(GalaxyNode star) => NavigationDirector.GalaxyViewMode is not NavigationDirector.GalaxyViewToggle.Default and var view && IsMarkedIn(view, star);

    /// <summary>Each resource once. Null before the player has been there.</summary>
    public List<ResourceData>? GetSystemMineableResources(long nodeID)
    {
        // An unvisited node isn't stored, so the list can still be made after a visit.
        if (!TryGetGalaxyNode(nodeID, out var node) || !CanShowResourcesSystemData(node))
            return null;
        if (_systemResourceDatas.TryGetValue(nodeID, out var resources))
            return resources;

        // Stored even if it stays empty, so a system without resources isn't searched again and a
        // missing setup is logged only once.
        _systemResourceDatas[nodeID] = resources = new List<ResourceData>();
        var specs = _specServiceCache.Required;
        var setups = specs.GetMiningSetups()?.MiningSetups;
        // An index beyond the list of mines counts as a system without mines.
        foreach (var id in Galaxy is { } galaxy && node.Index < galaxy.Mines.Count ? galaxy.Mines[node.Index].MiningSetups : [])
        {
            // Comparing with true also catches setups that are null as a whole, so each id is then
            // logged as missing.
            if (setups?.TryGetValue(id, out var setup) != true)
                Debug.LogErrorFormat("Could not find mining setup with id: {0} on node: {1}", id, nodeID);
            else if (!resources.Exists(resource => resource.ID == setup.ResourceId) && specs.GetResourceSpec(setup.ResourceId) is { } spec)
                resources.Add(new ResourceData(spec, 0));
        }

        return resources;
    }

    /// <summary>Null before the player has been there.</summary>
    public List<MarauderInfo>? GetSystemMarauderInfo(long nodeID) =>
        TryGetGalaxyNode(nodeID, out var node) && CanShowHostilesSystemData(node) && Galaxy is { } galaxy && node.Index < galaxy.Marauders.Count
            ? GetNodeMaraudersInfo(galaxy.Marauders[node.Index], _specServiceCache.Required.GetMarauderInfo())
            : null;

    /// <summary>
    /// Keeps the order of the ids and repeats those that occur twice. An unknown id is logged and
    /// left out.
    /// </summary>
    public List<MarauderInfo> GetNodeMaraudersInfo(GalaxyNodeMarauderInfo galaxyNodeMarauderRules, StaticSyncMarauderInfoResponse? marauderResponse)
    {
        var hostiles = new List<MarauderInfo>();
        foreach (var id in galaxyNodeMarauderRules.MarauderInfoId)
        {
            if (marauderResponse?.MarauderInfo.TryGetValue(id, out var info) == true)
                hostiles.Add(info);
            else
                Debug.LogErrorFormat("Could not find hostile info with id: {0}", id);
        }

        return hostiles;
    }

    /// <summary>The first of each kind of hull.</summary>
    public List<MarauderInfo> GetSystemUniqueMaraudersInfo(List<MarauderInfo>? marauderInfo) => marauderInfo?.DistinctBy(static info => info.HullType).ToList() ?? [];

    /// <summary>The range of the hostiles' levels. Those without levels of their own are about as strong as the system.</summary>
    public (long Lowest, long Highest) GetSystemHostileLevel(List<MarauderInfo> marauderInfo, long systemLevel)
    {
        // Start values that any level replaces. They come back unchanged for an empty or null
        // list, so a lowest above the highest means that there are no hostiles.
        var (lowest, highest) = (long.MaxValue, long.MinValue);
        // The lower bound stays at 1 or more: system level 1 gives 1 to 2, level 10 gives 9 to 11.
        var (below, above) = (Math.Max(systemLevel - 1, 1), systemLevel + 1);
        foreach (var info in marauderInfo ?? [])
        {
            // Both levels at 0 mean that the hostile has none of its own. At system level 10, such
            // a hostile alone gives 9 to 11.
            if (info.MinLevel == 0 && info.MaxLevel == 0 && below < lowest && highest < above)
                (lowest, highest) = (below, above);
            // After a hostile without levels lowest equals below, so the second condition keeps
            // its 0 from becoming the lowest level.
            if (info.MinLevel < lowest && below < lowest)
                lowest = info.MinLevel;
            highest = Math.Max(highest, info.MaxLevel);
        }

        return (lowest, highest);
    }

    /// <summary>
    /// The counters are kept by node index, not by ID, so each ID is looked up first. A negative
    /// amount takes hostiles away.
    /// </summary>
    public void UpdateHostilesCounter(IEnumerable<long> nodeIds, int amount)
    {
        var counters = Service.SystemHostilesCache;
        foreach (var id in nodeIds)
        {
            TryGetGalaxyNode(id, out var node);
            if (node.Index >= 0 && node.Index < counters.Count)
                counters[node.Index] += amount;
            else
                Debug.LogErrorFormat("Galaxy node index out of range: {0}", node.Index);
        }
    }

    /// <summary>
    /// Adding and removing must use opposite amounts, or the counters would drift with each event.
    /// </summary>
    void EventHighlightsAddedEventHandler(IList<EventHighlights> addedHighlights) => CountHostiles(addedHighlights, 1);
    void EventHighlightsRemovedEventHandler(IList<EventHighlights> removedHighlights) => CountHostiles(removedHighlights, -1);

    void CountHostiles(IList<EventHighlights> highlights, int amount)
    {
        var counted = false;
        foreach (var highlight in highlights)
        {
            if (highlight.ParsedEventHighlightType != EventHighlights.EventHighlightType.Hostiles)
                continue;

            UpdateHostilesCounter(highlight.NodeIds, amount);
            counted = true;
        }

        // Raised once after all counters are changed, so listeners see finished numbers, and not
        // at all when no highlight was about hostiles.
        if (counted)
            GameWorldEvents.TriggerGalaxyNodeHighlightsChangedEvent();
    }
}
