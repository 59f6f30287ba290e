using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// How a fleet follows the server's records, and what it does on its own between them. Its state follows one tick after the record.
/// A fleet that has settled costs nothing until a record, an order or somebody's mark wakes it.
/// </summary>
public partial class FleetDeployedData
{
    /// <summary>What the numbers of ships are worth on the map; 0 until the configuration is known.</summary>
    public static float ImpulseModifier { get; private set; }

    /// <inheritdoc cref="ImpulseModifier"/>
    public static float WarpModifier { get; private set; }

    NodeAddress _address = NodeAddress.InvalidAddress;
    Vector3 _currentGalaxyPosition;
    Vector3 _currentSystemPosition;
    Vector3 _lastTravelDirection = Vector3.UnitZ;
    CourseData? _activeCourseData;
    bool _triggerDataUpdate;
    bool _isBattlingWaveDefenseFlagged;
    bool _isSettled;

    /// <summary>Another one as soon as the fleet may have moved, or anything else about it has changed.</summary>
    public int Version { get; private set; }

    public DeployedFleetState CurrentState { get; private set; }
    public DeployedFleetState PreviousState { get; private set; }
    public bool CurrentlyBattling { get; private set; }
    public bool IsBattlingWaveDefense { get; private set; }

    /// <summary>Whether the fleet's place at the mine was shown.</summary>
    public bool positionOnMineSet { get; set; }

    /// <summary>Where it is shown: on its way between two systems, that is the galaxy itself.</summary>
    public override NodeAddress Address => _address;
    public override Vector3 GalaxyPosition => _currentGalaxyPosition;
    public override Vector3 SystemPosition => _currentSystemPosition;
    public override bool Static => false;
    public override CourseData? ActiveCourse => _activeCourseData;

    /// <summary>Always none: what is planned belongs to the player's own fleet.</summary>
    public override CourseData? PlannedCourse { get => null; set { } }

    public Vector3 TravelDirection => _activeCourseData?.TravelDirection ?? _lastTravelDirection;
    public override float MaxImpulseSpeed => (_deploymentFleet?.GetStatValue(ClientModifierType.ModImpulseSpeed) ?? 0) * ImpulseModifier;
    public override float MaxWarpSpeed => (_deploymentFleet?.GetStatValue(ClientModifierType.ModWarpSpeed) ?? 0) * WarpModifier;

    public static void UpdateSpeedModifiers(float impulse, float warp) => (ImpulseModifier, WarpModifier) = (impulse, warp);

    public void SetLastTravelDirection(Vector3 direction) => (_lastTravelDirection, Version) = (direction, Version + 1);

    public void SetBattlingWaveDefenseState(bool isBattling)
    {
        (IsBattlingWaveDefense, _isBattlingWaveDefenseFlagged) = (isBattling, true);
        MarkUpdated();
    }

    /// <summary>The player has ordered it.</summary>
    public void EngagePlannedCourse(CourseData plannedCourse, FleetEventContainer eventContainer, TargetAction action)
    {
        if (plannedCourse == null)
        {
            Debug.LogErrorFormat(LogGroup, "Cannot engage planned course because the passed course is null");
            return;
        }

        if (_activeCourseData != null && !ReferenceEquals(_activeCourseData, plannedCourse))
        {
            eventContainer.AddCourseRemoved(_activeCourseData);
            eventContainer.AddFleetUpdated(this);
            _activeCourseData.Dispose();
        }

        _isSettled = false;
        _activeCourseData = plannedCourse;
        plannedCourse.Engage(this, action);
    }

    public void ClearCourse(FleetEventContainer eventContainer, bool fireEvent)
    {
        if (_activeCourseData == null)
            return;
        if (fireEvent)
            eventContainer.AddCourseRemoved(_activeCourseData);
        _activeCourseData = null;
        _isSettled = false;
    }

    /// <summary>A record without a course ends it, unless the player's warp is only charging.</summary>
    public bool ShouldCancelActiveCourse(IDeployedFleet record) =>
        _activeCourseData != null && (_activeCourseData.Type != CourseType.Engaged || record.WarpDateTime == null);

