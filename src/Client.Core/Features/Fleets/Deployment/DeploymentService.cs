using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// All fleets in space that the client knows of: the player's own, and the others of the system on view. Replies bring
/// whole lists, pushes single changes. What happened in a frame is announced at its end, through <see cref="DeploymentEvents"/>.
/// </summary>
public partial class DeploymentService : GSService
{
    public const int LocalPlayerFleetCapacity = 6;
    public const int NonLocalPlayerFleetCapacity = 300;
    public const float DefaultTickStep = 0;

    const long NoSystem = -1;

    readonly HashSet<long> _removedFleetIds = new();
    readonly DeployedFleetSet[] _deployedFleetSets =
    [
        new(DeployedFleetSegment.LocalPlayer, LocalPlayerFleetCapacity),
        new(DeployedFleetSegment.NonLocalPlayer, NonLocalPlayerFleetCapacity)
    ];

    readonly Dictionary<long, FleetDeployedData> _allDeployedFleets = new(LocalPlayerFleetCapacity + NonLocalPlayerFleetCapacity);
    readonly FleetEventContainer _fleetEventsContainer = new(NonLocalPlayerFleetCapacity);
    long _activeSystem = NoSystem;
    bool _isNonLocalPlayerFleetsDirty;
    bool _isLocalPlayerFleetsLoaded;
    bool _configSet;

    public DeploymentService(ServerContext ctx) : base(ctx) => Begin();

    DeployedFleetSet OwnFleets => _deployedFleetSets[(int)DeployedFleetSegment.LocalPlayer];
    DeployedFleetSet OtherFleets => _deployedFleetSets[(int)DeployedFleetSegment.NonLocalPlayer];

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    ArmadaService ArmadaService => field ??= Services.GetRequiredService<ArmadaService>();
    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();
    ThreatLevelService ThreatLevelService => field ??= Services.GetRequiredService<ThreatLevelService>();
    GameService GameService => field ??= Services.GetRequiredService<GameService>();

    public FleetDeployedData? GetDeployedFleet(long fleetId) => _allDeployedFleets.GetValueOrDefault(fleetId);
    public bool TryGetDeployedFleet(long fleetId, [NotNullWhen(true)] out FleetDeployedData? fleet) => _allDeployedFleets.TryGetValue(fleetId, out fleet);
    public bool IsKnownFleet(long fleetId) => _allDeployedFleets.ContainsKey(fleetId);

    /// <summary>A view that changes with the fleets.</summary>
    public IReadOnlyCollection<FleetDeployedData> GetDeployedFleets(DeployedFleetScope scope) => scope switch
    {
        DeployedFleetScope.All => _allDeployedFleets.Values,
        DeployedFleetScope.NonLocalPlayer => OtherFleets.Fleets,
        _ => OwnFleets.Fleets
    };

    public DeployedFleetType GetFleetType(long fleetId) => TryGetDeployedFleet(fleetId, out var fleet) ? fleet.FleetType : DeployedFleetType.Player;

    public int CalculateFleetTotalPower(long fleetId) => TryGetDeployedFleet(fleetId, out var fleet)
        ? fleet.Strength
        : throw new ThreatLevelException($"Deployed fleet not found for id {fleetId}");

    /// <summary>How hard a fight with the target would be.</summary>
    public FleetComparisonData CompareFleetData(FleetPlayerData? fleetPlayerData, FleetDeployedData targetFleet) => new(fleetPlayerData, targetFleet,
        fleetPlayerData == null || targetFleet == null ? ThreatLevel.Unknown : ThreatLevelService.CalculateDeployedThreatLevel(fleetPlayerData.ID, targetFleet.ID));

    /// <summary>The longest jump that the fleet can make.</summary>
    public double GetFleetWarpDistance(long fleetId) => TryGetDeployedFleet(fleetId, out var fleet)
        ? fleet.GetStat(StatType.WarpDistance).CurrentValue
        : FleetService.GetFleetPlayerData(fleetId)?.GetStat(StatType.WarpDistance).CurrentValue ?? 0;

