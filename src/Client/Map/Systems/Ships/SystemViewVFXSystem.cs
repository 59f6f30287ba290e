using System;
using System.Collections.Generic;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>Fixes the effects of a ship to its model, and fires one kind of them. A device bears only so many.</summary>
public class SystemViewVFXSystem : RuntimeSystem
{
    /// <summary>Fleets with their models.</summary>
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet;
    [Stored] SystemViewSpawnType _systemViewSpawnType;
    [Stored] QualityInt _qualityCap = new(100);

    readonly Dictionary<NavigationFleetEntity, SystemViewSubAssetSpawner> _cache = new();
    readonly Dictionary<NavigationFleetEntity, AssetBundleResource> _loadQueue = new();
    readonly List<NavigationFleetEntity> _attached = new();

    /// <summary>They wait until the effects of their ship are there.</summary>
    readonly List<NavigationFleetEntity> _queue = new();

    /// <summary>Asks for an effect of a kind on a fleet.</summary>
    public static event Action<NavigationFleetEntity, SystemViewSpawnType> TriggerAction;

    public static void RequestEffect(NavigationFleetEntity fleet, SystemViewSpawnType type) => TriggerAction?.Invoke(fleet, type);

    public override void Initialize()
    {
        Clear();
        TriggerAction -= EnqueueTrigger;
        TriggerAction += EnqueueTrigger;
    }

    public override void Update()
    {
        foreach (var entity in _fleetEntitySet.AddedItems)
            Request((NavigationFleetEntity)entity);
        foreach (var (entity, rig) in _loadQueue)
            if (TryAttach(entity, rig))
                _attached.Add(entity);
        foreach (var entity in _attached)
            _loadQueue.Remove(entity);
        _attached.Clear();

        foreach (var entity in _fleetEntitySet.RemovedItems)
            Forget((NavigationFleetEntity)entity);

        for (var i = _queue.Count - 1; i >= 0; i--)
        {
            // One that went without ever getting a model has no use for it any more.
            if (_queue[i] == null || _queue[i].Data == null)
                _queue.RemoveAt(i);
            else if (_cache.TryGetValue(_queue[i], out var spawner) && spawner != null)
            {
                spawner.Trigger(_systemViewSpawnType);
                _queue.RemoveAt(i);
            }
        }
    }

    public override void Destroy()
    {
        TriggerAction -= EnqueueTrigger;
        Clear();
    }

    /// <summary>Also for a fleet that is just coming, whose ship isn't there yet.</summary>
    void EnqueueTrigger(NavigationFleetEntity entity, SystemViewSpawnType type)
    {
        if (type != null && type == _systemViewSpawnType && !_queue.Contains(entity))
            _queue.Add(entity);
    }

    void Request(NavigationFleetEntity entity)
    {
        if (entity == null)
        {
            Debug.LogErrorFormat("{0}::NavigationFleetEntity entity is null!", nameof(SystemViewVFXSystem));
            return;
        }

        if (_cache.Count * _systemViewSpawnType.Cost >= _qualityCap || FindRig(entity.Data) is not { IsEmpty: false } rig)
            return;

        rig.Load<SceneObject>(entity.MeshSelector.LoadedObject);
        _loadQueue[entity] = rig;
        _cache[entity] = null;
    }

    static AssetBundleResource FindRig(FleetDeployedData fleet)
    {
        var lookup = Hub.AssetBundles.AssetLookup;
        if (fleet.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var item) && SpecManager.Instance.GetCosmetic(item) is { IdRefs: { } skin } &&
            lookup.FindDefinition<ShipSkinDefinition>(skin.ArtId) is { } skinned && skinned != null)
            return skinned.VFXLocatorRoot;

        return fleet.Hull?.IdRefs is { } hull && lookup.FindDefinition<ShipDefinition>(hull.ArtId) is { } ship && ship != null ? ship.VFXLocatorRoot : null;
    }

    /// <returns>True when there is nothing left to wait for.</returns>
    bool TryAttach(NavigationFleetEntity entity, AssetBundleResource rig)
    {
        if (rig.LoadedResource is not SceneObject locator || locator == null)
            return rig.HasFailed;

        var ship = entity.MeshSelector.LoadedObject;
        if (ship == null)
        {
            Debug.LogErrorFormat("[SYSTEM VIEW VFX] The loaded object is null for entity with id {0} and type {1}", entity.ID, _systemViewSpawnType.Name);
            return true;
        }

        var instance = Instantiate(locator, ship.Transform);
        GameObjectUtils.SetLayerRecursive(instance, ship.Layer);
        var spawner = instance.GetComponentInChildren<SystemViewSubAssetSpawner>(true);
        _cache[entity] = spawner;
        if (spawner != null && _systemViewSpawnType.GetType() != typeof(TriggeredSystemViewSpawnType))
            spawner.Trigger(_systemViewSpawnType);
        return true;
    }

    void Forget(NavigationFleetEntity entity)
    {
        _queue.Remove(entity);
        _loadQueue.Remove(entity);
        if (_cache.Remove(entity, out var spawner) && spawner != null)
            Destroy(spawner.SceneObject);
    }

    void Clear()
    {
        _cache.Clear();
        _loadQueue.Clear();
        _queue.Clear();
    }
}
