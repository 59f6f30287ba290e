using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core.Systems;

/// <summary>Steers the fleets of the system on view: those that can be seen and the player's in each frame, the others about once a second.</summary>
public class FleetEntityMovementSystem : RuntimeSystem
{
    /// <summary>Seconds between two steps of a fleet that nobody sees.</summary>
    const double UnseenStep = 1;

    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet = null!;
    [Stored] NavigationEntityCullingSystem _navigationEntityCullingSystem = null!;

    readonly List<Steered> _fleets = new();
    readonly Dictionary<NavigationAbstractEntity, int> _places = new();

    public override void Initialize() => Hear(ref SystemSectionMemoryManager.Instance.SectionMemoryThresholdReachedEvent, SectionMemoryThresholdReachedEventHandler);

    public override void Update()
    {
        var time = Clock.Time;
        foreach (var entity in _fleetEntitySet.AddedItems)
            Add(entity, time);
        foreach (var entity in _fleetEntitySet.RemovedItems)
            Remove(entity);

        var isWaveDefense = WaveDefenseManager.Instance.IsActiveSystemWaveDefense();
        foreach (ref var fleet in CollectionsMarshal.AsSpan(_fleets))
        {
            var data = fleet.Entity.Data;
            if (data == null)
            {
                Debug.LogErrorFormat("FleetEntityMovementSystem: fleet entity with id {0} does not have associated data", fleet.Entity.ID);
                continue;
            }

            fleet.Culling ??= _navigationEntityCullingSystem.GetCullingEntity(fleet.Entity);
            var isVisible = fleet.Culling is { Visible: true };
            if (!isVisible && !data.IsLocalPlayer && time - fleet.LastUpdated < UnseenStep)
                continue;

            if (!fleet.IsAtRest(data) && (!isWaveDefense || !IsTakenByWaveDefense(fleet.Entity)))
            {
                fleet.Changes = Steered.CountChanges(fleet.Entity, data);
                fleet.RestingRecord = Steer(fleet.Entity, data, !isVisible, (float)(time - fleet.LastUpdated)) ? data : null;
            }

            fleet.LastUpdated = time;
        }
    }

    public override void Destroy()
    {
        _fleets.Clear();
        _places.Clear();
    }

    /// <returns>Whether the fleet may rest, if this hasn't moved it.</returns>
    static bool Steer(NavigationFleetEntity entity, FleetDeployedData data, bool forceSnap, float elapsed)
    {
        if (entity.WarpCharging || data.ActiveCourse is { IsWarpCharging: true })
            return false;

        var settings = entity.SteeringSettings;
        if (settings == null)
        {
            Debug.LogError("NavigationFleetEntity.UpdateShowingEntity setup error: settings field is null but must have asset to assign. Check the prefab");
            return false;
        }

        if (!entity.SteeringInputs.IsDataValid || entity.FleetEntitySteeringState == NavigationFleetEntity.SteeringState.VehicleSteer)
            return false;

        if (forceSnap)
            entity.SteeringEngine.SnapSystemViewSteering(entity.SteeringInputs, entity.SteeringMemory, settings, elapsed);
        else if (settings.SteerMode != ClientSideFleetSteeringSettings.SteeringBrain.None_Snap2Server && data.CurrentState != DeployedFleetState.Docked &&
            (data.FleetType == DeployedFleetType.Player || entity.OverrideTransform != null || entity.RecoverAfterSnappingCounter > 0))
        {
            if (entity.RecoverAfterSnappingCounter > 0)
                entity.RecoverAfterSnappingCounter -= Clock.Delta;
            entity.SteeringEngine.ApplySystemViewSteering(entity.SteeringInputs, entity.SteeringMemory, settings);
        }
        else
            entity.SteeringEngine.TeleportToServerSideSystemPosition(entity.SteeringInputs, entity.SteeringMemory);
        return entity.RecoverAfterSnappingCounter <= 0;
    }

    bool IsTakenByWaveDefense(NavigationFleetEntity entity)
    {
        var combat = WaveDefenseManager.Instance.Combat;
        if (combat == null)
            return false;

        combat.CheckForWaveDefenseCentralEntityCombat(entity, out var isTaken, () =>
        {
            if (!_fleetEntitySet.RemovedItems.Contains(entity))
                _fleetEntitySet.RemovedItems.Add(entity);
        });
        return isTaken;
    }

    void Add(NavigationAbstractEntity entity, double time)
    {
        if (entity is not NavigationFleetEntity fleet)
        {
            Debug.LogErrorFormat("FleetEntityMovementSystem: abstract entity with id {0} is not of type NavigationFleetEntity", entity.ID);
            return;
        }

        _places[fleet] = _fleets.Count;
        _fleets.Add(new Steered { Entity = fleet, LastUpdated = time });
    }

    void Remove(NavigationAbstractEntity entity)
    {
        if (!_places.Remove(entity, out var place))
            return;

        var last = _fleets[^1];
        _fleets[place] = last;
        _fleets.RemoveAt(_fleets.Count - 1);
        if (!ReferenceEquals(last.Entity, entity))
            _places[last.Entity] = place;
    }

    /// <summary>One listener for all: thousands of them, each added and removed, would cost more than their fleets.</summary>
    void SectionMemoryThresholdReachedEventHandler()
    {
        foreach (var fleet in _fleets)
            fleet.Entity.UpdateLOD();
    }

    struct Steered
    {
        public NavigationFleetEntity Entity;

        /// <summary>Null before the culling has met the fleet.</summary>
        public NavigationEntityCullingMember? Culling;
        public double LastUpdated;

        /// <summary>The record that the last step followed. Null for whoever moves by other rules.</summary>
        public FleetDeployedData? RestingRecord;

        /// <summary>The count of changes before the last step.</summary>
        public int Changes;

        /// <summary>After a step that changed nothing the next one won't either, until the server, a battle or the zoom has changed something.</summary>
        public readonly bool IsAtRest(FleetDeployedData data) =>
            ReferenceEquals(RestingRecord, data) && Entity.OverrideTransform == null && Changes == CountChanges(Entity, data);

        public static int CountChanges(NavigationFleetEntity entity, FleetDeployedData data) =>
            data.Version + entity.Transform.Version + entity.MeshSelector.FleetRotationTransform.Version;
    }
}
