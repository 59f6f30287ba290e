using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>What the client knows of the galaxy: its map, the solar systems that somebody asked for, and what is going on where.</summary>
public partial class GameWorldService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    readonly Dictionary<long, NodeSystem> _stellarSystems = new();
    readonly List<long> _systemIds = new(50);
    readonly FulfilledConnectionRequirements _fulfilledConnectionRequirements = new();
    readonly Dictionary<long, NodeAddress> _systemAddresses = new(100);
    VisitedSystems? _visitedSystems;

    public int GameWorldId { get; private set; }
    public OptimisedGalaxy? Galaxy => Services.GetService<SpecService>()?.GetOptimisedGalaxyData();
    public bool GalaxyLoaded => Galaxy != null;
    public bool GalaxyAndSystemsLoaded => GalaxyLoaded && _stellarSystems.Count > 0;

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();
    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();
    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();
    MissionsService MissionsService => field ??= Services.GetRequiredService<MissionsService>();
    UserProfileService UserProfileService => field ??= Services.GetRequiredService<UserProfileService>();
    PlatformSettingsService? PlatformSettingsService => field ??= Services.GetService<PlatformSettingsService>();

    /// <summary>Always the same one for a system.</summary>
    public NodeAddress GetAddress(long systemID)
    {
        if (!_systemAddresses.TryGetValue(systemID, out var address))
            _systemAddresses.Add(systemID, address = new NodeAddress(systemID));
        return address;
    }

    /// <summary>Fails for an id that the galaxy doesn't hold.</summary>
    public GalaxyNode GetGalaxyNode(long desiredNodeID) => Galaxy?.GetGalaxyNodeWithId(desiredNodeID) ?? GalaxyNode.InvalidNode;

    public GalaxyNode GetGalaxyNode(NodeAddress desiredAddress) => GetGalaxyNode(desiredAddress.System);

    /// <summary>False, and the invalid node, when there is none.</summary>
    public bool TryGetGalaxyNode(long nodeID, out GalaxyNode resultNode)
    {
        resultNode = GalaxyNode.InvalidNode;
        return Galaxy?.TryGetGalaxyNodeWithId(nodeID, out resultNode) == true;
    }

    public bool TryGetGalaxyNode(NodeAddress address, out GalaxyNode resultNode) => TryGetGalaxyNode(address.System, out resultNode);

    /// <summary>A way leads in both directions and is stored twice; either id finds it.</summary>
    public GalaxyNodeConnection GetGalaxyNodeConnection(long id) => new((int)id);

    public IList<bool>? GetVisitedSystems() => _visitedSystems?.Flags;

    public bool IsSystemVisited(int index) => _visitedSystems?.Flags is { } flags && index >= 0 && index < flags.Count && flags[index];

    /// <summary>Null when it wasn't loaded.</summary>
    public NodeSystem? GetSolarSystem(long systemId) => _stellarSystems.GetValueOrDefault(systemId);

    public bool TryGetPlanetarySystem(long systemId, long planetId, [NotNullWhen(true)] out NodeSystem? planet)
    {
        planet = null;
        return GetSolarSystem(systemId) is { } system &&
               (system.Planets.TryGetValue(planetId, out planet) || system.PlayerContainers.TryGetValue(planetId, out planet) ||
                system.CelestialObjects.TryGetValue(planetId, out planet));
    }

    public NodeSystem? FindPlanetarySystem(long planetId)
    {
        foreach (long system in _stellarSystems.Keys)
            if (TryGetPlanetarySystem(system, planetId, out var planet))
                return planet;
        return null;
    }

    public TreeNode? FindPlanetNode(long nodeId) => FindPlanetarySystem(nodeId)?.NodeData;

    /// <summary>A system or a planet.</summary>
    public NodeSystem? GetNodeSystem(long nodeId) => GetSolarSystem(nodeId) ?? FindPlanetarySystem(nodeId);

    public TreeNode? GetTreeNode(long nodeId) => GetNodeSystem(nodeId)?.NodeData;

    public StaticNodeType GetStaticTreeNodeType(TreeNode node)
    {
        if (node.ParsedAttributes.HasType && Enum.TryParse(node.ParsedAttributes.Type, out StaticNodeType type))
            return type;

        Debug.LogErrorFormat("GameWorldService:GetStaticTreeNodeType() Unable to determine StaticNodeType for TreeNode {0} (returning default value of \"StaticNodeType.Planet\")",
            node.ID);
        return StaticNodeType.Planet;
    }

    public float GetSystemRadius(long ID) => GetSolarSystem(ID)?.Radius ?? SpecService.GetNavigationConfig()?.SystemRadius ?? 0;

    /// <summary>Null where nothing threatens.</summary>
    public HazardSpec? GetSystemHazardSpec(long systemId) =>
        SpecService.GetHazardSpecs() is { } specs && TryGetGalaxyNode(systemId, out var node) && specs.TryGetValue(node.HazardId, out var spec) ? spec : null;

    /// <summary>The server can take the map's hazards away.</summary>
    public bool IsHazardsFeatureDisabled() => PlatformSettingsService?.PlatformConfig?.FeaturesConfig?.HazardsFeatureDisabled == true;

    public bool IsActiveSystem(long systemId) => SystemService.ActiveSystemId == systemId;

    /// <summary>Whether all missions among the conditions of a way are done.</summary>
    public bool IsConnectionUnlocked(int[] requirementsIndexes, int count)
    {
        var galaxy = GalaxyNode.Galaxy;
        int met = 0;
        for (int i = 0; i < count; i++)
        {
            int requirement = requirementsIndexes[i];
            if (galaxy.UnlockReqTypes[requirement] == GraphNodeConnectionRequirementType.Mission && IsMissionDone(galaxy.UnlockReqSources[requirement]))
                met++;
        }

        return met == count;
    }

    /// <summary>Forgets the systems where none of the player's fleets is, comes from or goes to.</summary>
    public void ClearCache()
    {
        _systemIds.AddRange(_stellarSystems.Keys);
        foreach (var fleet in DeploymentService.GetDeployedFleets(DeployedFleetScope.LocalPlayer))
        {
            if (fleet.DeployedFleet.NodeAddress is { } address)
                _systemIds.Remove(address.System);
            if (fleet.ActiveCourse is not { StartNode: { } start, TargetNode: { } target })
                continue;
            _systemIds.Remove(start.Address.System);
            _systemIds.Remove(target.Address.System);
        }

        _systemIds.ForEach(system => _stellarSystems.Remove(system));
        _systemIds.Clear();
    }

    public void LoadGalaxy(CallbackContainer<OptimisedGalaxy> callbacks, CallbackErrorHandling errorHandling)
    {
        var request = Dispatcher.GetFromGame(GameServerEndpoints.GALAXY_NODES_OPTIMISED);
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        request.NeededRecords = [(int)EntityGroup.Types.Type.OptimisedGalaxy];
        Query(request, callbacks, () => Galaxy!, errorHandling: errorHandling);
    }

    /// <param name="backgroundFetch">Nobody else hears of it.</param>
    /// <param name="forceFetch">Asks the server also for a system that is known.</param>
    public void LoadSolarSystem(long systemId, CallbackContainer<NodeSystem> callbacks, bool backgroundFetch, CallbackErrorHandling errorHandling,
        bool forceFetch = false)
    {
        if (!forceFetch && GetSolarSystem(systemId) is { } known)
        {
            Announce(known);
            return;
        }

        var request = Dispatcher.PostToGame(GameServerEndpoints.GET_SYSTEM, SyncLevel.None, new SystemService.SystemRequest { SystemId = systemId });
        Query(request, new CallbackContainer<NodeSystem?>(Take, callbacks.OnError, callbacks.OnRetry), Models.PopVolatileModel<NodeSystem>,
            errorHandling: errorHandling);

        void Take(NodeSystem? system)
        {
            // The store still holds the answer to an earlier request when this one brought none.
            if (system?.ID != systemId)
            {
                callbacks.OnError?.Invoke(new GSError { Message = $"The reply holds no system {systemId}.", Category = "", RequestUrl = request.RawPath });
                return;
            }

            var radii = SpecService.GetNavigationConfig();
            system.Radius = radii?.SystemRadius ?? 0;
            foreach (var planet in system.AllPlanets.Values)
                planet.Radius = radii?.PlanetRadius ?? 0;
            _stellarSystems[systemId] = system;
            Announce(system);
        }

        void Announce(NodeSystem system)
        {
            callbacks.OnSuccess?.Invoke(system);
            if (!backgroundFetch)
                GameWorldEvents.TriggerSystemNodeLoadedEvent(systemId);
        }
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.Gameworld)
            GameWorldId = GameworldResponse.Parser.ParseFrom(entityGroup.Group).GameworldId;
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<VisitedSystems>(HandleVisitedSystems);
        if (ctx.Internals.ModelRegistry is not GameServerModelRegistry registry)
        {
            Debug.LogError("Failed to register data container for GameWorldService, GameServerModelRegistry is null!");
            return;
        }

        registry.TryRegisterDataContainer(this, Type.Gameworld);
        ListenToHighlights();
    }

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<VisitedSystems>(HandleVisitedSystems);

    protected override void Tick()
    {
        if (!_fulfilledConnectionRequirements.IsDirty)
            return;
        _fulfilledConnectionRequirements.IsDirty = false;
        SystemEvents.TriggerConnectionRequirementsUpdatedEvent();
    }

    bool IsMissionDone(long mission)
    {
        if (_fulfilledConnectionRequirements.IsFulfilled(mission))
            return true;
        if (!MissionsService.HasCompletedMission(mission))
            return false;
        _fulfilledConnectionRequirements.SetFulfilled(mission);
        return true;
    }

    void HandleVisitedSystems(GSModel model)
    {
        if (model is not VisitedSystems visited || visited.Equals(_visitedSystems))
            return;
        _visitedSystems = visited;
        SystemEvents.TriggerVisitedSystemsUpdatedEvent();
    }
}
