#nullable disable
using System.Collections;
using System.Numerics;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.AssetViewer;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>Where an alliance can have its station: whether the place is free, and how far the chosen fleet has to fly.</summary>
public class CelestialObjectViewerWidget : ObjectViewerBaseWidget
{
    const long NoAlliance = -1;

    [Stored] TextLocalizer _name;
    [Stored] SceneObject _free;
    [Stored] SceneObject _taken;
    [Stored] SceneObject _way;
    [Stored] TimerWidget _wayTimer;
    [Stored] SceneObject _obstacle;
    [Stored] TextLocalizer _obstacleText;
    [Stored] GenericButtonWidget _goButton;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] BookmarkWidget _bookmarkWidget;

    readonly TimerDataContext _wayTime = new(0);
    Routine _planning;

    POI Poi => CanvasContext.Poi;
    static FleetPlayerData SelectedFleet => FleetsManager.Instance.GetSelectedFleetData();
    static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    public override void Show()
    {
        base.Show();
        _goButton.UnsubscribeFromOnClick(SetCourse);
        _goButton.SubscribeToOnClick(SetCourse);
        DeploymentEvents.OnSetCourseResponseEvent += OnSetCourseResponse;
        ContextChanged();
    }

    public override void FleetStateChanged() => ContextChanged();

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        var look = CanvasContext.TreeNode?.ParsedAttributes.VisualId;
        usingFallback = look == null;
        return look is { } id ? [new UniverseAssetViewerConfig(id), new BackgroundAssetViewerConfig(0)] : GetFallbackConfig();
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _goButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.EngageCourseCategoryHash, SelectedFleet?.Index ?? 0);
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Poi == null)
            return;

        var isFree = AllianceContainerManager.Instance.GetAllianceIdForContainer(Poi.ID) == NoAlliance;
        _free.SetActive(isFree);
        _taken.SetActive(!isFree);
        _name.OverrideLocalizedText(NameOf(GameWorldManager.Instance.GetTreeNode(Poi.ID)));
        _bookmarkWidget.BindDataContext(DataProvider, CreateBookmark());
        StopPlanning();
        Offer(WayPlanner.WayOf(SelectedFleet, null));
        if (SelectedFleet is { } fleet)
            _planning = StartRoutine(Plan(fleet));
    }

    protected override void Clear()
    {
        StopPlanning();
        _bookmarkWidget.Drop();
        if (_goButton != null)
            _goButton.UnsubscribeFromOnClick(SetCourse);
        DeploymentEvents.OnSetCourseResponseEvent -= OnSetCourseResponse;
    }

    Bookmark CreateBookmark()
    {
        var address = Map.ViewData.ViewingAddress;
        var galaxyPosition = GameWorldManager.Instance.TryGetGalaxyNode(address, out var node) ? node.GalaxyPosition : Vector3.Zero;
        return new Bookmark(new Location(address, galaxyPosition, Poi.Transform.Position, NodeDepth.SolarSystem, 0).ToKeep(), BookmarkLocationType.CelestialObject);
    }

    IEnumerator Plan(FleetPlayerData fleet)
    {
        var view = Map.ViewData;
        yield return DeploymentManager.Instance.PlanCourse(fleet, view.ViewingAddress, view.Camera.WorldSpaceToGameSpace(Poi.Transform.Position), null, null, null);
        _planning = null;
        if (m_context == null || DeploymentManager.Instance.GetPlannedCourse(fleet.ID) is not { } course)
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

    void SetCourse() => Map.OnMoveFleetAction(Poi.Transform.Position, Map.ViewData.ViewingAddress.NodeID, SelectedFleet.ID);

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
