using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A slot of a mine as the map shows it: who docks there, what is left, what was taken.</summary>
public class MiningSlotData(MiningNodeData node, MiningSlot slot) : IReactiveObservable
{
    public const int MaxGrade = 5;

    const float SecondsPerHour = 3600;

    MiningSlot _slotData = slot;
    MutableResourceData? _slotResource;
    MutableResourceData? _inCargoResource;

    public static class ReactiveFlags
    {
        public const int Active = 1;
        public const int State = 2;
        public const int Resources = 4;
        public const int Slots = 8;
    }

    public MiningNodeData ParentNode => node;
    public MiningSlot SlotData => _slotData;
    public FleetDeployedData? DockedFleet { get; private set; }
    public UserProfile? UserProfile => DockedFleet?.User;

    /// <summary>The index of the player's own fleet that docks here; else 0.</summary>
    public int UserFleetIndex { get; set; }

    public MiningSlotState PreviousState { get; private set; } = MiningSlotState.Unknown;
    public MiningSlotState CurrentState { get; private set; } = MiningSlotState.Unknown;
    public long ID => _slotData.SlotID;
    public bool IsActive => _slotData.IsActive;
    public int RequiredMiningComponentGrade => _slotData.PointData.Level;

    /// <summary>Units a second, without what the miner adds.</summary>
    public float Rate => _slotData.PerHourRate / SecondsPerHour;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public NodeAddress NodeAddress
    {
        get
        {
            if (node != null)
                return node.Address;
            Debug.LogErrorFormat("Mining slot data is invalid: The slot with ID {0} has no paremnt node.", ID);
            return NodeAddress.InvalidAddress;
        }
    }

    /// <summary>What is left in the slot.</summary>
    public MutableResourceData? SlotResourceData
    {
        get
        {
            RefreshSlotResources();
            return _slotResource;
        }
        set => (_slotResource, _inCargoResource) = (value, value == null ? null : new MutableResourceData(value));
    }

    /// <summary>What the fleet has taken.</summary>
    public MutableResourceData? FleetCollectedAmount => _inCargoResource;

    bool IsBeingMined => _slotResource != null && _slotData.IsOccupied;

    // Negative when the fleet hasn't docked yet by our clock.
    double SecondsOccupied => (DateTimeUtils.UtcNow - _slotData.OccupyTime).TotalSeconds;

    public void RefreshSlotResources()
    {
        if (!IsBeingMined)
            return;

        var mined = (long)Math.Min(_slotData.DockPointMetaData?.CollectableResourceAmount ?? 0, SecondsOccupied * _slotData.MiningSpeed);
        _slotResource?.UpdateAmount(_slotData.PointData.Amount - mined);
        _inCargoResource?.UpdateAmount(mined);
    }

    /// <summary>Seconds until it is empty; -1 for a slot that nobody mines.</summary>
    public float TimeToDepletion()
    {
        if (!IsBeingMined)
            return -1;
        var speed = _slotData.MiningSpeed;
        return (float)((_slotData.DockPointMetaData.CollectableResourceAmount - SecondsOccupied * speed) / speed);
    }

    public void RefreshState()
    {
        var state = _slotData.IsLockedInBattle ? MiningSlotState.BattleInProgress
            : _slotData.IsOccupied ? MiningSlotState.Occupied
            : _slotResource is { Amount: <= 0 } ? MiningSlotState.Depleted
            : MiningSlotState.Unoccupied;
        if (CurrentState != state)
            (PreviousState, CurrentState) = (CurrentState, state);
    }

    public void UpdateSlotData(MiningSlot slotData)
    {
        _slotData = slotData;
        DirtyFlagsObservable.SetFlag(ReactiveFlags.Slots);
    }

    public void UpdateFleetData(FleetDeployedData fleetData)
    {
        DockedFleet = fleetData;
        if (fleetData.DeployedFleet is { } record)
            record.MiningSlot = _slotData;
    }

    public void ReleaseFleet()
    {
        if (DockedFleet?.DeployedFleet is { } record)
            record.MiningSlot = null;
        DockedFleet = null;
    }
}
