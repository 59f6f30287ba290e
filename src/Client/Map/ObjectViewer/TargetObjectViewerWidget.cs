/*
 * Describes the chosen thing in a system and offers one order for it. ContextChanged writes the
 * texts, locks the order button and starts Plan, which waits for a course and then calls Offer
 * again with the real result. Offer decides between travel time and obstacle, and whether the
 * button may be pressed; GiveOrder then attacks, docks, captures or flies. A change of the fleet's
 * state runs the whole path again, and a successful course response hides the viewers. Clear stops
 * the planning and takes off the handlers.
 */
using System.Collections;
using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.AssetViewer;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Managers;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Services;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>
/// For all in a system that has no panel of its own: what it is, how far, and the one order that fits it. A fleet is attacked, a mine
/// is worked, and to everything else the chosen fleet can fly.
/// </summary>
public class TargetObjectViewerWidget : ObjectViewerBaseWidget
{
    const string Texts = "navigation";

    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _kind;

    /// <summary>How strong it is, or what it holds.</summary>
    [Stored] TextLocalizer _detail;
    [Stored] SceneObject _way;
    [Stored] TimerWidget _wayTimer;
    [Stored] SceneObject _obstacle;
    [Stored] TextLocalizer _obstacleText;
    [Stored] GenericButtonWidget _orderButton;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] BookmarkWidget _bookmarkWidget;

    readonly TimerDataContext _wayTime = new(0);
    /// <summary>
    /// Null whenever no course is being planned.
    /// </summary>
    Routine _planning;

    POI Poi => CanvasContext.Poi;
    /// <summary>
    /// Looked up afresh at each use, and only the first slot counts. Null when the node is not
    /// cached or has no slots.
    /// </summary>
    MiningSlotData Mine => MiningManager.Instance.GetCachedNodeData(Poi.ID)?.MiningSlots.FirstOrDefault();
    FleetDeployedData Fleet => DeploymentManager.Instance.GetDeployedFleet(Poi.ID);

    static FleetPlayerData SelectedFleet => FleetsManager.Instance.GetSelectedFleetData();
    static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    public override void Show()
    {
        base.Show();
        // Taken off first, so that showing the panel again does not make one click give the order
        // twice.
        _orderButton.UnsubscribeFromOnClick(GiveOrder);
        _orderButton.SubscribeToOnClick(GiveOrder);
        DeploymentEvents.OnSetCourseResponseEvent += OnSetCourseResponse;
        ContextChanged();
    }

    public override void FleetStateChanged() => ContextChanged();

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback) => [];

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        // Without a selected fleet the index falls back to 0.
        _orderButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.EngageCourseCategoryHash, SelectedFleet?.Index ?? 0);
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Poi == null)
            return;

        Describe();
        _bookmarkWidget.BindDataContext(DataProvider, CreateBookmark());
        // A plan still running belongs to the former target or fleet state, and its result must
        // not appear for the new one.
        StopPlanning();
        // InvalidData stands for "not known yet": the button is locked and the travel time hidden
        // until Plan brings a result.
        Offer(PathFindResult.InvalidData);
        // No course is planned without a selected fleet or to the player's own station.
        if (SelectedFleet is { } fleet && !IsOwn)
            _planning = StartRoutine(Plan(fleet));
    }

    protected override void Clear()
    {
        StopPlanning();
        // The widgets are tested for null because clearing may come when they are already gone.
        if (_bookmarkWidget != null)
            _bookmarkWidget.ReleaseDataContext();
        if (_orderButton != null)
            _orderButton.UnsubscribeFromOnClick(GiveOrder);
        DeploymentEvents.OnSetCourseResponseEvent -= OnSetCourseResponse;
    }

    /// <summary>The player's station: there is nothing to order.</summary>
    bool IsOwn => CanvasContext.InputInteractionType == InputInteractionType.TapPlayerStarbase;

    /// <summary>Where it is now: fleets move on.</summary>
    Bookmark CreateBookmark()
    {
        var address = Map.ViewData.ViewingAddress;
        // A system the client does not know gets Vector3.Zero as its place in the galaxy.
        var galaxyPosition = GameWorldManager.Instance.TryGetGalaxyNode(address, out var node) ? node.GalaxyPosition : Vector3.Zero;
        return new Bookmark(new Location(address, galaxyPosition, Poi.Transform.Position, NodeDepth.SolarSystem, 0), Poi.InteractableType switch
        {
            InteractableType.Starbase => BookmarkLocationType.PlayerStation,
            InteractableType.Planet => Mine != null ? BookmarkLocationType.ResourceMine : BookmarkLocationType.Planet,
            InteractableType.CelestialObject => BookmarkLocationType.CelestialObject,
            _ => BookmarkLocationType.SystemSpace
        });
    }

    static LocaleTextContext Text(string identifier, params object[] parameters) => new(identifier, Texts, parameters);

    void Describe()
    {
        // The order of the cases matters. A fleet without deployed data falls through to the later
        // cases and ends as a mere place at the latest; a mine is tried before the general case,
        // which would otherwise take it.
        var (name, kind, detail) = Poi.InteractableType switch
        {
            InteractableType.Fleet when Fleet is { } fleet =>
                (NameOf(fleet), Text(fleet.User?.IsPlayer == true ? "target_player" : "target_hostile", fleet.Level), Text("target_strength", fleet.Strength)),
            InteractableType.Starbase => (SystemManager.Instance.GetStarbaseData(Poi.StringID)?.UserData?.Name, Text(IsOwn ? "target_own_station" : "target_station"), null),
            _ when Mine is { SlotResourceData: { } resource } mine => (PlaceName, Text(mine.DockedFleet == null ? "target_mine" : "target_mine_taken"),
                Text("target_mine_holds", new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [resource.Spec.IdRefs.LocaId] }, resource.Amount)),
            _ => (PlaceName, Text("target_place"), null)
        };
        _name.OverrideLocalizedText(name ?? "");
        _kind.SetContext(kind);
        // Stations and plain places have no detail, so its line is hidden.
        _detail.SceneObject.SetActive(detail != null);
        _detail.SetContext(detail);
    }

    string PlaceName => GameWorldManager.Instance.GetTreeNode(Poi.ID)?.ParsedAttributes.Name;

    /// <summary>
    /// Fleets of players, and those with a negative RefId, carry the user's name. Others are named
    /// by their RefId: 42 gives the text title_42.
    /// </summary>
    static string NameOf(FleetDeployedData fleet) => fleet.User?.IsPlayer == true || fleet.RefId < 0
        ? fleet.User?.Name
        : LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [fleet.RefId] }, false, false);

    IEnumerator Plan(FleetPlayerData fleet)
    {
        var view = Map.ViewData;
        // The course is planned in game space, so the target's world position is converted first.
        yield return DeploymentManager.Instance.PlanCourse(fleet, view.ViewingAddress, view.Camera.WorldSpaceToGameSpace(Poi.Transform.Position), Fleet, null, null);
        // Cleared as soon as the wait is over, so StopPlanning does not try to stop a routine that
        // is already finishing.
        _planning = null;
        // During the wait the panel may have lost its context, or no course may have been found;
        // the button then stays locked.
        if (m_context == null || DeploymentManager.Instance.GetPlannedCourse(fleet.ID) is not { } course)
            yield break;

        CanvasContext.UpdateWithCourse(course);
        // The fraction is cut off, not rounded: 90.8 becomes 90.
        _wayTime.SetNewData((int)course.TotalDuration);
        _wayTimer.BindDataContext(DataProvider, _wayTime);
        _wayTimer.RefreshAppearance();
        Offer(CanvasContext.PathFindResult?.Result ?? PathFindResult.InvalidData);
    }

    void Offer(PathFindResult way)
    {
        LocaleTextContext obstacle = null;
        // The fleet is tested before the way, and the helper may write its reason into obstacle.
        var isReady = SelectedFleet is { } fleet && _fleetNavHelper.NavigationValidateInput(fleet.ID, ref obstacle);
        // A fleet that is not ready hides any trouble with the way, and FleetDisabledContext
        // serves when no reason was given or no fleet is selected. A good way still meets an
        // obstacle if the target is a fleet and the selected one is in another system.
        obstacle = !isReady ? obstacle ?? _fleetNavHelper.FleetDisabledContext : way switch
        {
            PathFindResult.OutOfRange => _fleetNavHelper.OutOfRangeContext,
            PathFindResult.Inaccessible => _fleetNavHelper.InaccessibleContext,
            PathFindResult.Ok when Poi.InteractableType == InteractableType.Fleet && !SelectedFleet.Address.InSameSystem(Map.ViewData.ViewingAddress) => Text("target_elsewhere"),
            _ => null
        };
        // Both conditions are needed: with a ready fleet and InvalidData there is no obstacle, yet
        // no way either, so neither is shown and the button stays locked.
        var canGo = obstacle == null && way == PathFindResult.Ok;
        _way.SetActive(canGo);
        _obstacle.SetActive(obstacle != null && !IsOwn);
        _obstacleText.SetContext(obstacle);
        _orderButton.SceneObject.SetActive(!IsOwn);
        // The label follows the same distinctions as GiveOrder: a fleet or an occupied mine is
        // attacked, a free mine is worked, and anything else is a course. A change to one must be
        // made in the other.
        _orderButton.OverrideTextContext(Text(Poi.InteractableType == InteractableType.Fleet || Mine?.DockedFleet != null ? "order_attack" : Mine != null ? "order_mine" : "navigation_viewer_set_course"));
        _orderButton.OverrideInteractable(canGo);
    }

    /// <summary>
    /// Uses the selected fleet without a test, relying on Offer to unlock the button only when
    /// there is one.
    /// </summary>
    void GiveOrder()
    {
        var fleet = SelectedFleet;
        if (Poi.InteractableType == InteractableType.Fleet)
        {
            FleetsManager.Instance.EngageTarget(ScanningManager.Instance.RetrieveBattleTargetDataForFleet(fleet.ID, Poi.ID, false));
        }
        else if (Mine is { } mine)
        {
            // A free mine is docked at; one with a fleet in it has to be captured.
            var action = mine.DockedFleet == null ? TargetAction.Dock : TargetAction.Capture;
            FleetsManager.Instance.SetWarpCourseToTarget(fleet.ID, mine.NodeAddress.System, GameWorldManager.Instance.GetTreeNode(Poi.ID).Coords, mine.ID, action, null);
        }
        else
        {
            Map.OnMoveFleetAction(Poi.Transform.Position, Map.ViewData.ViewingAddress.NodeID, fleet.ID);
        }
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        // After a refusal the panel stays open, so another order can be given.
        if (success)
            HideAllViewers();
    }

    void StopPlanning()
    {
        // With no plan running this does nothing, so ContextChanged and Clear can both call it at
        // any time.
        if (_planning != null)
            StopRoutine(_planning);
        _planning = null;
    }
}
