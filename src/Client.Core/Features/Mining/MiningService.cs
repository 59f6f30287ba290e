using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>The mines of the systems that were watched last, and who mines there.</summary>
public class MiningService : GSService
{
    const int InitialNodeCacheSize = 50;
    const long NoSystem = -1;

    List<MiningSlotData> _newSlots = new(20);
    List<MiningSlotData> _outdatedSlots = new(20);
    readonly List<MiningSlotData> _changedSlots = new(20);

    /// <summary>A ring: a new mine takes the place of the oldest.</summary>
    MiningNodeData[] _nodeCache = new MiningNodeData[InitialNodeCacheSize];

    int _nodeCacheIndex;

    public MiningService(ServerContext ctx) : base(ctx) => ListenToPushes();

    public long CurrentCachedSystemId { get; private set; } = NoSystem;

    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();

    /// <summary>All mines that are known.</summary>
    public IEnumerable<MiningNodeData> CachedNodes => _nodeCache.OfType<MiningNodeData>();

    public MiningNodeData? GetCachedNodeData(long nodeId) => Array.Find(_nodeCache, mine => mine?.Address.NodeID == nodeId);

    /// <returns>The same mine; while others are at it, or have emptied it, one beside it that has the same.</returns>
    public long FindFree(long nodeId) => GetCachedNodeData(nodeId) is not { IsFree: false } taken ? nodeId
        : CachedNodes.FirstOrDefault(mine => mine.IsFree && mine.ResourceId == taken.ResourceId && mine.Address.System == taken.Address.System)?.Address.NodeID ?? nodeId;

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<SystemMineNodes>(HandleSystemMineNodes);
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, HandleUserProfilesUpdated);
        Hear(ref DeploymentEvents.OnFleetsAddedEvent, HandleFleetsAdded);
    }

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<SystemMineNodes>(HandleSystemMineNodes);

    void ListenToPushes() => Services.GetService<RealtimeService>()?.RegisterDataByTargetListener("dock_point_data:change", HandleMiningRTCUpdate);

    void HandleSystemMineNodes(GSModel model)
    {
        if (SystemService.ActiveSystemId == NoSystem || SystemService.IsContentOutdated)
            return;

        CurrentCachedSystemId = SystemService.ActiveSystemId;
        var mines = ((SystemMineNodes)model).Mines;
        if (mines.Count > _nodeCache.Length)
            Array.Resize(ref _nodeCache, mines.Count);
        foreach (var (id, slots) in mines)
            AttachDerivedData(Take(new MiningNode(slots), new NodeAddress(CurrentCachedSystemId, id)));
        FireSlotEvents();
        MiningEvents.TriggerSystemMinesUpdatedEvent();
    }

    void HandleMiningRTCUpdate(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload.Data))
            JsonParser.Parse<MiningSlot>(payload.Data, slot =>
            {
                if (slot == null)
                {
                    Debug.LogError("HandleMiningRTCUpdate: Slot is empty");
                    return;
                }

                if (GetCachedNodeData(slot.ParentID) is { } mine)
                {
                    // The other slots stay as they are.
                    var slots = mine.MiningSlots.ConvertAll(known => known.ID == slot.SlotID ? slot : known.SlotData);
                    if (!slots.Contains(slot))
                        slots.Add(slot);
                    mine.UpdateNodeData(new MiningNode(slots), ref _outdatedSlots, ref _newSlots);
                    AttachDerivedData(mine);
                }

                FireSlotEvents();
            });
    }

    MiningNodeData Take(MiningNode node, NodeAddress address)
    {
        if (Array.Find(_nodeCache, mine => mine != null && mine.Address == address) is { } known)
        {
            known.UpdateNodeData(node, ref _outdatedSlots, ref _newSlots);
            FireSlotEvents();
            return known;
        }

        _nodeCacheIndex = (_nodeCacheIndex + 1) % _nodeCache.Length;
        return _nodeCache[_nodeCacheIndex] = new MiningNodeData(node, address);
    }

    /// <summary>What is mined, and by whom.</summary>
    void AttachDerivedData(MiningNodeData mine)
    {
        foreach (var slot in mine.MiningSlots)
        {
            var (data, state, fleetBefore) = (slot.SlotData, slot.CurrentState, slot.DockedFleet);
            if (data.DockPointType == DockPointType.MINING && data.PointData != null && ResourcesService.GetResourceSpec(data.PointData.ResourceID) is { } spec)
            {
                if (slot.SlotResourceData?.ID == spec.Id)
                    slot.SlotResourceData.UpdateAmount(data.PointData.Amount);
                else
                    slot.SlotResourceData = new MutableResourceData(spec, data.PointData.Amount);
            }

            if (DeploymentService.TryGetDeployedFleet(data.DeployedFleetId, out var fleet))
            {
                slot.UpdateFleetData(fleet);
                if (fleet.IsLocalPlayer)
                    slot.UserFleetIndex = FleetService.GetFleetPlayerData(fleet.ID)?.Index ?? 0;
            }
            else
            {
                slot.ReleaseFleet();
                slot.UserFleetIndex = 0;
            }

            slot.RefreshState();
            if (slot.CurrentState != state || slot.DockedFleet != fleetBefore)
                _changedSlots.Add(slot);
        }

        mine.FireUpdatedEvent();
    }

    /// <summary>
    /// A mine may name a fleet before anybody hears of that: whoever comes under a cloak is seen only once they work there. Mines of other systems may name one that has left.
    /// </summary>
    void HandleFleetsAdded(List<FleetDeployedData> fleets)
    {
        foreach (var mine in CachedNodes)
            if (mine.MiningSlots.Exists(slot => fleets.Exists(fleet => fleet.ID == slot.SlotData.DeployedFleetId && fleet.Address.InSameSystem(mine.Address))))
                AttachDerivedData(mine);
        FireSlotEvents();
    }

    void FireSlotEvents()
    {
        if (_outdatedSlots.Count > 0 || _newSlots.Count > 0)
            MiningEvents.TriggerNodeDataChangedEvent(_outdatedSlots, _newSlots);
        _outdatedSlots.Clear();
        _newSlots.Clear();
        if (_changedSlots.Count > 0)
            MiningEvents.TriggerSlotDataStateChangedEvent(_changedSlots);
        _changedSlots.Clear();
    }

    void HandleUserProfilesUpdated(IReadOnlyList<UserProfile> profiles)
    {
        if (_nodeCache.SelectMany(static mine => mine?.MiningSlots ?? []).Any(IsWithOneOfThem))
            MiningEvents.TriggerUserProfileUpdatedEvent();

        bool IsWithOneOfThem(MiningSlotData slot) => slot is { DockedFleet: { } fleet, CurrentState: MiningSlotState.Occupied or MiningSlotState.OccupiedAndMining or MiningSlotState.Depleted }
            && profiles.Any(profile => profile.UserId == fleet.UserId);
    }
}