    public void UpdateDeployedFleet(GameWorldService gameWorldService, ArmadaService armadaService, DeploymentService deploymentService,
        ResourcesService resourcesService, IDeployedFleet record, bool isPlayerFleet, FleetEventContainer eventContainer)
    {
        MarkUpdated();
        UpdateDataTime();
        _localPlayerFleet = isPlayerFleet;
        UpdateCourse(gameWorldService, deploymentService, resourcesService, record, eventContainer);

        var old = _deploymentFleet;
        if (old.WarpDateTime == null && record.WarpDateTime != null)
            eventContainer.AddFleetStateChanged(this);
        UpdateBattle(record, eventContainer);
        if (old.PursuitTargetId != record.PursuitTargetId)
        {
            if (old.PursuitTargetId != 0)
                eventContainer.AddFleetTargetEnd(old.PursuitTargetId);
            if (record.PursuitTargetId != 0)
                eventContainer.AddFleetTargetStart(record.PursuitTargetId);
        }

        _deploymentFleet = record;
        if (record.AdditionalPlayerFleetData is { } data && record.State != DeployedFleetState.Battling)
            CarriedCargo = data.Cargo;
        UpdateActiveArmada();
        if (UpdateAllStatusEffects())
            eventContainer.AddFleetStateChanged(this);

        // A ship that is no longer listed stays as it was.
        foreach (var ship in _ships)
        {
            if (record.Ships.TryGetValue(ship.Id, out var entry))
                ship.UpdateData(ship.Hull, entry);
        }

        ReadDamage();
        Refresh(StatType.CurrentHullHP);
        Refresh(StatType.CurrentShieldHP);
    }

    /// <summary>Runs once a frame.</summary>
    public void Tick(FleetEventContainer eventContainer)
    {
        if (!_isSettled)
            TriggerTick(eventContainer);
    }

    /// <summary>Ticks a fleet that has settled, too.</summary>
    public void TriggerTick(FleetEventContainer eventContainer)
    {
        Version++;
        if (PreviousState == DeployedFleetState.Docked && CurrentState != DeployedFleetState.Docked)
            positionOnMineSet = false;

        var hasMoved = UpdateAddress(eventContainer);
        hasMoved |= UpdateState(eventContainer);
        UpdatePosition(eventContainer);

        var isMining = _deploymentFleet.MiningSlot != null && GetStatObject(StatType.CurrentCargo, Level, Tier) is CargoProgressData;
        if (isMining)
            GetStat(StatType.CurrentCargo);
        TickStatusEffects(Clock.Delta);

        var isUpdated = _triggerDataUpdate;
        _triggerDataUpdate = false;
        _isSettled = !hasMoved && _activeCourseData == null && !isMining && _statusEffects.Count == 0;
        if (isUpdated)
            OnGameDataUpdated.Raise();
    }

    /// <summary>Works a figure out, if somebody has asked for it.</summary>
    void Refresh(StatType type)
    {
        if (GetStatObject(type, Level, Tier) != null)
            GetStat(type);
    }

    void MarkUpdated() => (_triggerDataUpdate, _isSettled) = (true, false);

    void PlaceWithoutCourse(GameWorldService gameWorldService)
    {
        _currentGalaxyPosition = GetNodePosition(gameWorldService, _deploymentFleet.NodeAddress);
        if (_deploymentFleet.CurrentCoords is { } coords)
            _currentSystemPosition = new Vector3(coords.X, 0, coords.Y);
        if (_deploymentFleet.LatestCourseVectorX != 0 || _deploymentFleet.LatestCourseVectorY != 0)
            _lastTravelDirection = new Vector3(_deploymentFleet.LatestCourseVectorX, 0, _deploymentFleet.LatestCourseVectorY);
    }

    static Vector3 GetNodePosition(GameWorldService gameWorldService, NodeAddress? address) =>
        address != null && gameWorldService.TryGetGalaxyNode(address.System, out var node) ? node.GalaxyPosition : Vector3.Zero;

    void UpdateCourse(GameWorldService gameWorldService, DeploymentService deploymentService, ResourcesService resourcesService, IDeployedFleet record,
        FleetEventContainer eventContainer)
    {
        var (ours, servers) = (_activeCourseData, record.CurrentCourse);
        if (ours != null && servers != null)
        {
            if (servers.Equals(ours.Course))
                ours.UpdateCourse(servers, this, deploymentService, resourcesService, gameWorldService);
            else if (servers.Action == CourseAction.StopWarp)
                ours.WarpCancelled(gameWorldService, deploymentService, resourcesService, servers, this);
            else
            {
                var isSame = servers.IsSameCourseByUserRequest(ours.Course) || ours.IsSameAsEngagedCourse(servers);
                if (isSame && ours.UpdateCourse(servers, this, deploymentService, resourcesService, gameWorldService))
                    return;

                // The player's own warp goes on until its end.
                if (ours.Type == CourseType.Engaged && ours.Sections?.Length > 1)
                    return;
                _activeCourseData = new CourseData(gameWorldService, resourcesService, servers, this);
                eventContainer.AddCourseChanged(ours, _activeCourseData);
            }
        }
        else if (ours != null)
        {
            if (ShouldCancelActiveCourse(record))
            {
                eventContainer.AddCourseRemoved(ours);
                _activeCourseData = null;

                // A warp whose end nobody heard of.
                _currentGalaxyPosition = GetNodePosition(gameWorldService, record.NodeAddress);
            }
            else
                ours.UpdateCourse(ours.Course, this, deploymentService, resourcesService, gameWorldService);
        }
        else
        {
            if (servers?.TotalProgress < 1)
            {
                _activeCourseData = new CourseData(gameWorldService, resourcesService, servers, this);
                eventContainer.AddCourseStarted(_activeCourseData);
            }
            else
                _currentGalaxyPosition = GetNodePosition(gameWorldService, record.NodeAddress);
        }
    }

