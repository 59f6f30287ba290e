using System.Collections;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A place to which a fleet can fly: what it is called, how far it is, or why nobody can go.</summary>
public abstract class PlaceViewerWidget : ObjectViewerBaseWidget
{
    const long NoCard = -1;

    [Stored] TextLocalizer _name;
    [Stored] SceneObject _way;
    [Stored] TimerWidget _wayTimer;
    [Stored] SceneObject _obstacle;
    [Stored] TextLocalizer _obstacleText;
    [Stored] GenericButtonWidget _goButton;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] BookmarkWidget _bookmarkWidget;

    readonly TimerDataContext _wayTime = new(0);
    Routine? _planning;

    protected POI? Poi => CanvasContext.Poi;
    protected static NavigationManager Map => NavigationManager.Current;
    static FleetPlayerData? SelectedFleet => LocalPlayer.SelectedFleet;

    public override void Show()
    {
        base.Show();
        OnClick(_goButton, SetCourse);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
        ContextChanged();
    }

    public override void FleetStateChanged() => ContextChanged();

    protected abstract Bookmark CreateBookmark(Location place);

    protected virtual string FindName(POI poi) => NameOf(World.GetTreeNode(poi.ID));

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        var node = CanvasContext.TreeNode?.ParsedAttributes;
        usingFallback = false;
        if (node?.CardAssetId is { } card and not NoCard)
            return [new BackgroundAssetViewerConfig(card), new ActorAssetViewerConfig(long.MinValue)];

        usingFallback = node?.VisualId == null;
        return node?.VisualId is { } id ? [new UniverseAssetViewerConfig(id), new BackgroundAssetViewerConfig(0)] : GetFallbackConfig();
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        _goButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, SelectedFleet?.Index ?? 0);
        if (Poi == null)
            return;

        _name.OverrideLocalizedText(FindName(Poi));
        var address = Map.ViewData.ViewingAddress;
        var star = NavigationUtils.GetGalaxyPosition(address);
        _bookmarkWidget.BindDataContext(DataProvider, CreateBookmark(new Location(address, star, Poi.Transform.Position, NodeDepth.SolarSystem, 0).ToKeep()));
        StopPlanning();
        Offer(WayPlanner.WayOf(SelectedFleet, null));
        if (SelectedFleet is { } fleet)
            _planning = StartRoutine(Plan(fleet));
    }

    protected override void Clear()
    {
        StopPlanning();
        _bookmarkWidget.Drop();
    }

    IEnumerator Plan(FleetPlayerData fleet)
    {
        var view = Map.ViewData;
        yield return Deployments.PlanCourse(fleet, view.ViewingAddress, view.Camera.WorldSpaceToGameSpace(Poi!.Transform.Position), null, null, null);
        _planning = null;
        if (m_context == null || Deployments.GetPlannedCourse(fleet.ID) is not { } course)
            yield break;

        CanvasContext.UpdateWithCourse(course);
        _wayTime.SetNewData(course.TravelSeconds);
        _wayTimer.BindDataContext(DataProvider, _wayTime);
        _wayTimer.RefreshAppearance();
        Offer(CanvasContext.Way);
    }

    void Offer(FleetWay way)
    {
        var obstacle = _fleetNavHelper.TextOf(way.Obstacle);
        _way.SetActive(way.IsOpen);
        _obstacle.SetActive(obstacle != null);
        _obstacleText.SetContext(obstacle);
        _goButton.OverrideInteractable(way.IsOpen);
        if (obstacle != null)
            _goButton.SetOffReason(obstacle);
    }

    void SetCourse()
    {
        if (Poi == null || SelectedFleet is not { } fleet)
            return;

        GameEvents.UI_NAVIGATION_SET_COURSE.Post();
        AnalyticsSystem.PostTap("NavigationInteractionUI", $"node:-1--position:{CanvasContext.Position}", "SetCourse");
        Map.OnMoveFleetAction(Poi.Transform.Position, Map.ViewData.ViewingAddress.NodeID, fleet.ID);
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        if (success)
            HideAllViewers();
    }

    void StopPlanning()
    {
        if (_planning != null)
            StopRoutine(_planning);
        _planning = null;
    }
}
