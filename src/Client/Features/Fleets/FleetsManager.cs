using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.FleetManagement;

/// <summary>
/// The player's fleets for all screens and features: remembers which one is chosen, asks what must be asked before an order, and sends the order. The
/// fleets themselves belong to <see cref="FleetService"/>, those in space to <see cref="DeploymentManager"/>.
/// </summary>
public partial class FleetsManager : MonoSingleton<FleetsManager>
{
    const int NoIndex = -1;
    const long NoFleet = -1;

    CachedService<FleetService> _fleetServiceCache;
    CachedService<DeploymentService> _deploymentServiceCache;
    CachedService<SpecService> _specServiceCache;
    CachedService<ResourcesService> _resourcesServiceCache;
    int _selectedPlayerFleetIndex;

    /// <summary>Holds the choice when the list of fleets changes.</summary>
    long _selectedPlayerFleetId = NoFleet;

    FleetDeployedData? _targetFleetData;

    public static HubEvent<FleetPlayerData> DidSelectPlayerFleetEvent;
    public static HubEvent<FleetDeployedData?> DidSelectTargetFleetEvent;
    public static HubEvent<FleetPlayerData, int> DidFleetUpgradeCountChanged;

    // Locks of the buttons that begin an order. Each fleet has its own, by its drydock's index.
    public static int SetCourseCategoryHash => (int)GameEvents.UI_NAVIGATION_SET_COURSE;
    public static int EngageCourseCategoryHash => (int)GameEvents.UI_NAVIGATION_ENGAGE;
    public static int CreateAndJoinArmada => (int)GameEvents.UI_ARMADAS_CREATE;
    public static int JoiningWaveDefense => (int)GameEvents.WD_UI_WAVE_DEFENSE_JOIN;

    FleetService FleetService => _fleetServiceCache.Required;
    DeploymentService DeploymentService => _deploymentServiceCache.Required;
    SpecService SpecService => _specServiceCache.Required;
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static SectionManager Sections => Hub.SectionManager;
    static UIManager Popups => UIManager.Instance;
    static DeploymentManager Deployments => DeploymentManager.Instance;
    static OrvexApp App => Hub.App;

    public int GetSelectedFleetIndex()
    {
        // Fleets may have been added before it, or it may be gone.
        if (_selectedPlayerFleetId != NoFleet)
        {
            _selectedPlayerFleetIndex = 0;
            // The map asks all the time, so nothing is allocated.
            var fleets = GetAllPlayerFleets();
            for (var i = 1; i < fleets.Count; i++)
                if (fleets[i].ID == _selectedPlayerFleetId)
                    _selectedPlayerFleetIndex = i;
        }

        return _selectedPlayerFleetIndex;
    }

    public FleetPlayerData? GetSelectedFleetData() => GetFleetPlayerData(GetSelectedFleetIndex());

    /// <summary>The longest jump of the chosen ship. Without a ship none is too long.</summary>
    public float MaxWarpDistance => GetSelectedFleetData() is { HasShip: true } fleet ? (float)DeploymentService.GetFleetWarpDistance(fleet.ID) : float.MaxValue;

    /// <summary>-1 when the player has none.</summary>
    public long GetSelectedFleetID() => GetSelectedFleetData()?.ID ?? NoFleet;

    /// <summary>False when it is the one that was selected, or doesn't exist.</summary>
    public bool SelectPlayerFleetAtIndex(int fleetIndex)
    {
        var fleets = GetAllPlayerFleets();
        if (fleetIndex == GetSelectedFleetIndex() || Math.Max(fleetIndex, 0) >= fleets.Count)
            return false;

        _selectedPlayerFleetIndex = Math.Max(fleetIndex, 0);
        var fleet = fleets[_selectedPlayerFleetIndex];
        _selectedPlayerFleetId = fleet.ID;
        DidSelectPlayerFleetEvent.Raise(fleet);
        return true;
    }

    public bool SelectPlayerFleet(FleetPlayerData fleetData) => GetAllPlayerFleets().IndexOf(fleetData) is >= 0 and var at && SelectPlayerFleetAtIndex(at);
    public bool SelectPlayerFleet(long fleetID) => GetPlayerFleetDataById(fleetID) is { } fleet && SelectPlayerFleet(fleet);

    /// <summary>What an order is aimed at. One of the player's own fleets is chosen with it.</summary>
    public void SelectTargetFleet(FleetDeployedData? desiredFleet)
    {
        _targetFleetData = desiredFleet;
        DidSelectTargetFleetEvent.Raise(desiredFleet);
        if (_targetFleetData is { IsLocalPlayer: true } && GetFleetPlayerData(_targetFleetData.ID) is { } own)
            SelectPlayerFleetAtIndex(own.UiOrderIndex);
    }

    public void SelectTargetFleet(long desiredFleetID) => SelectTargetFleet(Deployments.GetDeployedFleet(desiredFleetID));

    public FleetPlayerData? GetFleetPlayerData(long fleetId) => FleetService.GetFleetPlayerData(fleetId);

    /// <summary>Finds the fleet by its place in the list.</summary>
    public FleetPlayerData? GetFleetPlayerData(int fleetIndex) => fleetIndex >= 0 ? GetAllPlayerFleets().ElementAtOrDefault(fleetIndex) : null;

