using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Lets the models of ships move as their fleets do.</summary>
public class SystemViewAnimationSystem : RuntimeSystem
{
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
        if (_cache.TryGetValue(fleet.ID, out var animator) && animator != null)
            animator.SetTrigger(fleet is { CurrentState: DeployedFleetState.Battling, IsArmadaAttackable: true } ? "Idle" : TriggerOf(fleet.CurrentState));
    }

    static string TriggerOf(DeployedFleetState state) => state switch
    {
        DeployedFleetState.Moving => "Moving",
        DeployedFleetState.Warping => "Warping",
        DeployedFleetState.Battling => "Battling",
        DeployedFleetState.Recall => "Recall",
        DeployedFleetState.Docked => "Docked",
        DeployedFleetState.PreBattle => "PreBattle",
        _ => "Idle"
    };
}
