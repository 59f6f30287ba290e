using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The player's own station: its modules with what they cost and what they do, and where it stands. Modules keep their objects, so
/// screens bind to them; twice a second they tell what changed.
/// </summary>
public partial class StarbaseService : StationService
{
    /// <summary>The module whose level is that of the station.</summary>
    const int CentralModule = 0;

    /// <summary>The module that asks for levels of officers.</summary>
    const int OfficerModule = 72;

    Starbase _playerStarbase = new();
    StarbaseData? _playerStarbaseData;
    StarbaseDetailedData? _starbaseDetailedData;

    public StarbaseService(ServerContext ctx) : base(ctx)
    {
        ModuleData.InstantBuildResourceDataReference = null;
        ListenToPushes();
    }

    /// <summary>Module, level, and whether it was bought at once.</summary>
    public static HubEvent<int, int, bool> DidCompleteModuleUpgradeRequestEvent;

    public static HubEvent<int, int> DidFailModuleUpgradeRequestEvent;

    /// <summary>The station on the map; null before the first sync.</summary>
    public StarbaseData? PlayerStarbaseData
    {
        get => _playerStarbaseData ??= MakeStarbaseData();
        set => _playerStarbaseData = value;
    }

    public StarbaseConfig? StarbaseConfig => SpecService.GetStarbaseConfig();

    /// <summary>Null before the first sync.</summary>
    public override Dictionary<int, ModuleData>? AllModules => _starbaseDetailedData?.AllModules;
    public List<int>? AllModuleIDs => AllModules?.Keys.ToList();

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    JobService JobService => field ??= Services.GetRequiredService<JobService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();

    public Starbase GetLocalUserStarbase() => _playerStarbase;
    public StarbaseData? GetLocalUserStarbaseData() => PlayerStarbaseData;
    public StarbaseDetailedData? GetStarbaseDetailedData() => _starbaseDetailedData;
    public NodeAddress GetStarbaseAddress() => _playerStarbase?.Address ?? NodeAddress.InvalidAddress;
    public Vector3 GetStarbaseCoordinates() => _playerStarbase?.Coordinates is { } place ? new Vector3(place.X, 0, place.Y) : Vector3.Zero;

    public virtual ModuleData? GetModuleData(int moduleId)
    {
        if (AllModules is not { } modules)
            return null;
        if (modules.TryGetValue(moduleId, out var module))
            return module;
        Debug.LogErrorFormat("No module for ID {0} and Detailed data null? False", moduleId);
        return null;
    }

    public List<int> GetBuiltModules() => _starbaseDetailedData?.BuiltModules.Keys.ToList() ?? [];

    /// <summary>-1 for a module that the station doesn't have.</summary>
    public int GetCurrentLevel(int moduleId) => AllModules?.GetValueOrDefault(moduleId)?.CurrentLevel ?? -1;

    public StarbaseSpec? GetModuleConfig(int moduleId) => GetModuleData(moduleId)?.ConfigData;
    public int GetModuleMaxLevel(int moduleId) => AllModules?[moduleId].MaxLevel ?? 0;

    /// <inheritdoc cref="StarbaseEventContainer.Upgraded"/>
    public IReadOnlyList<ModuleData> UntoldUpgrades => _eventContainer.Upgraded;

    /// <summary>Upgrades and harvests wait until events resume.</summary>
    public void PauseEvents() => _eventContainer.IsPaused = true;

    public void ResumeEvents() => _eventContainer.IsPaused = false;

    protected override void RegisterEvents(ServerContext ctx)
    {
        base.RegisterEvents(ctx);
        Models.RegisterModelListener<Starbase>(OnStarbaseUpdated);
        Models.RegisterModelListener<ResourceProducers>(OnProducersUpdated);
        Models.RegisterModelListener<PlayerShield>(OnShieldUpdated);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref OfficerEvents.TotalOfficerLevelUpdateEvent, OnTotalOfficerLevelUpdated);
        Hear(ref GameEvents.SyncCompletedEvent, OnSyncCompleted);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        base.UnregisterEvents(ctx);
        Models.UnregisterModelListener<Starbase>(OnStarbaseUpdated);
        Models.UnregisterModelListener<ResourceProducers>(OnProducersUpdated);
        Models.UnregisterModelListener<PlayerShield>(OnShieldUpdated);
    }

    protected override void GoOn(float seconds)
    {
        foreach (var module in _starbaseDetailedData?.InteriorModulesList ?? [])
            module.WarehouseFull = module.IsResourceBuilding && IsWarehouseFull(module.ResourceSpec.Id);
        _relocationContext.Tick(seconds);
        _shieldData?.TimerData.Tick(seconds);
        _shieldData?.TimerData.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;
        realtime.RegisterDataByTargetListener("station_scan:update", OnStationScanned);
        realtime.RegisterDataByTargetListener("starbase:update", OnStarbasePushed);
    }

    void OnStarbaseUpdated(GSModel model)
    {
        // Profiles may come after it; the session knows whose it is.
        var starbase = (Starbase)model;
        if (!IsPlayers(starbase))
            return;

        var before = _playerStarbase.State;
        _playerStarbase.Update(starbase);
        RefreshStarbaseData(tellsOthers: true);
        UpdatePlayerShield(starbase.Shield);

        // A fight for it has begun or is over.
        if (_playerStarbase.State != before)
            StarbaseEvents.TriggerPlayerStarbaseUpdated(_playerStarbase);
    }

    void OnStarbasePushed(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload.Data))
            return;
        JsonParser.Parse<Starbase>(payload.Data, starbase =>
        {
            // That of the alliance comes the same way.
            if (starbase == null || !IsPlayers(starbase))
                return;
            _playerStarbase.Update(starbase);
            StarbaseEvents.TriggerPlayerStarbaseUpdated(_playerStarbase);
        });
    }

    bool IsPlayers(Starbase starbase) => Services.GetService<GameService>()?.GetUserId() is not { } userId || starbase.UserId == userId;

    void RefreshStarbaseData(bool tellsOthers)
    {
        if (_playerStarbaseData == null)
            _playerStarbaseData = MakeStarbaseData();
        else
        {
            var address = _playerStarbase.Address ?? NodeAddress.InvalidAddress;
            var wasCeaseFire = _playerStarbaseData.IsCeaseFireActive;
            _playerStarbaseData.Update(address, _playerStarbase.Coordinates, address.Planet, _playerStarbase.CeasefireBrokenAt);
            if (wasCeaseFire != _playerStarbaseData.IsCeaseFireActive)
                StarbaseEvents.TriggerStarbaseCeaseFireChangedEvent();
        }

        if (tellsOthers && _playerStarbaseData != null)
            StarbaseEvents.TriggerPlayerStarbaseDataUpdated(_playerStarbaseData);
    }

    StarbaseData? MakeStarbaseData() =>
        _playerStarbase?.Address is { } address && UserProfileService?.GetLocalUserProfile() is { } profile
            ? new StarbaseData(profile, address, _playerStarbase.Coordinates)
            : null;
}
