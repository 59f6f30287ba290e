using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The player's own fleets and ships. It brings together what the server says of them in several places, and works out from that
/// what state each fleet is in.
/// </summary>
public partial class FleetService : GSService
{
    public const float DefaultTickStep = 0.33f;

    const int FleetCapacity = 6;
    const int ShipCapacity = 108;

    readonly Dictionary<long, PlayerFleet> _playerFleetServerData = new(FleetCapacity);
    readonly Dictionary<long, FleetPlayerData> _playerFleets = new(FleetCapacity);
    readonly List<FleetPlayerData> _playerFleetCacheList = new(FleetCapacity);
    readonly Dictionary<long, Ship> _playerShips = new(ShipCapacity);
    readonly List<Ship> _playerShipCacheList = new(ShipCapacity);
    readonly PlayerFleetEventContainer _eventsContainer = new(FleetCapacity);
    INewFlagsHandler<NewFlagType>? _newFlagsHandler;
    PrestigeData? _prestigeData;
    UserProfile? _localProfile;

    public FleetService(ServerContext ctx) : base(ctx) => _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);

    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    JobService JobService => field ??= Services.GetRequiredService<JobService>();
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();
    GameService GameService => field ??= Services.GetRequiredService<GameService>();
    ThreatLevelService ThreatLevelService => field ??= Services.GetRequiredService<ThreatLevelService>();
    InventoryService InventoryService => field ??= Services.GetRequiredService<InventoryService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();
    TerritoryCaptureService TerritoryCaptureService => field ??= Services.GetRequiredService<TerritoryCaptureService>();
    ActivatedAbilityService ActivatedAbilityService => field ??= Services.GetRequiredService<ActivatedAbilityService>();
    ForbiddenTechService ForbiddenTechService => field ??= Services.GetRequiredService<ForbiddenTechService>();
    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();
    WaveDefenseService WaveDefenseService => field ??= Services.GetRequiredService<WaveDefenseService>();

    PrestigeData? PrestigeData => _prestigeData ?? (SpecService.TryGetPrestigeData(out _prestigeData) ? _prestigeData : null);

    public Ship? GetShip(long shipId) => _playerShips.GetValueOrDefault(shipId);
    public FleetPlayerData? GetFleetPlayerData(long fleetId) => _playerFleets.GetValueOrDefault(fleetId);
    public List<Ship> GetAllPlayerShips() => _playerShipCacheList;

    /// <summary>The fleets stand in the order of their drydocks.</summary>
    public List<FleetPlayerData> GetAllPlayerFleets() => _playerFleetCacheList;

    public int GetNumOwnedShips() => _playerShips.Count;
    public List<Ship> GetIdleShips() => _playerShipCacheList.FindAll(static ship => ship.Fleet == null);
    public List<Ship> GetPlayerShipsByHullId(long hullId) => _playerShipCacheList.FindAll(ship => ship.HullId == hullId);
    public FleetPlayerData? GetFleetPlayerDataForShip(long shipId) => GetShip(shipId)?.Fleet;
    public FleetPlayerData? GetFleetPlayerDataForDryDockID(int drydockId) => _playerFleetCacheList.Find(fleet => fleet.DrydockID == drydockId);
    public List<Officer?>? GetAllOfficersOnFleet(long fleetId) => GetFleetPlayerData(fleetId)?.FleetOfficers;
    public bool AnyPlayerFleetsDeployed() => _playerFleetCacheList.Exists(static fleet => !fleet.IsHome);
    public bool IsPlayerFleet(long fleetId) => _playerFleets.ContainsKey(fleetId);
    public long? FindFleetByShip(long shipId) => GetFleetPlayerDataForShip(shipId)?.ID;

    public bool IsPrestigeShip(long hullId) => PrestigeData?.PrestigeData_.ContainsKey(hullId) == true;

    /// <param name="nodes">Empty as long as nobody knows which ships have any.</param>
    public bool TryGetPrestigeResearchNodes(long hullId, [NotNullWhen(true)] out IList<long>? nodes)
    {
        nodes = PrestigeData == null ? [] : PrestigeData.PrestigeData_.TryGetValue(hullId, out var research) ? research.ResearchIds : null;
        return nodes is { Count: > 0 };
    }

    public void EvaluateFleetState(FleetPlayerData fleetPlayerData)
    {
        if (fleetPlayerData.EvaluateState())
        {
            fleetPlayerData.UpdateActionData(this, ResourcesService, JobService, BuffService);
            _eventsContainer.AddFleetStateChanged(fleetPlayerData);
            _gateKeeper.ForceUpdateThisFrame = true;
        }

        fleetPlayerData.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        _newFlagsHandler = (INewFlagsHandler<NewFlagType>?)ctx.Internals.NewFlagsHandler;
        Models.RegisterModelListener<PlayerFleets>(HandlePlayerFleetsUpdate);
        Models.RegisterModelListener<PlayerShips>(HandlePlayerShipsUpdate);
        Hear(ref JobEvents.JobCreatedEvent, OnJobCreated);
        Hear(ref JobEvents.UserJobsStateChangedEvent, OnJobsStateChanged);
        Hear(ref JobEvents.JobDiscardedEvent, OnJobDiscarded);
        if (_newFlagsHandler != null)
            Hear(ref _newFlagsHandler.NewFlagClearedEvent, ClearNewFlag);
        Hear(ref StatusEffectEvents.StatusEffectRemovedEvent, OnStatusEffectRemoved);
        Hear(ref DeploymentEvents.OnCourseStartEvent, OnCourseUpdated);
        Hear(ref DeploymentEvents.OnCourseEndEvent, OnCourseUpdated);
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnDeployedFleetsUpdated);
        Hear(ref DeploymentEvents.OnFleetsDisposedEvent, OnDeployedFleetsDeleted);
        Hear(ref StarbaseEvents.PlayerStarbaseUpdated, OnPlayerStationUpdated);
        Hear(ref NotificationsEvents.NotificationsChangedEvent, NotificationsChangedEventHandler);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, RecalculateFleetBuffs);
        Hear(ref ArmadaEvents.SystemArmadasRemovedEvent, SystemArmadaRemovedEventHandler);
        Hear(ref SlotEvents.SlotsOfTypeUpdatedEvent, OnSlotOfTypeUpdatedEventHandler);
        Hear(ref InventoryEvents.ForbiddenTechInventoryUpdatedEvent, OnForbiddenTechsUpdated);
        Hear(ref UserProfileService.OnAboutToSetLocalProfile, OnAboutToSetLocalProfile);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<PlayerFleets>(HandlePlayerFleetsUpdate);
        Models.UnregisterModelListener<PlayerShips>(HandlePlayerShipsUpdate);
    }

    protected override void Tick()
    {
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        for (var i = 0; i < _playerFleetCacheList.Count; i++)
        {
            var fleet = _playerFleetCacheList[i];
            if (fleet.Tick())
                _eventsContainer.AddFleetStateChanged(fleet);
            fleet.FireEvents();
        }

        var (wantsSync, wantsFullSync) = (false, false);
        foreach (var fleet in _eventsContainer.StateChangedFleets)
        {
            // A fleet that was never anywhere else has just come with a sync.
            wantsSync |= fleet.PreviousState == FleetState.Battling || fleet.CurrentState == FleetState.Docked && fleet.PreviousState != FleetState.Unknown;
            wantsFullSync |= NeedsRepairQuote(fleet);
        }

        _eventsContainer.FireEvents(this);
        if (wantsFullSync)
            GameService.ImmediateFullSync();
        else if (wantsSync)
            GameService.ScheduleSyncForNow();
    }

    /// <summary>Only the server knows what a repair costs, and it hasn't said so yet.</summary>
    bool NeedsRepairQuote(FleetPlayerData fleet) =>
        (fleet.Ship?.IsDestroyed == true || fleet.CurrentState == FleetState.Docked && fleet.IsDamaged) && !GetRepairCost(fleet.ID).Valid;
}