    public FleetPlayerData? GetPlayerFleetDataById(long fleetId) => GetAllPlayerFleets().Find(fleet => fleet.ID == fleetId);

    /// <summary>The number of the fleet's drydock, not its place in the list; -1 for none.</summary>
    public int GetPlayerFleetIndex(long fleetId) => GetPlayerFleetDataById(fleetId)?.Index ?? NoIndex;

    /// <summary>The service's own list; none before the login.</summary>
    public List<FleetPlayerData> GetAllPlayerFleets() => _fleetServiceCache.Service?.GetAllPlayerFleets() ?? [];

    public List<FleetPlayerData> GetFleetsForSystem(long systemId) =>
        GetAllPlayerFleets().FindAll(fleet => fleet.HasShip && IsFleetVisibleInGalaxySystem(fleet, systemId));

    public FleetPlayerData? GetFleetPlayerDataForDryDockID(int drydockID) => FleetService.GetFleetPlayerDataForDryDockID(drydockID);
    public Ship? GetShip(long shipId) => FleetService.GetShip(shipId);
    public List<Ship> GetAllPlayerShips() => FleetService.GetAllPlayerShips();
    public List<Ship> GetIdleShips() => FleetService.GetIdleShips();
    public int GetNumOwnedShips() => FleetService.GetNumOwnedShips();
    public bool IsPlayerFleet(long fleetId) => FleetService.IsPlayerFleet(fleetId);
    public bool AnyPlayerFleetsDeployed() => FleetService.AnyPlayerFleetsDeployed();

    /// <inheritdoc cref="FleetService.CreateSyntheticFleet(FleetPlayerData, Ship, IList{Officer})"/>
    public FleetPlayerData CreateSyntheticFleet(FleetPlayerData fleet, Ship ship, IList<Officer?>? officers) => FleetService.CreateSyntheticFleet(fleet, ship, officers);

    public TimeResourceCost GetRepairCost(long id) => FleetService.GetRepairCost(id);

    public PVPStatus GetPVPStatus(FleetDeployedData targetShip, FleetPlayerData currentShip) => FleetService.GetPVPStatus(targetShip, currentShip);
    public void RecalculateFleetBuffs() => FleetService.RecalculateFleetBuffs();

    public bool HaveFleetsInCombat() => GetAllPlayerFleets().Exists(static fleet => fleet.CurrentState == FleetState.Battling);

    /// <summary>Whether it is seen on the map.</summary>
    public bool IsFleetInNavSection(FleetPlayerData fleetData) => (fleetData.CurrentState & FleetState.Deployed) != 0;

    /// <summary>Whether it is seen at the starbase.</summary>
    public bool IsFleetInDrydockSection(FleetPlayerData fleetData) =>
        fleetData.CurrentState is FleetState.Docked or FleetState.Destroyed or FleetState.Repairing or FleetState.TieringUp;

    /// <summary>Whether the galaxy map shows the fleet at this star: it is there, or about to come in or to leave.</summary>
    public static bool IsFleetVisibleInGalaxySystem(ICourseTarget fleet, long systemId) => fleet.ActiveCourse switch
    {
        null => fleet.Address.InSameSystem(systemId),
        { IsInGalaxyCourseSection: true } => false,
        { Type: CourseType.Cancelled or CourseType.Invalid } => fleet.Address.InSameSystem(systemId),
        var course => fleet.Address.InSameSystem(systemId) || course.TargetNode?.Address.InSameSystem(systemId) == true
    };

    /// <summary>Whether the galaxy map shows the fleet between two stars.</summary>
    public bool IsFleetVisibleInGalaxyCourse(ICourseTarget fleet) => DeploymentService.IsKnownFleet(fleet.ID)
        && fleet.ActiveCourse is { IsInGalaxyCourseSection: true, Type: not (CourseType.Cancelled or CourseType.Invalid) };

    public bool UpdateVisibleGalaxyFleetEntity(FleetDeployedData fleet, ref Vector3 position) => DeploymentService.UpdateVisibleGalaxyFleetEntity(fleet, out position);

    public void UpdateVisibleGalaxyFleetEntity<T>(T fleet, ref Vector3 position, ref Quaternion rotation, ref Vector3 scale) where T : ICourseTarget =>
        DeploymentService.UpdateVisibleGalaxyFleetEntity(fleet, out position, out rotation, out scale);

    protected override void Listen()
    {
        WaveDefenseEvents.WaveDefenseStartedEvent += OnWaveDefenseStartedEvenHandler;
        ResourcesEvents.ResourcesChangedEvent += OnPlayerResourceUpdated;
        JobEvents.UserJobsStateChangedEvent += UserJobsStateChangedEventHandler;
        JobsManager.JobFinishedEvent += OnJobFinished;
        StatusEffectEvents.StatusEffectAddedEvent += OnStatusEffectAdded;
        LoyaltyEvents.LoyaltyTieredUpEvent += RecalculateFleetBuffs;
        CloudSaveModule.CloudFileLoadedEvent += OnCloudFileLoaded;
        Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
    }

    /// <summary>Whoever shows these fleets draws them anew.</summary>
    void OnWaveDefenseStartedEvenHandler()
    {
        foreach (var fleet in GetAllPlayerFleets())
        {
            if (fleet is not { IsInWaveDefense: true })
                continue;
            fleet.DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_STATUS);
            fleet.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }
}
