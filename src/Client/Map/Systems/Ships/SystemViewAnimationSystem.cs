using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core.Systems;

/// <summary>Lets the models of ships move as their fleets do.</summary>
public class SystemViewAnimationSystem : RuntimeSystem
{
    /// <summary>Named as the states of fleets; resources/Map/Motion/Engines.xml knows them.</summary>
    static readonly Dictionary<DeployedFleetState, int> Triggers = Enum.GetValues<DeployedFleetState>().ToDictionary(static state => state, static state => NameHash.Of(state.ToString()));

    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataUpdatedSet = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _meshLoadedFleetEntitySet = null!;

    /// <summary>The animators by the fleets' ids; null for models that don't move.</summary>
    readonly Dictionary<long, Animator?> _cache = new();
    readonly Dictionary<NavigationAbstractEntity, long> _ids = new();

    public override void Initialize() => Destroy();

    public override void Update()
    {
        foreach (var entity in _meshLoadedFleetEntitySet.AddedItems)
        {
            var fleet = (NavigationFleetEntity)entity;
            _ids[entity] = entity.ID;
            _cache[entity.ID] = fleet.MeshSelector.LoadedObject!.GetComponentInChildren<Animator>(true);
            // Nothing may be told of a fleet for a long time.
            if (fleet.Data is { } data)
                Tell(data);
        }

        foreach (var entity in _meshLoadedFleetEntitySet.RemovedItems)
            if (_ids.Remove(entity, out var id))
                _cache.Remove(id);

        foreach (var record in _dataUpdatedSet.Span)
            Tell((FleetDeployedData)record);
    }

    public override void Destroy()
    {
        _cache.Clear();
        _ids.Clear();
    }

    void Tell(FleetDeployedData fleet)
    {
        if (!_cache.TryGetValue(fleet.ID, out var animator) || animator == null)
            return;

        // One that a ship had no use for, as it was in that state already, would end its next state at once.
        foreach (var trigger in Triggers.Values)
            animator.ResetTrigger(trigger);
        var isGiantInFight = fleet is { CurrentState: DeployedFleetState.Battling, IsArmadaAttackable: true };
        animator.SetTrigger(Triggers.GetValueOrDefault(isGiantInFight ? DeployedFleetState.Idle : fleet.CurrentState, Triggers[DeployedFleetState.Idle]));
    }
}
