namespace Vantro.OrvexServer.Services;

/// <summary>What the player may look into.</summary>
public partial class GameWorldService
{
    bool _canViewActiveDeepSpaceSystem;
    long _armadaWatchedIn = -1;

    public bool PlayerCanSeeSuperHighways { get; private set; }

    TerritoryCaptureService TerritoryCaptureService => field ??= Services.GetRequiredService<TerritoryCaptureService>();
    AllianceServerService AllianceServerService => field ??= Services.GetRequiredService<AllianceServerService>();
    WaveDefenseService WaveDefenseService => field ??= Services.GetRequiredService<WaveDefenseService>();

    public bool IsNodeViewable(int index) => IsNodeViewable(new GalaxyNode(index));

    public bool IsNodeViewable(GalaxyNode node)
    {
        if (!IsSystemVisited(node.Index))
            return CanWatchArmada(node.ID);
        if (node.ID == StarbaseService.GetStarbaseAddress().System)
            return true;
        return (!node.IsDeepSpace || CanViewDeepSpace(node)) && (!node.IsWaveDefense || CanViewWaveDefense(node));
    }

    /// <summary>Members of the alliance who gather there tell what they see. Whoever came to watch may stay when they strike.</summary>
    bool CanWatchArmada(long systemId)
    {
        if (ArmadaService.GetAllianceAttackingArmadaInSystem(systemId) == 0)
            return IsActiveSystem(systemId) && _armadaWatchedIn == systemId;

        if (IsActiveSystem(systemId))
            _armadaWatchedIn = systemId;
        return true;
    }

    public bool CanViewDeepSpace(GalaxyNode node) =>
        CanViewDeepSpaceSystem(node.ID) || HasFleetInSystem(node.ID) || IsActiveSystem(node.ID) && _canViewActiveDeepSpaceSystem;

    public bool CanViewWaveDefense(GalaxyNode node) =>
        IsPlayerOnCurrentWaveDefense(node.ID) || IsWaitingToShowWaveDefenseRewards() || HasFleetInSystem(node.ID);

    /// <summary>Whether the player's alliance owns it.</summary>
    public bool CanViewDeepSpaceSystem(long systemId)
    {
        if (!TerritoryCaptureService.TryGetTerritoryForSystem(systemId, out var territory) ||
            !TerritoryCaptureService.TryGetTerritoryOwnerData(territory.TerritoryId, out var owner) ||
            !AllianceServerService.TryGetLocalAllianceProfile(out var alliance))
            return false;

        bool canView = owner != null && owner.OwnerId == alliance.Id;
        if (IsActiveSystem(systemId))
            _canViewActiveDeepSpaceSystem = canView;
        return canView;
    }

    /// <summary>A fleet that is on its way through the galaxy doesn't count.</summary>
    public bool HasFleetInSystem(long systemId)
    {
        foreach (var fleet in DeploymentService.GetDeployedFleets(DeployedFleetScope.LocalPlayer))
            if (fleet.DeployedFleet.NodeAddress?.InSameSystem(systemId) == true && fleet.ActiveCourse is not { IsInGalaxyCourseSection: true, IsWarpCharging: false })
                return true;
        return false;
    }

    public bool IsPlayerOnCurrentWaveDefense(long systemId) => WaveDefenseService.CurrentWaveDefense != null && WaveDefenseService.CurrentWaveDefenseSystemId == systemId;

    public bool IsWaitingToShowWaveDefenseRewards() => WaveDefenseService.LastWaveDefenseEndData is { IsNew: true };

    public bool IsWaveDefenseSystem(long systemId) => TryGetGalaxyNode(systemId, out var node) && node.IsWaveDefense;

    void OnActiveSystemChanged(long systemId) => _canViewActiveDeepSpaceSystem = systemId != NoNode && CanViewDeepSpaceSystem(systemId);

    void OnAboutToSetLocalProfile(UserProfile? profile) => PlayerCanSeeSuperHighways = SeesSuperHighways(profile);

    void OnLocalUserLevelChanged(int delta)
    {
        bool before = PlayerCanSeeSuperHighways;
        PlayerCanSeeSuperHighways = SeesSuperHighways(UserProfileService.GetLocalUserProfile());
        if (PlayerCanSeeSuperHighways && !before)
            GameWorldEvents.TriggerSuperHighwaysMinLevelReachedEvent();
    }

    bool SeesSuperHighways(UserProfile? profile) =>
        profile != null && PlatformSettingsService?.PlatformConfig?.FeaturesConfig is { } features && profile.Level >= features.SuperHighwaysVisibilityMinLevel;
}
