using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Shows within a system whose territory it is, and the view that leaves only what a battle needs.</summary>
public partial class HomeLocationViewController
{
    const long NoTerritory = -1;
    const string _battleViewToggleInfoSeen = "BattleViewToggleInfoSeen";

    [Stored] Button _battleViewButton;
    [Stored] SceneObject _battleViewOn;
    [Stored] MessageBoxContext _battleViewInfoMessageContext;
    [Stored] HUDSettings _normalViewHudSettings;
    [Stored] HUDSettings _battleViewHudSettings;
    [Stored] HUDSettings _battleViewTerritoryHudSettings;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerStatusWidget;

    long _territoryId = NoTerritory;

    /// <summary>Whether the next section ends the battle view, which is over with the system that it was switched on in.</summary>
    public static bool ShouldResetBattleView(SectionID next) =>
        next is SectionID.Navigation_Galaxy or SectionID.Navigation_Planet or SectionID.Navigation_Default or SectionID.Starbase_Exterior or SectionID.Starbase_Interior;

    void CreateBattleView() => _battleViewButton.Clicked.Add(() =>
    {
        _battleViewButton.ChangeMeaning();
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLE_PRESSED.Post();
    });

    void SetupTerritoryInformation(NodeAddress viewed, bool isGalaxy)
    {
        Release(_territoryOwnerStatusWidget);
        _territoryId = NoTerritory;
        Territory? territory = null;
        var isInTerritory = !isGalaxy && TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(viewed.System, out territory);
        _territoryOwnerStatusWidget.SceneObject.SetActive(isInTerritory);
        if (!isInTerritory)
            return;

        _territoryId = territory!.TerritoryId;
        Bind(_territoryOwnerStatusWidget, new TerritoryContext(territory));
    }

    void ToggleBattleView()
    {
        ExplainOnce(_battleViewToggleInfoSeen, _battleViewInfoMessageContext);
        var isOn = CurrentBattleViewMode == BattleViewMode.Off;
        if (isOn)
        {
            SetupBattleView();
        }
        else
        {
            CurrentBattleViewMode = BattleViewMode.Off;
            SetHud(_normalViewHudSettings);
        }

        AnalyticsSystem.PostTap("battle_view", "", isOn ? "battle_view_on" : "battle_view_off");
        ShowBattleViewState();
    }

    void SetupBattleView()
    {
        CurrentBattleViewMode = ShouldShowTerritoryScore() ? BattleViewMode.TerritoryCapture : BattleViewMode.Normal;
        SetHud(CurrentBattleViewMode == BattleViewMode.TerritoryCapture ? _battleViewTerritoryHudSettings : _battleViewHudSettings);
    }

    /// <summary>A panel that is open beside the map keeps its room.</summary>
    void SetHud(HUDSettings settings)
    {
        settings.SetState();
        var panel = Map.NavigationInteractionUIViewController;
        if (panel != null)
            panel.ObjectViewerLoadAndShow.RestoreHUDState();
    }

    void ShowBattleViewState() => _battleViewOn.SetActive(CurrentBattleViewMode != BattleViewMode.Off);

    bool ShouldShowTerritoryScore() => _territoryId != NoTerritory && TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(_territoryId);

    void TerritoryTakeoverUpdatedEventHandler(TerritoryTakeover takeover)
    {
        if (takeover != null && takeover.TerritoryId == _territoryId && CurrentBattleViewMode != BattleViewMode.Off
            && CurrentBattleViewMode == BattleViewMode.TerritoryCapture != ShouldShowTerritoryScore())
            SetupBattleView();
    }

    static void Bind(Widget<TerritoryContext>? widget, TerritoryContext context)
    {
        if (widget == null)
            return;

        widget.BindDataContext(null, context);
        widget.RefreshAppearance();
    }

    static void Release(Widget<TerritoryContext>? widget)
    {
        if (widget != null)
            widget.ReleaseDataContext();
    }
}
