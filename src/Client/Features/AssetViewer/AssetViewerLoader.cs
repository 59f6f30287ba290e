/*
 * Keeps loaded things in a cache with a count of their users, so that equal configs share one
 * container. LoadAll gives a promise its containers, PollContainer makes the object once the
 * resource is loaded, and ReturnAsset must follow once for each container handed out. At zero
 * users a container joins the free list, from which MakeRoom discards the oldest when the cache is
 * full.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Loads the things of pictures. Those that nobody uses stay for a while, since players look at the same few again and again.</summary>
/// <param name="storage">Holds the models that aren't shown.</param>
/// <param name="cacheSize">So many different things can be there at once.</param>
public class AssetViewerLoader(Transform storage, int cacheSize)
{
    /// <summary>
    /// Stands in twice: when a slot names no resource, and when the named one has no definition.
    /// </summary>
    const string FallbackMine = "Resource_Crovanite";

    /// <summary>
    /// Holds used and unused containers alike; what counts as the same thing is decided by the
    /// Equals of each config.
    /// </summary>
    readonly Dictionary<AssetViewerConfig, AssetViewerPromiseGameObjectContainer> _cache = new();

    /// <summary>Used by nobody, the longest unused first.</summary>
    readonly List<AssetViewerPromiseGameObjectContainer> _free = new();

    static AssetLookupManager Lookup => Hub.AssetBundles.AssetLookup;

    /// <summary>
    /// The result has the length and order of the configs, with null where Load found nothing.
    /// </summary>
    public void LoadAll(AssetViewerPromise promise) => promise.Assets = Array.ConvertAll(promise.Configs, Load);

    /// <returns>Null when there is no such asset, and when too many others are in use.</returns>
    public AssetViewerPromiseGameObjectContainer? Load(AssetViewerConfig config)
    {
        if (!_cache.TryGetValue(config, out var container))
        {
            // The resource is looked up first, so an unknown id throws nothing out. With ten of
            // ten in the cache and three unused, the oldest of those three goes.
            if (GetResource(config) is not { IsEmpty: false } resource || _cache.Count == cacheSize && !MakeRoom())
                return null;

            // The tables' own reference belongs to all who read them.
            container = _cache[config] = new AssetViewerPromiseGameObjectContainer(config, new AssetBundleResource(resource));
            container.Resource.Load(null, container.ReferenceHolder, false);
        }

        // Does nothing for a new container or one in use. If a reused one stayed in the list,
        // MakeRoom could destroy it while it is shown.
        _free.Remove(container);
        // Equal configs can still differ, as two starbases with the same id but other dock counts
        // do; the display follows the latest. The old key stays valid because the two are equal.
        container.Config = config;
        container.ReferenceCount++;
        return container;
    }

    public static bool IsFailed(AssetViewerPromiseGameObjectContainer container) => container.Resource.HasFailed;

    /// <returns>Whether the thing is there.</returns>
    public bool PollContainer(AssetViewerPromiseGameObjectContainer container)
    {
        // Made only once, so a thing from the cache is there at the first poll.
        if (container.Object == null && container.Resource.IsLoaded)
            container.Object = GetObject(container);
        return container.Object != null;
    }

    public void ReturnAsset(AssetViewerPromiseGameObjectContainer container)
    {
        if (--container.ReferenceCount > 0)
            return;

        // A failed container would be found again by the next request; discarding it lets that
        // request load anew.
        if (IsFailed(container))
            Discard(container);
        else
            _free.Add(container);
    }

    bool MakeRoom()
    {
        if (_free.Count == 0)
            return false;

        // One is enough, because Load adds a single container at a time.
        Discard(_free[0]);
        return true;
    }

    void Discard(AssetViewerPromiseGameObjectContainer container)
    {
        _free.Remove(container);
        _cache.Remove(container.Config);
        // Only models are copies of their own. A material or texture is the loaded asset itself
        // and goes with the resource.
        if (container.Object is SceneObject model)
            EngineObject.Destroy(model);
        container.Resource.Dispose();
        container.ReferenceHolder.DestroyWithAssets();
    }

    /// <summary>
    /// The arm for mines must precede the general one for universe objects, which would match them
    /// too. A mine whose slot isn't of type MINING falls through to it and is found as a building
    /// block by its id. A missing definition gives null.
    /// </summary>
    static AssetBundleResource? GetResource(AssetViewerConfig config) => config.Type switch
    {
        AssetViewerObjectType.Background => Lookup.FindDefinition<BackgroundDefinition>(config.ID)?.Resource,
        AssetViewerObjectType.Module when config is ModuleAssetViewerConfig module => Lookup.FindDefinition<ModuleDefinition>(config.ID)?.GetLevelResource(module.Level),
        AssetViewerObjectType.UniverseObject when config is UniverseAssetViewerConfig { MineNode: true, MiningSlot: { SlotData.DockPointType: DockPointType.MINING } slot } mine =>
            FindMine(slot.SlotResourceData?.Spec?.IdStr ?? FallbackMine, mine.UseHighRateAsset),
        AssetViewerObjectType.UniverseObject => Lookup.FindDefinition<BuildingBlockDefinition>(config.ID)?.Resource,
        AssetViewerObjectType.Ship => FindShip((ShipAssetViewerConfig)config),
        AssetViewerObjectType.MissionProp => Lookup.FindDefinition<MissionPropDefinition>(config.ID)?.Resource,
        AssetViewerObjectType.SystemProp => Lookup.FindDefinition<SystemPropDefinition>(config.ID)?.Resource,
        AssetViewerObjectType.Starbase => Lookup.FindDefinition<StarbaseDefinition>(config.ID)?.Resource,
        AssetViewerObjectType.Actor or AssetViewerObjectType.AnimatedActor => Lookup.FindDefinition<CharacterDefinition>(config.ID)?.Figure,
        _ => null
    };

    static AssetBundleResource? FindMine(string resource, bool isRich)
    {
        var mine = Lookup.FindDefinitionWithFallbackID<MiningNodesDefinition>(resource, FallbackMine);
        // A rich mine without a model of its own looks like an ordinary one.
        return isRich && mine is { ResourceHighRate.IsEmpty: false } ? mine.ResourceHighRate : mine?.Resource;
    }

    /// <summary>
    /// The looks of the fleet come first, and the plain hull is used when they give no resource.
    /// The config compares its copy of the cosmetics, so changed looks get a container of their
    /// own.
    /// </summary>
    static AssetBundleResource? FindShip(ShipAssetViewerConfig config) =>
        config.FleetDeployedData is { } fleet && ShipCosmeticsUtils.TryGetShipResource(fleet, out var dressed) ? dressed : Lookup.FindDefinition<ShipDefinition>(config.ID)?.Resource;

    EngineObject? GetObject(AssetViewerPromiseGameObjectContainer container)
    {
        // Pictures are used as they were loaded; only models are instantiated.
        if (container.Resource.LoadedResource is not SceneObject template)
            return container.Resource.LoadedResource;

        var model = Place(container.Config.Type == AssetViewerObjectType.Ship ? AssetLODStreaming.Wrap(container.Resource, storage) : EngineObject.Instantiate(template, storage));
        if (container.Config.Type == AssetViewerObjectType.Actor)
            model.AddComponent<TriggerAnimationOnStart>().SetTrigger("MissionIdle");
        // Once is enough, since the level is part of the config's equality and each level has its
        // own model.
        if (container.Config is ModuleAssetViewerConfig module)
            ModuleModel.ShowAlone(model, module.Level);
        return model;
    }

    SceneObject Place(SceneObject model)
    {
        if (model.GetComponent<BuildingBlock>() is { } block)
            block.ImportParameters(null, BuildingBlockState.PlanetView);
        // The viewer waits in Preparing until this streaming has reached its target quality,
        // except for ships.
        if (model.GetComponentInChildren<AssetLODStreaming>(includeInactive: true) is { } streaming)
            streaming.LoadAssets();
        // The storage has the viewer's layer, the only one its camera draws.
        GameObjectUtils.SetLayerRecursive(model, storage.SceneObject.Layer);
        return model;
    }
}
