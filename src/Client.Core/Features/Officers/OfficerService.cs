/*
 * Keeps the player's officers in step with what the server sends, and posts the player's orders
 * about them. RefreshOfficer does the first: its dirty flags decide which derived parts are
 * renewed, and the handler for changed fleets calls it again with FleetState alone. The orders
 * build a request, post it through the Dispatcher and hand on the callbacks; they change no
 * officer themselves. The total level is recomputed when a sync completes, and raises an event
 * only if it differs.
 */
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's officers: their seats, their presets and their traits.</summary>
public class OfficerService(ServerContext ctx) : BaseOfficerService(ctx)
{
    /// <summary>
    /// The DataMember names, not the field names, are the keys of the serialised request, so a
    /// field can be renamed as long as its Name stays.
    /// </summary>
    [DataContract]
    struct FleetOfficerAssignmentRequest
    {
        [DataMember(Name = "officer_ids")] public List<long> OfficerIds;
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    /// <summary>
    /// Serves both assigning and selling. Each caller sets only what it needs, and the other fields
    /// keep 0 or null.
    /// </summary>
    [DataContract]
    struct OfficerRequest
    {
        [DataMember(Name = "officer_id")] public long OfficerId;
        [DataMember(Name = "officer_ids")] public List<long> OfficerIds;
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    [DataContract]
    struct SaveOfficerPresetRequest
    {
        [DataMember(Name = "name")] public string PresetName;
        [DataMember(Name = "officer_ids")] public List<long> OfficerIds;
        [DataMember(Name = "order")] public int Order;
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    /// <summary>The levels of all officers of the player together, without the commanders.</summary>
    public long CurrentTotalOfficerLevel
    {
        get;
        set
        {
            // An unchanged total stays silent, and so does a first total of 0, which equals the
            // initial value.
            if (field == value)
                return;
            // Stored before the event, so that a listener who reads the property finds the new
            // total.
            field = value;
            OfficerEvents.TriggerTotalOfficerLevelUpdateEvent(value);
        }
    }

    /// <summary>
    /// Without an officer inventory the total is 0. Levels of 5, 12 and 20 give 37.
    /// </summary>
    public void UpdateCurrentTotalOfficerLevel() =>
        CurrentTotalOfficerLevel = InventoryService.GetInventory(InventoryId.Officers) is { } officers ? GetOfficerItems(officers).Sum(static item => (long)(item.Officer?.Level ?? 0)) : 0;

    public override Officer? GetOfficerById(long officerId) => InventoryService.GetOfficerById(officerId);

    public override List<ResourceData> GetDefaultCurrencies()
    {
        // Filled once the currency can be found; until then the list stays empty and the next call
        // tries again. Callers get the shared list itself, so whatever they add stays in it.
        if (_defaultCurrencies.Count == 0 && GetOfficerExchangeCurrency() is { } currency)
            _defaultCurrencies.Add(currency);
        return _defaultCurrencies;
    }

    public ResourceData? GetOfficerExchangeCurrency() => GetStandardLevelUpCurrency();

    public override void RefreshOfficer(Officer officer, int dirtyFlags)
    {
        base.RefreshOfficer(officer, dirtyFlags);
        if ((dirtyFlags & Officer.DirtyFlagsConsts.FleetState) != 0)
            officer.UpdateFleetState();
        if ((dirtyFlags & (Officer.DirtyFlagsConsts.LEVEL | Officer.DirtyFlagsConsts.RANK_INDEX | Officer.DirtyFlagsConsts.ActiveTraits)) != 0)
            officer.UpdateUpgradeTraitActionData(ResourceService);
        // Runs whatever the flags are, unlike the steps around it.
        GiveAbilities(officer);
        // The lookup can come before the fleet is known; PlayerFleetsChangedEventHandler then
        // fills the gap.
        if ((dirtyFlags & Officer.DirtyFlagsConsts.ASSIGNED_FLEET_ID) != 0)
            officer.AssignedFleet = officer.AssignedFleetId != 0 ? Services.GetRequiredService<FleetService>().GetFleetPlayerData(officer.AssignedFleetId) : null;
        // Only clears: any ID other than 0 leaves the reference as it is.
        if ((dirtyFlags & Officer.DirtyFlagsConsts.AWAY_ASSIGNMENT_INSTANCE_ID) != 0 && officer.AwayAssignmentInstanceId == 0)
            officer.AwayAssignment = null;
    }

