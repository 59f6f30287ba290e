/*
 * Runs the panel for one star system: it plans a course for the selected fleet, tells why the
 * fleet can't go, and sets the state of the view and visit buttons. Show subscribes to events and
 * calls ContextChanged, which is also where fleet and visit events lead. ContextChanged refreshes
 * what is known at once and starts TryPlanPath, which waits for the course and then updates the
 * lock text, travel time, toll and buttons a second time. The planned course is kept by
 * Deployments under the fleet's ID, and the other methods look it up there. Clear stops the
 * planning and releases the bound data.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A star system of the galaxy: what is there, whether the chosen fleet gets there, and the ways to look into it and to fly there.</summary>
public partial class StarNodeObjectViewerWidget : ObjectViewerBaseWidget
{
    const string SPACE_ENVIRONMENT_CAT = "space_environment";
    const string _warpTollIconIdentifier = "Actions/WarpToll";

    /// <summary>Fleets arrive somewhere within this of the middle, unless a mission wants them at a place there.</summary>
    const float ArrivalRadius = 700;

    /// <summary>Why the fleet can't simply go there; shown by the animator.</summary>
    enum LockState
    {
        /// <summary>
        /// The animator gets these as numbers, from None as 0 to UnviewableDeepSpace as 7, so
        /// changing their order would show the wrong state.
        /// </summary>
        None, Undiscovered, Unreachable, InWarp, OutOfRange, CannotLaunch, InBattle, UnviewableDeepSpace
    }

    [Stored] StarNodeViewerLocaleSettings _localeSettings;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] GenericButtonWidget _viewNodeButton;
    [Stored] GenericButtonWidget _visitButton;

    /// <summary>Asks within the panel. Without it the fleet orders ask when the fleet is sent.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _tolledVisitButton;
    [Stored] MultipleResourcesWidget _toll;
    [Stored] GenericButtonWidget _viewEmbassyButton;
    [Stored] BookmarkWidget _bookmarkWidget;
    [Stored] TextLocalizer _lockedTextTitle;
    [Stored] TextLocalizer _lockedTextDescription;

    /// <summary>How long the way takes.</summary>
    [Stored] TimerWidget _courseTimerWidget;

    /// <summary>
    /// One timer shared by the visit buttons and the timer widget; UpdateEngageTimerData changes it
    /// in place.
    /// </summary>
    readonly TimerDataContext courseTimerContext = new(0);
    AnimatorParameterInfo _lockedState;
    AnimatorParameterInfo _tolled;
    AnimatorParameterInfo _isThere;
    /// <summary>
    /// Made in OnDidBindContext, so it can't be used before the first bind.
    /// </summary>
    CoursePromptPopupDataContext _coursePromptPopupDataContext = null!;
    /// <summary>
    /// The running TryPlanPath, or null when none is under way. It is kept so that a newer request
    /// or Clear can stop it.
    /// </summary>
    Routine? _planning;

    protected override void OnCreated()
    {
        _lockedState = new AnimatorParameterInfo(_animator, "LockedState");
        _tolled = new AnimatorParameterInfo(_animator, "Tolled");
        _isThere = new AnimatorParameterInfo(_animator, "IsThere");
        FindFacts();
    }

    public override void Show()
    {
        base.Show();
        SubscribeEvents();
        ContextChanged();
    }

    public override void FleetStateChanged() => ContextChanged();

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        // The semaphore is keyed by the fleet's Index, with 0 when no fleet is selected. Both
        // visit buttons get the same key, as they give the same order.
        long fleet = Fleets.GetSelectedFleetData()?.Index ?? 0;
        foreach (var button in VisitButtons)
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, fleet);
        // Made anew for each bind; the course is filled in when the toll button is pressed.
        _coursePromptPopupDataContext = new CoursePromptPopupDataContext { OnSelection = OnTollAnswered };
    }

    protected override void OnAboutToReleaseContext() => Clear();

    /// <summary>The star itself stands beside its name, in its colour.</summary>
    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback) => [];

    /// <summary>
    /// A node with a negative index has nothing to explain, so null is given.
    /// </summary>
    protected override IObjectViewerInfo? GetInfoTranslationObject() => GetSystemGalaxyNode() is { Index: >= 0 } node ? node : null;

    protected override void ContextChanged()
    {
        base.ContextChanged();
        // Everything below needs a point of interest, and OnSetCourseResponse clears it before
        // hiding the panel.
        if (CanvasContext.Poi == null)
            return;

        var node = GetSystemGalaxyNode();
        var fleet = Fleets.GetSelectedFleetData();
        if (fleet != null)
        {
            // An earlier plan is stopped first, or it could finish later and write its result over
            // that of the new one.
            if (_planning != null)
                StopRoutine(_planning);
            _planning = null;
            // A fleet in warp or charging for it gets no new plan. Its lock text can be told at
            // once without a course, and the distance of 0 goes unused because the state is
            // InWarp.
            if (WayPlanner.ObstacleOf(fleet) is WayObstacle.Warping or WayObstacle.WarpCharging)
                UpdateLockStateAndText(node, WayPlanner.WayOf(fleet, null), 0);
            else
                _planning = StartRoutine(TryPlanPath(node, fleet));
        }

        _viewNodeButton.OverrideTextContext(_localeSettings.ViewButtonTextContext);
        _viewNodeButton.OverrideInteractable(node.IsViewable);
        // Judged by whatever course is stored now; TryPlanPath does it again once the new one is
        // there.
        UpdateVisitButtons(fleet);
        StressOrder(node.IsViewable && fleet?.Address.InSameSystem(node.Address) == true);
        ShowFacts(node);
        UpdateTollState();
    }

    protected override void Clear()
    {
        // Planning is stopped before the data is released, so the routine can't come back to a
        // panel that has been emptied.
        if (_planning != null)
            StopRoutine(_planning);
        _planning = null;
        if (_tollPathPopupWidget != null)
            _tollPathPopupWidget.ReleaseDataContext();
        _bookmarkWidget.ReleaseDataContext();
        ClearFacts();
    }

    protected override void InfoStateChanged() => UpdateEventHighlight(GetSystemGalaxyNode());

    /// <summary>
    /// Hides from callers that the toll button is optional: they loop over one button or two.
    /// </summary>
    IEnumerable<GenericButtonWidget> VisitButtons => _tolledVisitButton == null ? [_visitButton] : [_visitButton, _tolledVisitButton];

    GalaxyNode GetSystemGalaxyNode() => CanvasContext.SystemGalaxyNode;

    void SubscribeEvents()
    {
        Hear(ref DeploymentEvents.OnFleetsEnterSystemEvent, OnFleetsMoved);
        Hear(ref DeploymentEvents.OnFleetsExitSystemEvent, OnFleetsMoved);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
        Hear(ref SystemEvents.VisitedSystemsUpdatedEvent, ContextChanged);
        Hear(ref GalaxyNode.GalaxyNodeChangedEvent, OnGalaxyNodeChanged);
        OnClick(_viewNodeButton, OnViewButtonActivation);
        OnClick(_visitButton, OnVisitButtonActivation);
        OnClick(_viewEmbassyButton, ViewEmbassyButtonHandler);
        Hear(ref _eventHighlightsIcon.ImageLoadingFailedEvent, TryToShowHighlightFallbackImage);
        OnClick(_tolledVisitButton, OnTolledVisitButtonActivation);
    }

    /// <summary>
    /// Refreshes the missions alone, without planning the course again as ContextChanged would.
    /// </summary>
    void OnGalaxyNodeChanged()
    {
        if (GetSystemGalaxyNode() is { Index: >= 0 } node)
            UpdateActiveMissionDisplay(node);
    }

    /// <summary>
    /// The arguments are ignored: whichever fleet moved, the whole panel is refreshed.
    /// </summary>
    void OnFleetsMoved(NodeAddress system, List<FleetDeployedData> fleets) => ContextChanged();

    IEnumerator TryPlanPath(GalaxyNode node, FleetPlayerData fleet)
    {
        // Picks a random spot in the ring between the star and ArrivalRadius. The square root
        // pushes spots outward, where the ring has more room: a draw of 0.25 becomes 0.5, halfway
        // between StarRadius and 700, and a draw of 0 lands at StarRadius.
        var (distance, angle) = (MathUtils.Lerp(NavigationUtils.StarRadius, ArrivalRadius, MathF.Sqrt(Chance.Source.NextSingle())), Chance.Source.NextSingle() * MathF.Tau);
        // The multiplication binds tighter than ??, so a mission's own place is used as it is and
        // just the random direction is scaled by the distance.
        var place = MissionManager.Instance.PlaceIn(node.ID) ?? new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * distance;
        yield return Deployments.PlanCourse(fleet, CanvasContext.Poi!.Address, place, null, null, null);
        // Cleared before the checks, so it is right on the early way out too.
        _planning = null;
        // The context may have been released during the wait, or no course may have been found;
        // the panel is then left alone.
        if (m_context == null || Deployments.GetPlannedCourse(fleet.ID) is not { } course)
            yield break;

        // Has to come first, as the lock text and the timer below read Way and TimeToPosition from
        // the canvas context.
        CanvasContext.UpdateWithCourse(course);
        UpdateLockStateAndText(node, CanvasContext.Way, course.LargestWarpDistance);
        UpdateEngageTimerData();
        UpdateTollState();
        UpdateVisitButtons(fleet);
    }

    void UpdateLockStateAndText(GalaxyNode node, FleetWay way, int totalWarpDistance)
    {
        // The first matching arm wins, so the order is a ranking. A fighting fleet whose lane is
        // too far gets OutOfRange, not InBattle, while one in warp gets InWarp whatever the lane
        // says. A disrupted fleet with a free lane falls through to the last arms, which look at
        // the system alone.
        var state = way switch
        {
            { FleetObstacle: WayObstacle.Warping or WayObstacle.WarpCharging } => LockState.InWarp,
            { LaneObstacle: WayObstacle.TooFar } => LockState.OutOfRange,
            { LaneObstacle: not WayObstacle.None } => LockState.Unreachable,
            { FleetObstacle: WayObstacle.Fighting } => LockState.InBattle,
            { FleetObstacle: not (WayObstacle.None or WayObstacle.Disrupted) } => LockState.CannotLaunch,
            _ when node is { Visited: true, IsDeepSpace: true, IsViewable: false } => LockState.UnviewableDeepSpace,
            _ => node.Visited ? LockState.None : LockState.Undiscovered
        };
        _animator.SetParameter(_lockedState, (int)state);
        // Filled in before the description is set below. The numbers are the longest single warp
        // needed and the fleet's present range, cut to a whole number, or 0 without a fleet.
        if (state == LockState.OutOfRange)
            _localeSettings.OutOfRangeDescriptionContext.TextParameters = [totalWarpDistance, (int)(Fleets.GetSelectedFleetData()?.GetStat(StatType.WarpDistance).CurrentValue ?? 0)];
        // For None both texts are null. A fleet in dock, under repair or destroyed gets a
        // description made for that obstacle; other reasons not to launch share a general one.
        var (title, description) = state switch
        {
            LockState.Undiscovered => (_localeSettings.UndiscoveredSystemTitleContext, _localeSettings.UndiscoveredSystemDescriptionContext),
            LockState.Unreachable => (_localeSettings.UnreachableSystemTitleContext, _localeSettings.UnreachableSystemDescriptionContext),
            LockState.InWarp => (_localeSettings.InWarpTitleContext, _localeSettings.InWarpDescriptionContext),
            LockState.OutOfRange => (_localeSettings.OutOfRangeTitleContext, _localeSettings.OutOfRangeDescriptionContext),
            LockState.CannotLaunch when way.FleetObstacle is WayObstacle.InDock or WayObstacle.Repairing or WayObstacle.Destroyed =>
                (_localeSettings.CannotLaunchSystemTitleContext, _fleetNavHelper.TextOf(way.FleetObstacle)!),
            LockState.CannotLaunch => (_localeSettings.CannotLaunchSystemTitleContext, _localeSettings.CannotLaunchSystemDescriptionContext),
            LockState.InBattle => (_localeSettings.InBattleSystemTitleContext, _localeSettings.InBattleSystemDescriptionContext),
            LockState.UnviewableDeepSpace => (_localeSettings.UnviewableDeepSpaceTitleContext, _localeSettings.UnviewableDeepSpaceDescriptionContext),
            _ => default
        };
        _lockedTextTitle.SetContext(title);
        _lockedTextDescription.SetContext(description);
        // Disruption has no LockState of its own, so its reason is given on the visit button
        // instead.
        if (way.Obstacle == WayObstacle.Disrupted)
            _visitButton.SetOffReason(_localeSettings.DisruptedFleetContext);
        else
            _visitButton.SetOffReason(title, description);
        // Viewing depends on other things than flying, so this reason follows whether the system
        // was visited and not the lock state above.
        if (node.Visited)
            _viewNodeButton.SetOffReason(_localeSettings.UnviewableDeepSpaceTitleContext, _localeSettings.UnviewableDeepSpaceDescriptionContext);
        else
            _viewNodeButton.SetOffReason(_localeSettings.UndiscoveredSystemTitleContext, _localeSettings.UndiscoveredSystemDescriptionContext);
    }

    void UpdateVisitButtons(FleetPlayerData? fleet)
    {
        // Takes a fleet, a stored course and an open way along it; if one is missing, the buttons
        // are off.
        var canGo = fleet != null && Deployments.TryGetPlannedCourse(fleet.ID, out var course) && WayPlanner.WayOf(fleet, course).IsOpen;
        foreach (var button in VisitButtons)
        {
            button.OverrideTextContext(button == _visitButton ? _localeSettings.VisitButtonTextContext : _localeSettings.TolledVisitButtonTextContext);
            button.OverrideITimerDataContext(courseTimerContext);
            button.OverrideInteractable(canGo);
        }

        if (_tolledVisitButton != null)
            _tolledVisitButton.OverrideIconIdentifier(_warpTollIconIdentifier);
    }

    /// <summary>A fleet that is there already has little use for a course, and none for the time that one takes.</summary>
    void StressOrder(bool isThere)
    {
        // The two kinds of button swap rank: for a fleet already in the system, viewing is primary
        // and visiting secondary, and elsewhere it is the other way round.
        _animator.SetParameter(_isThere, isThere);
        _viewNodeButton.OverrideAppearance(isThere ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);
        foreach (var button in VisitButtons)
            button.OverrideAppearance(isThere ? ButtonAppearanceType.Secondary : ButtonAppearanceType.Primary);
    }

    void UpdateEngageTimerData()
    {
        // A negative time means there is none to show, so the label is hidden; 0 still shows it.
        courseTimerContext.ShowTimerLabel = CanvasContext.TimeToPosition >= 0;
        courseTimerContext.SetNewData((int)CanvasContext.TimeToPosition);
        _courseTimerWidget.BindDataContext(this as IDataContextProvider, courseTimerContext);
        _courseTimerWidget.RefreshAppearance();
    }

    /// <summary>
    /// Runs on a context change and again after planning, since the toll belongs to the course.
    /// Without a fleet or course the flag is false and the toll is presented as null.
    /// </summary>
    void UpdateTollState()
    {
        var course = Fleets.GetSelectedFleetData() is { } fleet && Deployments.TryGetPlannedCourse(fleet.ID, out var planned) ? planned : null;
        _animator.SetParameter(_tolled, course?.HasToll == true);
        _toll.Present(DataProvider, course?.Toll);
        // An open prompt may be about a course that has since been replaced, so it is closed.
        ShowTollPrompt(false);
    }

    void ShowTollPrompt(bool shown)
    {
        // Uses the same parameter name as UpdateTollState but on another animator: there it tells
        // that the course has a toll, here that the prompt is open.
        if (_canvasAnimator != null)
            _canvasAnimator.SetBoolSafe(_tolled.ParameterNameHash, shown);
    }
}
