namespace Vantro.Orvex.HUD;

/// <summary>Below the resources stands who is ahead, while the player looks at a system whose territory is fought for. An open panel of a fleet takes the scores away.</summary>
public partial class HUDResourcesViewController
{
    static readonly int ShowScoresHash = NameHash.Of("State.ShowTrigger");
    static readonly int HideScoresHash = NameHash.Of("State.HideTrigger");

    [Stored] bool _showTerritoryScores;
    [Stored] TerritoryScoresHudWidget _territoryScores;

    /// <summary>0 while the player looks at something else.</summary>
    long _viewedSystem;
    bool _viewingTerritory;
    bool _followsTerritories;
    bool _widgetDataLoaded;
    bool _fleetPanelHidden;
    bool _scoresVisible;

    void FollowTerritories()
    {
        if (!_showTerritoryScores)
            return;

        _followsTerritories = true;
        _fleetPanelHidden = Hub.HudManager == null || Hub.HudManager.GetPanelState(HUDElements.FleetBar) == PanelState.Collapsed;
        Hear(ref _territoryScores.DataStatusUpdatedEvent, OnScoresStatus);
        GameEvents.UI_FLEETBAR_PANEL_SHOW.Subscribe(OnFleetPanelShown);
        GameEvents.UI_FLEETBAR_PANEL_HIDE.Subscribe(OnFleetPanelHidden);
        Hear(ref Sections.OnSectionChangeCompleted, OnSectionChangeCompleted);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, OnViewShown);
        Hear(ref NavigationCameraEvents.AboutToChangeViewEvent, OnViewChanging);
        Hear(ref NavigationCameraEvents.LeaveNavigationViewEvent, OnViewLeft);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, SetupTerritory);
        if (MapView.Address is { NodeDepth: NodeDepth.SolarSystem } address && MapView.IsInSection)
            OnViewShown(address);
    }

    void ForgetTerritories()
    {
        if (!_followsTerritories)
            return;

        _followsTerritories = false;
        OnViewLeft();
        GameEvents.UI_FLEETBAR_PANEL_SHOW.Unsubscribe(OnFleetPanelShown);
        GameEvents.UI_FLEETBAR_PANEL_HIDE.Unsubscribe(OnFleetPanelHidden);
    }

    void SetupTerritory()
    {
        _widgetDataLoaded = false;
        _viewingTerritory = TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(_viewedSystem, out var territory);
        _territoryScores.Present(this, _viewingTerritory ? new TerritoryContext(territory) : null);
        ShowScores();
    }

    void ShowScores()
    {
        var isWanted = _viewingTerritory && _widgetDataLoaded && _fleetPanelHidden;
        if (isWanted == _scoresVisible || isWanted && Sections.IsSectionChangeInProgress)
            return;

        _scoresVisible = isWanted;
        _animator.SetTriggerSafe(isWanted ? ShowScoresHash : HideScoresHash);
        ShowSwapButton();
    }

    void OnViewShown(NodeAddress address)
    {
        _viewedSystem = address.NodeDepth == NodeDepth.SolarSystem ? address.System : 0;
        SetupTerritory();
    }

    void OnViewChanging(NodeAddress next) => OnViewLeft();

    void OnViewLeft()
    {
        _viewedSystem = 0;
        SetupTerritory();
    }

    void OnScoresStatus(DataStatus status)
    {
        _widgetDataLoaded = status == DataStatus.Done;
        ShowScores();
    }

    void OnFleetPanelShown(HashedGameEvent gameEvent, object? data) => OnFleetPanel(isHidden: false);

    void OnFleetPanelHidden(HashedGameEvent gameEvent, object? data) => OnFleetPanel(isHidden: true);

    void OnFleetPanel(bool isHidden)
    {
        _fleetPanelHidden = isHidden;
        ShowScores();
    }

    void OnSectionChangeCompleted(SectionStatus status) => ShowScores();
}
