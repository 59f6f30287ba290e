using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Loads what a system looks like while one of the player's fleets is on its way there, so that nobody waits on arrival.</summary>
public class FleetWarpPreloadSystem : RuntimeSystem
{
    static readonly Kind Backdrop = new("Backdrop", "backdrop", -1889848656);
    static readonly Kind Star = new("Star", "star", 1425496756);
    static readonly Kind Planet = new("Planet", "planet", -962907922);

    /// <summary>The systems that have been loaded once.</summary>
    readonly HashSet<long> _touchedSystems = new();
    readonly Dictionary<long, SystemAssetPreload> _currentLoads = new();
    readonly List<SystemAssetPreload> _currentLoadsIndex = new();

    static GameWorldManager World => GameWorldManager.Instance;

    public override void Initialize()
    {
        if (QualityManager.Instance.IsLowMemoryDevice)
            return;

        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnFleetsChanged);
        Hear(ref DeploymentEvents.OnFleetStateChangeEvent, OnFleetsChanged);
    }

    public override void Update()
    {
        for (var i = _currentLoadsIndex.Count - 1; i >= 0; i--)
            if (_currentLoadsIndex[i] is { DownloadStarted: true } preload && IsDone(preload))
            {
                Drop(preload);
                _touchedSystems.Add(preload.NodeID);
            }
    }

    public override void Destroy()
    {
        for (var i = _currentLoadsIndex.Count - 1; i >= 0; i--)
            Drop(_currentLoadsIndex[i]);
    }

    void OnFleetsChanged(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
            if (fleet is { IsLocalPlayer: true, ActiveCourse: { IsInGalaxyCourseSection: true, TargetNode.Address.System: var system } })
                StartPreload(system);
    }

    void StartPreload(long system)
    {
        if (_touchedSystems.Contains(system) || _currentLoads.ContainsKey(system) || World.GetGalaxyNode(system).IsDeepSpace)
            return;

        var preload = new SystemAssetPreload(system);
        _currentLoads.Add(system, preload);
        _currentLoadsIndex.Add(preload);
        World.LoadSolarSystem(system, new CallbackContainer<NodeSystem>(PreloadSystem, _ => Drop(preload)), true, CallbackErrorHandling.HandleError);
    }

    void PreloadSystem(NodeSystem nodeSystem)
    {
        if (nodeSystem == null)
        {
            Debug.LogError("FleetWarpPreloadSystem: Preload - the node item is null");
            return;
        }

        if (!_currentLoads.TryGetValue(nodeSystem.ID, out var preload))
        {
            Debug.LogErrorFormat("FleetWarpPreloadSystem: Preload - node with id {0} is not contained in the current loads list", nodeSystem.ID);
            return;
        }

        if (World.GetTreeNode(nodeSystem.ID) is not { ParsedAttributes: { } attributes } node)
        {
            Debug.LogErrorFormat("FleetWarpPreloadSystem: Preload - unable to find node with id {0}", nodeSystem.ID);
            Drop(preload);
            return;
        }

        Collect(preload, node, attributes.BackdropId ?? attributes.VisualId, Backdrop);
        Collect(preload, node, attributes.VisualId, Star);
        foreach (var planet in nodeSystem.AllPlanets.Values)
            Collect(preload, planet.NodeData, planet.NodeData.ParsedAttributes?.VisualId, Planet);
        foreach (var resource in preload.LoadingResources)
            Load(resource, preload);
        preload.DownloadStarted = true;
    }

    static void Collect(SystemAssetPreload preload, TreeNode node, int? visual, Kind kind)
    {
        if (visual is { } id)
        {
            if (BuildingBlockHelper.GetAssetDefinition(id, "") is { } own && own != null)
            {
                preload.LoadingResources.Add(own.Resource);
                return;
            }

            Debug.LogErrorFormat("FleetWarpPreloadSystem: Preload{0} - unable to find {1} visual with id {2} for node {3} and parent {4}", kind.Name, kind.Word, id, node.ID, node.ParentID);
        }

        if (BuildingBlockHelper.GetAssetDefinition(kind.Default, "") is { } fallback && fallback != null)
            preload.LoadingResources.Add(fallback.Resource);
        else
            Debug.LogErrorFormat("FleetWarpPreloadSystem: Preload{0} - unable to find any fallback asset definition with id {1}", kind.Name, kind.Default);
    }

    static void Load(AssetBundleResource resource, SystemAssetPreload preload)
    {
        resource.PriorityOverride = ResourceLoadPriority.Preload;
        resource.Load(null, preload.LoaderRef, false);
    }

    /// <summary>Blocks that have loaded may name more to load.</summary>
    static bool IsDone(SystemAssetPreload preload)
    {
        var isDone = true;
        for (var i = 0; i < preload.LoadingResources.Count; i++)
        {
            var resource = preload.LoadingResources[i];
            if (!resource.IsLoaded)
            {
                // A resource that can't be had must not be waited for.
                isDone &= resource.HasFailed;
                continue;
            }

            if (resource.LoadedResource is not SceneObject loaded || loaded.GetComponent<BuildingBlock>() is not { } block)
                continue;

            foreach (var (further, _) in block.GetAssetBundleResourceList())
                if (further is { IsEmpty: false } && !preload.LoadingResources.Contains(further))
                {
                    Load(further, preload);
                    preload.LoadingResources.Add(further);
                }
        }

        return isDone;
    }

    void Drop(SystemAssetPreload preload)
    {
        _currentLoads.Remove(preload.NodeID);
        _currentLoadsIndex.Remove(preload);
        preload.LoaderRef.DestroyWithAssets();
    }

    sealed class SystemAssetPreload
    {
        public readonly long NodeID;
        public readonly List<AssetBundleResource> LoadingResources = new();

        /// <summary>Holds all that is loaded for this system.</summary>
        public readonly SceneObject LoaderRef;
        public bool DownloadStarted;

        public SystemAssetPreload(long id)
        {
            NodeID = id;
            LoaderRef = new SceneObject("preload_ref_" + id);
            LoaderRef.KeepAcrossScenes();
        }
    }

    /// <param name="Default">Stands for what has no look of its own.</param>
    sealed record Kind(string Name, string Word, int Default);
}
