/*
 * Follows the mining data of one node and shows the matching mine under it. Setup takes the node's
 * data from the cache or waits for the system's mines to be updated; from then on the node's own
 * event reports changes. A change of the first slot's resource asks MineSpawnHandler for a new
 * object, which TakeMine may receive at once or much later. The slot's flags and a timer for its
 * depletion keep the highlight up to date.
 */
using System.Collections;

namespace Vantro.Orvex.Universe;

/// <summary>Shows the mine of a place in a system: that of its first slot, and whether something is left there.</summary>
public class MineRoot : BuildingBlock
{
    const float SecondsAfterDepletion = 0.2f;

    SceneObject? mineObjectInstance;
    Mining? miningInstance;
    MiningNodeData? miningNodeData;
    MiningSlotData? miningSlotData;
    Routine? depletion;
    /// <summary>
    /// Resource of the mine last asked for, which may still be loading; -1 for none, or for a slot
    /// without PointData.
    /// </summary>
    long currentMiningSlotResourceId = -1;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Mining;

    public void SystemMinesUpdatedEventHandler()
    {
        MiningEvents.SystemMinesUpdatedEvent -= SystemMinesUpdatedEventHandler;
        GetData();
    }

    public void GetData()
    {
        if (node != null && MiningManager.Instance.GetCachedNodeData(node.Address.NodeID) is { } data)
            OnMineNodeSuccess(data);
    }

    /// <summary>
    /// Slot and mine arrive in either order, so both SetNewMineSlot and TakeMine call this, and it
    /// does nothing until the two are there.
    /// </summary>
    public void UpdateMineResourceHighlight()
    {
        if (miningInstance != null && miningSlotData != null)
            miningInstance.SetMineState(miningSlotData.SlotResourceData is { Amount: > 0 });
    }

    public void UpdateMineResourceHighlight(int dirtyFlags) => UpdateMineResourceHighlight();

    protected override void Setup()
    {
        base.Setup();
        hasUpdatedOnce = hasLateUpdatedOnce = true;
        if (node is not { ParsedAttributes.Mineable: true })
            return;

        if (MiningManager.Instance.CurrentCachedSystemId == node.Address.System)
            GetData();
        // Comes after GetData, because it subscribes only while there is no node data.
        ListenToSystem();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!isCreated)
            return;

        ListenToSystem();
        // Passing the data already held renews the subscription that Leave dropped.
        ListenToNode(miningNodeData);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Leave();
    }

    protected override void OnDestroyed()
    {
        // Must run before miningNodeData is cleared, since it unsubscribes through that field.
        Leave();
        SetNewMineSlot(null);
        miningNodeData = null;
        DestroyMine();
        base.OnDestroyed();
    }

    void ListenToSystem()
    {
        // Removing first keeps repeated calls from subscribing twice.
        MiningEvents.SystemMinesUpdatedEvent -= SystemMinesUpdatedEventHandler;
        if (miningNodeData == null)
            MiningEvents.SystemMinesUpdatedEvent += SystemMinesUpdatedEventHandler;
    }

    void ListenToNode(MiningNodeData? data)
    {
        if (miningNodeData != null)
            miningNodeData.OnNodesUpdatedEvent -= HandleMineNodesUpdate;
        miningNodeData = data;
        if (data != null)
            data.OnNodesUpdatedEvent += HandleMineNodesUpdate;
    }

    void Leave()
    {
        MiningEvents.SystemMinesUpdatedEvent -= SystemMinesUpdatedEventHandler;
        if (miningNodeData != null)
            miningNodeData.OnNodesUpdatedEvent -= HandleMineNodesUpdate;
    }

    void OnMineNodeSuccess(MiningNodeData data)
    {
        MiningEvents.SystemMinesUpdatedEvent -= SystemMinesUpdatedEventHandler;
        ListenToNode(data);
        HandleMineNodesUpdate();
    }

    void HandleMineNodesUpdate()
    {
        if (miningNodeData is not { MiningSlots: [var slot, ..] })
        {
            DestroyMine();
            return;
        }

        var resource = slot.SlotData.PointData?.ResourceID ?? -1;
        // Done even when the resource is unchanged: a new slot object needs its own subscription
        // and timer, while the mine can stay.
        SetNewMineSlot(slot);
        if (resource == currentMiningSlotResourceId)
            return;

        // Set before the request, as a loaded model calls TakeMine right away, and that destroys a
        // mine whose resource isn't the current one.
        currentMiningSlotResourceId = resource;
        var spawner = NavigationSectionManager.Instance.OrNull()?.GetComponentInChildren<MineSpawnHandler>(true);
        if (spawner != null)
            spawner.GetMineInstance(slot, mine => TakeMine(mine, resource));
    }

    void TakeMine(SceneObject mine, long resource)
    {
        // The place may have gone meanwhile, or have another mine by now.
        if (this == null || resource != currentMiningSlotResourceId)
        {
            Destroy(mine);
            return;
        }

        // The old mine stays in view until its successor is here. This also clears up when the
        // resource went from 7 to 9 and back to 7 during loading, and both requests for 7 are
        // answered.
        Destroy(mineObjectInstance);
        mineObjectInstance = mine;
        mine.Transform.SetParent(Transform, false);
        if (mine.GetComponentInChildren<RockField>() is { } rocks)
            Transform.Parent!.GetComponentsInChildren<RockField>().ForEach(field => field.TakeAfter(rocks));
        miningInstance = mine.GetComponent<Mining>();
        if (miningInstance != null)
            miningInstance.ImportParameters(null, BuildingBlockState.SystemView);
        UpdateMineResourceHighlight();
    }

    void SetNewMineSlot(MiningSlotData? slot)
    {
        miningSlotData?.DirtyFlagsObservable.Unsubscribe(UpdateMineResourceHighlight);
        miningSlotData = slot;
        // The old timer belongs to the slot that was just replaced.
        StopRoutine(depletion);
        if (slot == null)
            return;

        slot.DirtyFlagsObservable.Subscribe(UpdateMineResourceHighlight);
        UpdateMineResourceHighlight();
        var left = slot.TimeToDepletion();
        // With 12 seconds left, the highlight is looked at again after 12.2.
        if (left > 0)
            depletion = StartRoutine(UpdateAfter(left + SecondsAfterDepletion));
    }

    IEnumerator UpdateAfter(float seconds)
    {
        yield return seconds;
        UpdateMineResourceHighlight();
    }

    void DestroyMine()
    {
        // Makes TakeMine turn away a mine that is still loading, and lets the same resource be
        // asked for again.
        currentMiningSlotResourceId = -1;
        Destroy(mineObjectInstance);
        (mineObjectInstance, miningInstance) = (null, null);
    }
}
