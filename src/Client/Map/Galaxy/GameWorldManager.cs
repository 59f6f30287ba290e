/*
 * Answers the map's questions about the galaxy, mostly by passing them straight on to one
 * GameWorldService that is reached through a cached lookup. What it works out itself is where the
 * player's home lies: GetHomeRegion builds on GetHomePosition, which builds on GetHomeGalaxyNode,
 * which turns the starbase's address into a node. Each of these steps has a fallback, so callers
 * get a usable position even before the station or the galaxy is known. Initialize hooks the
 * manager up to the tournament highlight events.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The map's way to what is known of the galaxy.</summary>
public partial class GameWorldManager : MonoSingleton<GameWorldManager>
{
    const float HomeRegionRadius = 560;

    CachedService<GameWorldService> _gameWorldServiceCache;
    CachedService<DeploymentService> _deploymentServiceCache;
    CachedService<SpecService> _specServiceCache;

    /// <summary>
    /// Looked up anew at each use, so members that go through it need the service to be there;
    /// PlayerCanSeeSuperHighways asks the cache in a way that does without.
    /// </summary>
    GameWorldService Service => _gameWorldServiceCache.Required;

    public OptimisedGalaxy? Galaxy => Service.Galaxy;
    public bool GalaxyLoaded => Service.GalaxyLoaded;
    public int GameWorldId => Service.GameWorldId;

    /// <summary>Fails for a system that the galaxy doesn't have.</summary>
    public GalaxyNode GetGalaxyNode(long desiredNodeID) => Service.GetGalaxyNode(desiredNodeID);
    public GalaxyNode GetGalaxyNode(NodeAddress desiredAddress) => Service.GetGalaxyNode(desiredAddress);
    public bool TryGetGalaxyNode(long nodeID, out GalaxyNode resultNode) => Service.TryGetGalaxyNode(nodeID, out resultNode);
    public bool TryGetGalaxyNode(NodeAddress address, out GalaxyNode resultNode) => Service.TryGetGalaxyNode(address, out resultNode);
    public GalaxyNodeConnection GetGalaxyNodeConnection(long id) => Service.GetGalaxyNodeConnection(id);

    public TreeNode? GetTreeNode(long nodeId) => Service.GetTreeNode(nodeId);
    public NodeSystem? GetSolarSystem(long systemId) => Service.GetSolarSystem(systemId);
    public bool TryGetPlanetarySystem(long systemId, long planetId, [NotNullWhen(true)] out NodeSystem? planet) => Service.TryGetPlanetarySystem(systemId, planetId, out planet);
    public StaticNodeType GetStaticTreeNodeType(TreeNode node) => Service.GetStaticTreeNodeType(node);
    public HazardSpec? GetSystemHazard(long systemId) => Service.GetSystemHazardSpec(systemId);
    public HazardGalaxyViewContext CreateHazardGalaxyViewContext(GalaxyNode node) => new(node);
    public float GetSystemRadius(long systemId) => Service.GetSystemRadius(systemId);
    public bool IsHazardsFeatureDisabled() => Service.IsHazardsFeatureDisabled();
    /// <summary>
    /// Only the system part of the address counts, so two addresses within one system get the same
    /// answer.
    /// </summary>
    public bool IsWaveDefenseSystem(NodeAddress address) => Service.IsWaveDefenseSystem(address.System);
    /// <summary>
    /// Without a service the left side is null, and null == true gives false, so the long lanes
    /// count as unseen rather than the call failing.
    /// </summary>
    public bool PlayerCanSeeSuperHighways() => _gameWorldServiceCache.Service?.PlayerCanSeeSuperHighways == true;

    /// <summary>The invalid node while the player's station isn't known.</summary>
    public GalaxyNode GetHomeGalaxyNode() =>
        Hub.App.Services.GetService<StarbaseService>()?.GetStarbaseAddress() is { } home && TryGetGalaxyNode(home, out var node) ? node : GalaxyNode.InvalidNode;

    /// <summary>The middle of the stars around home: home itself may stand at the galaxy's rim, with nothing beyond it.</summary>
    public Vector3 GetHomeRegion()
    {
        var (home, sum, count) = (GetHomePosition(), Vector3.Zero, 0);
        // Without a galaxy the limit is 0, the loop is skipped and home comes back unchanged.
        for (var i = 0; i < (Galaxy?.NodesCount ?? 0); i++)
        {
            var position = new GalaxyNode(i).GalaxyPosition;
            if (Vector3.Distance(home, position) < HomeRegionRadius)
                (sum, count) = (sum + position, count + 1);
        }

        // With home at x = 0 and other stars at x = 100, 500 and 700, the last is out of reach and
        // the result is (0 + 100 + 500) / 3 = 200; home counts as one of the stars. The check on
        // count keeps a region without stars from dividing by zero.
        return count > 0 ? sum / count : home;
    }

    /// <summary>The place of the player's star; the middle of the map while it isn't known.</summary>
    public Vector3 GetHomePosition() => GetHomeGalaxyNode() is { Index: >= 0 } home ? home.GalaxyPosition : Vector3.Zero;

    public void LoadGalaxy(CallbackContainer<OptimisedGalaxy> callbacks, CallbackErrorHandling errorHandling) => Service.LoadGalaxy(callbacks, errorHandling);

    public void LoadSolarSystem(long systemId, CallbackContainer<NodeSystem> callbacks, bool backgroundFetch, CallbackErrorHandling errorHandling) =>
        Service.LoadSolarSystem(systemId, callbacks, backgroundFetch, errorHandling);

    /// <summary>
    /// Empties what the two services hold and leaves the lookups themselves alone, so later calls
    /// reach the services in the same way.
    /// </summary>
    public void ClearServiceCache()
    {
        Service.ClearCache();
        _deploymentServiceCache.Required.ClearCache();
    }

    public void DoesSystemHaveHousing(long nodeID, Action<long, bool> callback) => callback(nodeID, false);

    protected override void Initialize()
    {
        TournamentStaticEvents.EventHighlightsAddedEvent += EventHighlightsAddedEventHandler;
        TournamentStaticEvents.EventHighlightsRemovedEvent += EventHighlightsRemovedEventHandler;
    }
}
