/*
 * Pairs a mining slot with its parent node for display. Both references come from the primary
 * constructor and stay the same for the object's life, since UpdateSlotData does not replace the
 * slot. State, fleet and rate readings are constants, and only UserFleetIndex and SlotResourceData
 * can be set from outside.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>A slot of a mine as the map shows it: who docks there, what is left, what was taken.</summary>
[NotBuilt]
public class MiningSlotData(MiningNodeData node, MiningSlot slot) : IReactiveObservable
{
    public const int MaxGrade = 5;

    public static class ReactiveFlags
    {
        /// <summary>
        /// Each flag has its own bit, so they combine: Active | Resources is 5. A further flag
        /// would need the next free power of two, 16.
        /// </summary>
        public const int Active = 1;
        public const int State = 2;
        public const int Resources = 4;
        public const int Slots = 8;
    }

    public MiningNodeData ParentNode => node;
    public MiningSlot SlotData => slot;
    public FleetDeployedData DockedFleet => null;
    public MutableResourceData FleetCollectedAmount => null;
    /// <summary>
    /// Equal to CurrentState, so comparing the two shows no transition.
    /// </summary>
    public MiningSlotState PreviousState => MiningSlotState.Unknown;
    public MiningSlotState CurrentState => MiningSlotState.Unknown;
    public long ID => 0;
    public bool IsActive => false;
    public int RequiredMiningComponentGrade => 0;
    public float Rate => 0;
    public UserProfile UserProfile => null;
    public NodeAddress NodeAddress => null;
    public int UserFleetIndex { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable => null;
    /// <summary>
    /// Changed only through its setter; RefreshSlotResources does not write it.
    /// </summary>
    public MutableResourceData SlotResourceData { get; set; }

    public void RefreshSlotResources()
    {
    }

    public float TimeToDepletion() => 0;

    public void RefreshState()
    {
    }

    public void UpdateSlotData(MiningSlot slotData)
    {
    }

    public void UpdateFleetData(FleetDeployedData fleetData)
    {
    }

    public void ReleaseFleet()
    {
    }
}