    void UpdateBattle(IDeployedFleet record, FleetEventContainer eventContainer)
    {
        var isBattling = record.State is DeployedFleetState.Battling or DeployedFleetState.PreBattle;
        if (isBattling == CurrentlyBattling)
            return;

        CurrentlyBattling = isBattling;
        if (!isBattling)
        {
            eventContainer.AddFleetBattleEnded(this);
            return;
        }

        PlayedScanFlash = false;
        eventContainer.AddFleetBattleStarted(this);
        ClearStatusEffect(StatusEffectType.Cloaked, eventContainer);
    }

    bool UpdateAddress(FleetEventContainer eventContainer)
    {
        var (old, address) = (_address, IsBetweenSystems() ? NodeAddress.GalaxyAddress : _deploymentFleet.NodeAddress ?? NodeAddress.InvalidAddress);
        _address = address;
        if (old.InSameNode(address))
            return false;

        var wasSomewhere = !Equals(old, NodeAddress.InvalidAddress);
        if (wasSomewhere && address.NodeDepth == NodeDepth.Galaxy)
            eventContainer.AddFleetExitSystem(old, this);
        else
        {
            if (wasSomewhere && old.NodeDepth == NodeDepth.SolarSystem)
                eventContainer.AddFleetExitSystem(old, this);
            eventContainer.AddFleetEnterSystem(address, this);
        }

        eventContainer.AddFleetUpdated(this);
        return true;
    }

    bool IsBetweenSystems()
    {
        var course = _activeCourseData;
        if (course?.IsInstantWarp == true)
            return false;
        return _deploymentFleet.State == DeployedFleetState.Warping ||
            _deploymentFleet.State is DeployedFleetState.Moving or DeployedFleetState.Idle && course is { IsInGalaxyCourseSection: true, IsWarpCharging: false };
    }

    bool UpdateState(FleetEventContainer eventContainer)
    {
        var hasChanged = CurrentState != _deploymentFleet.State;
        if (hasChanged)
        {
            (PreviousState, CurrentState) = (CurrentState, _deploymentFleet.State);
            eventContainer.AddFleetStateChanged(this);
            eventContainer.AddFleetUpdated(this);
        }
        else if (_isBattlingWaveDefenseFlagged)
        {
            _isBattlingWaveDefenseFlagged = false;
            eventContainer.AddFleetStateChanged(this);
        }

        return hasChanged;
    }

    void UpdatePosition(FleetEventContainer eventContainer)
    {
        var coords = _deploymentFleet.CurrentCoords;
        if (_activeCourseData == null || CurrentlyBattling)
        {
            if (coords == null)
                Debug.LogErrorFormat(LogGroup, "The coords for a ship are null. This shouldn't happen anymore. ");
            else
                _currentSystemPosition = new Vector3(coords.X, 0, coords.Y);
            return;
        }

        _activeCourseData.UpdateProgress();
        if (_activeCourseData.CurrentSection is { } section)
        {
            _currentSystemPosition = section.GetInterpolatedSystemPosition();
            _currentGalaxyPosition = section.GetInterpolatedGalaxyPosition();
            _lastTravelDirection = _activeCourseData.TravelDirection;
        }

        if (!_activeCourseData.IsDone || !_activeCourseData.HasHadSuccessfulNetworkResponse)
            return;

        if (coords == null || coords.X != _currentSystemPosition.X || coords.Y != _currentSystemPosition.Z)
            _deploymentFleet.CurrentCoords = new PlanetSlotsConfig.Types.Slot { X = _currentSystemPosition.X, Y = _currentSystemPosition.Z };
        eventContainer.AddCourseRemoved(_activeCourseData);
        eventContainer.AddFleetUpdated(this);
        _activeCourseData = null;
    }
}