    /// <summary>Whoever isn't a player has the level at the end of its user id.</summary>
    public static int ExtractNonPlayerLevel(string userId) =>
        userId?.LastIndexOf('_') is >= 0 and var at && int.TryParse(userId.AsSpan(at + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int level) ? level : 0;

    public TreeNode? FindTreeNode(long nodeId) => GameWorldService.GalaxyLoaded ? GameWorldService.GetTreeNode(nodeId) : null;

    public void UpdateQuickScanData(QuickScanFleetDataJSON? result)
    {
        if (result?.ScanResult is not { } scan || !TryGetDeployedFleet(scan.TargetFleetId, out var fleet) || !fleet.IsQuickScanDataTooOld)
            return;

        fleet.LatestQuickScanData = result;
        if (result.Faction != null)
            fleet.FactionData = result.Faction;
        fleet.OnQuickScanDataUpdated.Raise();
    }

    /// <summary>Removes another fleet that is gone. The player's own leave with their list.</summary>
    public void RemoveDeployedFleet(long fleetId, FleetRemovalReason removalReason)
    {
        if (FleetService.IsPlayerFleet(fleetId) || !IsKnownFleet(fleetId))
            return;
        RemoveFleet(OtherFleets, fleetId, removalReason == FleetRemovalReason.None ? ReasonOf(fleetId, DamageSources.NotSet) : removalReason);
    }

    /// <summary>Forgets the other fleets.</summary>
    public void ClearCache()
    {
        RemoveAll(OtherFleets);
        _queuedRealtimePayloads.Clear();
        _deletionTimes.Clear();
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Hear(ref SystemEvents.ActiveSystemChangedEvent, HandleActiveSystemChange);
        Models.RegisterModelListener<DeployedFleets>(HandleDeployedFleetUpdate);
        Models.RegisterModelListener<MyDeployedFleets>(HandlePlayerDeployedFleetsUpdate);
        Hear(ref StrikeEvents.StrikeCompleteEvent, StrikeCompleteEventHandler);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<DeployedFleets>(HandleDeployedFleetUpdate);
        Models.UnregisterModelListener<MyDeployedFleets>(HandlePlayerDeployedFleetsUpdate);
    }

    protected override void Tick()
    {
        if (_isNonLocalPlayerFleetsDirty)
            _gateKeeper.ForceUpdateThisFrame = true;
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        if (!_configSet && SpecService.GetNavigationConfig() is { } config)
        {
            FleetDeployedData.UpdateSpeedModifiers(config.GlobalImpulseSpeedModifier, config.GlobalWarpSpeedModifier);
            _configSet = true;
        }

        foreach (var set in _deployedFleetSets)
            for (int i = 0; i < set.FleetCount; i++)
                set.Fleets[i].Tick(_fleetEventsContainer);
        _fleetEventsContainer.FireEvents();
        _isNonLocalPlayerFleetsDirty = false;
    }

    void Begin()
    {
        ListenToPushes();
        _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);
    }

    void HandleDeployedFleetUpdate(GSModel model)
    {
        Merge(OtherFleets, ((DeployedFleets)model).Fleets);
        _isNonLocalPlayerFleetsDirty = true;
        ApplyHeldBackPushes();
    }

    void HandlePlayerDeployedFleetsUpdate(GSModel model)
    {
        if (model is not MyDeployedFleets { Fleets: { } fleets })
            return;
        Merge(OwnFleets, fleets);
        _isLocalPlayerFleetsLoaded = true;
    }

    void HandleActiveSystemChange(long systemId)
    {
        _activeSystem = systemId;
        if (systemId == NoSystem)
            ClearCache();
    }

    void StrikeCompleteEventHandler(StrikeData strike)
    {
        if (strike.TargetDestroyed)
            RemoveDeployedFleet(strike.TargetFleetId, FleetRemovalReason.Destroyed);
    }

    /// <summary>Takes over a list that names every fleet of its kind.</summary>
    void Merge(DeployedFleetSet set, Dictionary<long, DeployedFleetJSON> received)
    {
        _removedFleetIds.UnionWith(set.FleetIds);
        foreach (var fleet in received?.Values ?? Enumerable.Empty<DeployedFleetJSON>())
        {
            Merge(set, fleet);
            _removedFleetIds.Remove(fleet.FleetId);
        }

        foreach (long fleetId in _removedFleetIds)
            if (!IsOvertaken(GameService.LastSyncServerTime, LastWordOf(fleetId)))
                RemoveFleet(set, fleetId, FleetRemovalReason.None);
        _removedFleetIds.Clear();
    }

    void Merge(DeployedFleetSet set, IDeployedFleet received)
    {
        if (IsOvertaken(received.LastUpdateDateTime, LastWordOf(received.FleetId)))
            return;
        if (set.Contains(received.FleetId))
            UpdateFleet(set, received);
        else
            AddFleet(set, received);
    }

