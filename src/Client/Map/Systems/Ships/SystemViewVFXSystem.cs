using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Gives the models of ships their effects of one kind: all of them while the device has room for it, or with a <see cref="TriggeredSystemViewSpawnType"/>
/// those for which somebody asks.
/// </summary>
public class SystemViewVFXSystem : RuntimeSystem
{
    /// <summary>Seconds until a wish for an effect has come too late.</summary>
    const float Patience = 1.5f;

    static Action<NavigationFleetEntity, SystemViewSpawnType?>? TriggerAction;

    /// <summary>The fleets whose model is there.</summary>
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet = null!;
    [Stored] SystemViewSpawnType _systemViewSpawnType = null!;
    [Stored] QualityInt _qualityCap = new(100);

    /// <summary>Null while the effects of a ship are loaded.</summary>
    readonly Dictionary<NavigationAbstractEntity, SystemViewSubAssetSpawner?> _cache = new();
    readonly List<(NavigationFleetEntity Fleet, double Until)> _queue = new();

    bool IsForAll => _systemViewSpawnType is not TriggeredSystemViewSpawnType;

    /// <summary>Shows an effect on a fleet, also when its model comes a little later.</summary>
    public static void Trigger(NavigationFleetEntity fleet, SystemViewSpawnType? type) => TriggerAction?.Raise(fleet, type);

    public override void Initialize()
    {
        Forget();
        TriggerAction += EnqueueTrigger;
    }

    public override void Update()
    {
        foreach (var entity in _fleetEntitySet.RemovedItems)
            Drop(entity);
        if (IsForAll)
        {
            foreach (var entity in _fleetEntitySet.AddedItems)
                if (_fleetEntitySet.Items.Count * _systemViewSpawnType.Cost <= _qualityCap.CurrentValue)
                    Equip((NavigationFleetEntity)entity);
        }

        for (var i = _queue.Count - 1; i >= 0; i--)
        {
            var (fleet, until) = _queue[i];
            if (Clock.Time > until || TryTrigger(fleet))
                _queue.RemoveAt(i);
        }
    }

    public override void Destroy()
    {
        TriggerAction -= EnqueueTrigger;
        Forget();
    }

    void Forget()
    {
        _cache.Clear();
        _queue.Clear();
    }

    void EnqueueTrigger(NavigationFleetEntity fleet, SystemViewSpawnType? type)
    {
        if (type == _systemViewSpawnType && !_queue.Exists(wish => wish.Fleet == fleet))
            _queue.Add((fleet, Clock.Time + Patience));
    }

    bool TryTrigger(NavigationFleetEntity fleet)
    {
        if (fleet == null || !_cache.TryGetValue(fleet, out var effects))
        {
            if (fleet != null && fleet.MeshSelector.LoadedObject != null)
                Equip(fleet);
            return fleet == null;
        }

        if (effects == null)
            return false;

        effects.Trigger(_systemViewSpawnType);
        return true;
    }

    void Equip(NavigationFleetEntity fleet)
    {
        if (FindEffects(fleet.Data) is not { IsEmpty: false } effects)
            return;

        _cache[fleet] = null;
        fleet.StartRoutine(effects.LoadAndWaitUntilDone<SceneObject>(template => Attach(fleet, template), fleet));
    }

    /// <summary>A look may bring effects of its own.</summary>
    static AssetBundleResource? FindEffects(FleetDeployedData fleet)
    {
        var lookup = Hub.AssetBundles.AssetLookup;
        if (fleet.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var cosmetic) && SpecManager.Instance.GetCosmetic(cosmetic)?.IdRefs is { } look
            && lookup.FindDefinition<ShipSkinDefinition>(look.ArtId)?.VFXLocatorRoot is { IsEmpty: false } dressed)
            return dressed;
        return lookup.FindDefinition<ShipDefinition>(fleet.Hull?.IdRefs?.ArtId ?? 0)?.VFXLocatorRoot;
    }

    void Attach(NavigationFleetEntity fleet, SceneObject template)
    {
        // The effect may have gone meanwhile, or stand for another fleet.
        if (template == null || fleet == null || fleet.MeshSelector.LoadedObject == null || !_cache.TryGetValue(fleet, out var effects) || effects != null)
            return;

        var ship = fleet.MeshSelector.LoadedObject;
        var rig = Instantiate(template, ship.Transform);
        GameObjectUtils.SetLayerRecursive(rig, ship.Layer);
        var spawner = rig.GetComponentInChildren<SystemViewSubAssetSpawner>(true);
        _cache[fleet] = spawner;
        // Each ship has its own, as an effect that stays remembers that it is there.
        if (IsForAll && spawner != null)
            spawner.Trigger(Instantiate(_systemViewSpawnType));
    }

    void Drop(NavigationAbstractEntity entity)
    {
        if (_cache.Remove(entity, out var effects) && effects != null)
            Destroy(effects.SceneObject);
        _queue.RemoveAll(wish => wish.Fleet == entity);
    }
}
