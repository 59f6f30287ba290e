using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Puts an entity on the map for each record of a set, from a pool, and lets each update itself once a frame.</summary>
public class EntitySystem : RuntimeSystem
{
    /// <summary>The render layer of the entities, by its name.</summary>
    [Stored] string _layer = "SolarSystemView";
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataTotalSet = null!;
    [Stored(Optional = true)][RuntimePropertyRead][RuntimePropertyOptional] IVisibleLocationDataSet? _dataUpdatedSet;
    [Stored] NavigationAbstractEntity _entityPrefab = null!;
    [Stored][RuntimePropertyWrite] NavigationAbstractEntityRuntimeSet _entityTotalSet = null!;

    /// <summary>How many are made in advance.</summary>
    [Stored] int _prePoolCount = -1;

    readonly Dictionary<long, NavigationAbstractEntity> _cache = new();
    readonly List<INavigationPoolingState> _navigationPools = new();
    ObjectPool<NavigationAbstractEntity> _pool = null!;
    int _layerIndex;

    public override int Priority => 1;

    public override void Initialize()
    {
        _layerIndex = Layers.IndexOf(_layer);
        _cache.Clear();
        _entityTotalSet.Clear();
        _pool = new ObjectPool<NavigationAbstractEntity>(
            () => Instantiate(_entityPrefab), entity => entity.SceneObject.SetActive(true), Rest, End, _prePoolCount);
    }

    public override void Update()
    {
        foreach (var record in _dataTotalSet.AddedItems)
            Spawn(record);
        foreach (var record in _dataTotalSet.RemovedItems)
            Remove(record);

        if (_dataUpdatedSet != null)
        {
            foreach (var record in _dataUpdatedSet.Span)
                if (_cache.TryGetValue(record.ID, out var entity))
                    entity.Bind(record);
        }

        foreach (var entity in _entityTotalSet.Span)
            OneByOne.Try(entity, "while it was shown", static entity => entity.UpdateShowingEntity());
    }

    public override void LateUpdate() => _entityTotalSet.ClearTracked();

    public override void Destroy()
    {
        foreach (var entity in _entityTotalSet.Span)
        {
            if (entity == null)
                continue;

            entity.Release();
            _pool.Release(entity);
        }

        _entityTotalSet.Clear();
        _cache.Clear();
        _pool?.Destroy();
    }

    /// <summary>Null when the record isn't shown.</summary>
    public NavigationAbstractEntity? GetEntity(long id) => _cache.GetValueOrDefault(id);

    /// <inheritdoc cref="GetEntity(long)"/>
    public NavigationAbstractEntity? GetEntity(IVisibleLocationData data) => GetEntity(data.ID);

    static void Rest(NavigationAbstractEntity entity)
    {
        if (entity != null)
            entity.SceneObject.SetActive(false);
    }

    static void End(NavigationAbstractEntity entity)
    {
        if (entity != null)
            Destroy(entity.SceneObject);
    }

    /// <summary>A new record of what is shown already goes to the entity that shows it.</summary>
    void Spawn(IVisibleLocationData record)
    {
        if (_cache.TryGetValue(record.ID, out var known))
        {
            known.Bind(record);
            return;
        }

        var entity = _pool.Get();
        TellPoolingState(entity, true);
        entity.Bind(record);
        GameObjectUtils.SetLayerRecursive(entity.SceneObject, _layerIndex);
        _cache[record.ID] = entity;
        _entityTotalSet.Add(entity);
    }

    void Remove(IVisibleLocationData record)
    {
        if (_dataTotalSet.Has(record.ID) || !_cache.Remove(record.ID, out var entity))
            return;

        entity.Release();
        _pool.Release(entity);
        TellPoolingState(entity, false);
        _entityTotalSet.Remove(entity);
    }

    void TellPoolingState(NavigationAbstractEntity entity, bool isActive)
    {
        entity.SceneObject.GetComponents(_navigationPools);
        foreach (var component in _navigationPools)
            OneByOne.Try(component, "in its pool", component => component.PoolingStateChanged(isActive));
    }
}