    void AddFleet(DeployedFleetSet set, IDeployedFleet received)
    {
        bool isOwn = set == OwnFleets;
        if (!ShouldTrack(received, isOwn) || IsKnownFleet(received.FleetId))
            return;

        var fleet = CreateFleetDeployedData(received);
        _allDeployedFleets.Add(received.FleetId, fleet);
        set.AddFleet(fleet);
        if (isOwn)
        {
            fleet.FleetOfficers = FleetService.GetAllOfficersOnFleet(received.FleetId);
            // Ordered before the fleet was in space.
            if (_engagedCourses.TryGetValue(received.FleetId, out var course) && course.Type == CourseType.Engaged)
                fleet.EngagePlannedCourse(course, _fleetEventsContainer, course.TargetAction);
            if (_isLocalPlayerFleetsLoaded)
                _fleetEventsContainer.AddPlayerFleetUpdated(fleet);
        }

        if (isOwn)
            UpdateFleetRating(fleet);
        else
            RateWhenAsked(fleet);
        _fleetEventsContainer.AddFleetAdded(fleet);
        _fleetEventsContainer.AddFleetUpdated(fleet);
        if (fleet.ActiveCourse != null)
            _fleetEventsContainer.AddCourseStarted(fleet.ActiveCourse);
    }

    void UpdateFleet(DeployedFleetSet set, IDeployedFleet received)
    {
        bool isOwn = set == OwnFleets;
        if (!ShouldTrack(received, isOwn))
        {
            RemoveFleet(set, received.FleetId, received.IsDestroyed ? FleetRemovalReason.Destroyed : ReasonOf(received.FleetId, DamageSources.NotSet));
            return;
        }

        if (!TryGetDeployedFleet(received.FleetId, out var fleet))
            return;
        if (isOwn)
            UpdateFleetRating(fleet);
        fleet.UpdateDeployedFleet(GameWorldService, ArmadaService, this, ResourcesService, received, isOwn, _fleetEventsContainer);
        _fleetEventsContainer.AddFleetUpdated(fleet);
        if (!isOwn && fleet.HasActiveStatusEffect(StatusEffectType.Cloaked) && !fleet.IsDetected)
            LoseCloakedTarget(fleet.ID);
    }

    void RemoveFleet(DeployedFleetSet set, long fleetId, FleetRemovalReason reason)
    {
        if (!_allDeployedFleets.TryGetValue(fleetId, out var fleet))
            return;
        set.RemoveFleet(fleet);
        Forget(fleet, reason);
    }

    void RemoveAll(DeployedFleetSet set)
    {
        foreach (var fleet in set.Fleets)
            Forget(fleet, FleetRemovalReason.None);
        set.Clear();
    }

    void Forget(FleetDeployedData fleet, FleetRemovalReason reason)
    {
        _allDeployedFleets.Remove(fleet.ID);
        fleet.RemovalReason = reason;
        _fleetEventsContainer.AddFleetDisposed(fleet);
        if (fleet.ActiveCourse != null)
            _fleetEventsContainer.AddCourseRemoved(fleet.ActiveCourse);
    }

    void LoseCloakedTarget(long fleetId)
    {
        foreach (var course in _engagedCourses.Values)
            if (course.TargetDeployedFleetId == fleetId)
                _fleetEventsContainer.AddCourseTargetCloaked(course);
        foreach (var course in _plannedCourses.Values)
            if (course.TargetDeployedFleetId == fleetId)
                _fleetEventsContainer.AddCourseTargetCloaked(course);
    }

    bool ShouldTrack(IDeployedFleet received, bool isOwn)
    {
        bool isDestroyed = received.IsDestroyed && received.State is not (DeployedFleetState.Battling or DeployedFleetState.PreBattle);
        // A wreck drifts where the hazard hit it.
        if (isDestroyed && received.CauseOfDestruction == DamageSources.Hazard)
            return true;
        return received.IsActive && !isDestroyed && (isOwn || received.NodeAddress?.System == _activeSystem);
    }

    FleetRemovalReason ReasonOf(long fleetId, DamageSources cause)
    {
        if (cause == DamageSources.Hazard)
            return FleetRemovalReason.Hazard;
        var fleet = GetDeployedFleet(fleetId);
        if (fleet?.CurrentlyBattling == true)
            return FleetRemovalReason.Destroyed;
        return fleet?.ActiveCourse != null ? FleetRemovalReason.Recalled : FleetRemovalReason.ExitedActiveSystem;
    }
}