    /// <param name="officerIDs">By seat; -1 for an empty one.</param>
    public void AssignFleetOfficers(long fleetId, List<long> officerIDs, CallbackContainer<long> callbacks) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.ASSIGN_FLEET_OFFICERS, SyncLevel.Regular, new FleetOfficerAssignmentRequest { OfficerIds = officerIDs, FleetId = fleetId }),
        callbacks, () => fleetId);

    /// <summary>
    /// Wraps the seats in a dictionary of one entry for the overload below, which reads only the
    /// values, so shipId doesn't reach the request.
    /// </summary>
    public void AssignOfficers(long fleetId, long shipId, List<long?> officerAssignments, long commanderID, CallbackContainer<long> callbacks) =>
        AssignOfficers(fleetId, new Dictionary<long, List<long?>> { [shipId] = officerAssignments }, 0, callbacks);

    /// <summary>Takes the officers of all ships one after the other, without empty seats.</summary>
    public void AssignOfficers(long fleetId, IDictionary<long, List<long?>> officerAssignments, long commanderID, CallbackContainer<long> callbacks) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.ASSIGN_FLEET_OFFICERS, SyncLevel.Regular, new OfficerRequest
        {
            OfficerIds = officerAssignments.Values.SelectMany(static seats => seats).Where(static seat => seat.HasValue).Select(static seat => seat!.Value).ToList(), FleetId = fleetId
        }),
        callbacks, () => fleetId);

    public void SaveOfficerPreset(string presetName, int order, long slotId, List<long> officerIds, CallbackContainer<int> callbacks) => Services.GetRequiredService<SlotService>().Order(
        Dispatcher.PostToGame(GameServerEndpoints.ASSIGN_OFFICER_PRESET, SyncLevel.None,
            new SaveOfficerPresetRequest { PresetName = presetName, OfficerIds = officerIds, Order = order, SlotId = slotId }),
        SlotType.OfficerPreset, 1, callbacks);

    /// <summary>
    /// The result is looked up by ID in the inventory, so callers get the player's own object and
    /// not a copy made here.
    /// </summary>
    public void LevelUpTrait(long officerId, CallbackContainer<Officer> callbacks) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.UPGRADE_OFFICER_TRAIT, SyncLevel.Regular, new OfficerIdRequest { OfficerId = officerId }),
        callbacks, () => InventoryService.GetOfficerById(officerId)!);

    /// <summary>
    /// The callbacks get the very list that was passed in, so it shouldn't be changed in the
    /// meantime.
    /// </summary>
    public void SellOfficers(List<long> officerIds, CallbackContainer<List<long>> callbacks) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.SELL_OFFICERS, SyncLevel.None, new OfficerRequest { OfficerIds = officerIds }), callbacks, () => officerIds);

    /// <summary>Lists all officers but the commanders.</summary>
    public List<InventoryItem> GetOfficerItems(Inventory officerInventory) =>
        officerInventory.Items.Where(static item => item.Officer?.Spec?.OfficerType == OfficerType.RegularOfficer).ToList();

    protected override void RegisterEvents(ServerContext ctx)
    {
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, PlayerFleetsChangedEventHandler);
        Hear(ref GameEvents.SyncCompletedEvent, UpdateCurrentTotalOfficerLevel);
    }

    // What they may do depends on where they are. A new fleet may be told of after those who serve there.
    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets)
    {
        foreach (var fleet in fleets)
        {
            foreach (var officer in fleet.FleetOfficersWithLockedCrew.OfType<Officer>())
            {
                // Fills only a missing reference, and only if the officer's own ID names this
                // fleet.
                if (officer.AssignedFleet == null && officer.AssignedFleetId == fleet.ID)
                    officer.AssignedFleet = fleet;
                RefreshOfficer(officer, Officer.DirtyFlagsConsts.FleetState);
            }
        }
    }
}
