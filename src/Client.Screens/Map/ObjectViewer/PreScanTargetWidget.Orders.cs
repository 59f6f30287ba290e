using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Navigation.NavigationInteractionUIContext;

namespace Vantro.Orvex.Combat;

/// <summary>Whether the target is still there, the way to it, and the panel's buttons.</summary>
public partial class PreScanTargetWidget
{
    const string ScanErrors = "scan";
    const int TargetMissing = 2;
    const int TargetCloaked = 11;

    /// <summary>A fleet may have left since the map heard of it.</summary>
    protected override void ValidateContextData()
    {
        var poi = CanvasContext.Poi;
        if (poi == null || poi.InteractableType != InteractableType.Fleet)
        {
            CanvasContext.ContextDataState = DataState.Verified;
            return;
        }

        CanvasContext.ContextDataState = DataState.Verifying;
        Scanning.VerifyBattleTargetDataForFleet(Fleets.GetSelectedFleetID(), poi.ID, new CallbackContainer<bool>(
            _ => OnVerified(poi, null), error => OnVerified(poi, error)));
    }

    /// <summary>An answer about a target that isn't chosen any more says nothing.</summary>
    void OnVerified(POI poi, GSError? error)
    {
        if (this == null || !SceneObject.ActiveInHierarchy || CanvasContext.Poi != poi)
            return;

        CanvasContext.ContextDataState = error == null ? DataState.Verified : DataState.Failed;
        if (error?.Category != ScanErrors || error.Code is not (TargetMissing or TargetCloaked))
            return;

        Map.NavigationManager.NavigationInteractionUIViewController.OrNull()?.StopTracking();
        var isGivenUp = error.Code == TargetMissing && Deployments.RequestDeleteStaleFleet(Deployments.GetDeployedFleet(poi.ID));
        Popups.ShowTransientBox(error.Code == TargetCloaked ? _targetFleetCloakedContext
            : isGivenUp ? _fleetDataVerifyFailedThresholdContext : _fleetDataVerifyFailedContext);
        CanvasContext.SetInputInteractionType(InputInteractionType.HideAll);
    }

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        usingFallback = true;
        if (_battleTargetData is not { } target)
            return [];
        if (target.IsAllianceStarbase)
            return AllianceStation.GetPicture() ?? base.GetFallbackConfig();
        if (target.IsStarbase)
            return [new BackgroundAssetViewerConfig(0), new StarbaseAssetViewerConfig(0, target.DrydockCount, target.IsShielded)];
        return target.TargetFleets[0].FleetDeployedData is { Hulls: [{ IdRefs: { } art }, ..] } fleet
            ? [new ShipAssetViewerConfig(art.ArtId, fleet), new BackgroundAssetViewerConfig(0)]
            : [];
    }

    protected virtual void SetupBookmarkWidget()
    {
        if (CanvasContext.Poi == null)
            return;

        var address = Map.NavigationManager.ViewData.ViewingAddress;
        _bookmarkWidget.BindDataContext(DataProvider, new Bookmark(LocationAt(address).ToKeep(), BookmarkLocationType.SystemSpace));
    }

    protected Location LocationAt(NodeAddress address) => new(address, NavigationUtils.GetGalaxyPosition(address),
        CanvasContext.Position, NodeDepth.SolarSystem, 0);

    void SubscribeEvents()
    {
        UnsubscribeEvents();
        BattleTargetData.Updated += OnTargetUpdated;
        DeploymentEvents.OnCoursePlannedEvent += OnCoursePlanned;
        DeploymentEvents.OnSetCourseResponseEvent += OnSetCourseResponse;
        DeploymentEvents.OnFleetsEnterSystemEvent += OnFleetsEnterSystem;
        UserProfileEvents.OnUserProfileUpdatedEvent += OnProfilesUpdated;
        Sections.OnEnterSection += OnEnterSection;
        if (CanvasController != null)
            CanvasController.DidShowEvent += OnScreenShown;
        ListenForArmadas(true);
        _scanEngageButtonsWidget.ScanButtonClickedEvent += OnScanClicked;
        _openProfileButton.Clicked.Add(OpenProfile);
        _visitFriendButton.SubscribeToOnClick(OpenProfile);
    }

    void UnsubscribeEvents()
    {
        BattleTargetData.Updated -= OnTargetUpdated;
        DeploymentEvents.OnCoursePlannedEvent -= OnCoursePlanned;
        DeploymentEvents.OnSetCourseResponseEvent -= OnSetCourseResponse;
        DeploymentEvents.OnFleetsEnterSystemEvent -= OnFleetsEnterSystem;
        UserProfileEvents.OnUserProfileUpdatedEvent -= OnProfilesUpdated;
        Sections.OnEnterSection -= OnEnterSection;
        if (CanvasController != null)
            CanvasController.DidShowEvent -= OnScreenShown;
        ListenForArmadas(false);
        _scanEngageButtonsWidget.ScanButtonClickedEvent -= OnScanClicked;
        _openProfileButton.Clicked.Remove(OpenProfile);
        _visitFriendButton.UnsubscribeFromOnClick(OpenProfile);
    }

    void OnTargetUpdated() => Refresh(true);

    void OnScreenShown(IVisibilityHandler screen, object? context) => Refresh(false);

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles)
    {
        if (_battleTargetData != null && profiles.Any(profile => profile.UserId == _battleTargetData.TargetUserID))
            Refresh(true);
    }

    /// <summary>The scan shows the same target, so it isn't let go.</summary>
    void OnScanClicked()
    {
        _keepDataAlive = true;
        _battleTargetData = null;
        UnsubscribeEvents();
        _currentTarget = null;
        CanvasController.Hide(true);
    }

    void OpenProfile()
    {
        if (_battleTargetData is not { } target || target is { IsTargetLost: true, IsStarbase: false })
            return;

        if (target.IsAllianceStarbase)
        {
            if (target.TargetAllianceProfile is { } alliance)
                AllianceManager.Instance.ShowAllianceProfile(alliance);
            return;
        }

        var owner = target.TargetUserID;
        CanvasController.Hide();
        GameEvents.PLAYERPROFILE_OPEN_PROFILE.Post();
        PlayerProfileManager.Instance.ShowPlayerProfile(owner);
    }

    /// <summary>A plan that was never followed makes room for the next one.</summary>
    void UpdateActiveCourseForBattleData(CourseData course)
    {
        if (_battleTargetData is not { } target || course == null || course == target.PlannedCourseToTarget)
            return;

        if (target.PlannedCourseToTarget is { Type: not (CourseType.Engaged or CourseType.Charging or CourseType.Active) } old && old.FleetID == Fleets.GetSelectedFleetID())
            Deployments.RemoveCourse(old);
        target.UpdatePlannedCourseToTarget(course);
        if (target.PlannedCourseToTarget != null)
            target.PlannedCourseToTarget.IsInUse = true;
    }

    void OnCoursePlanned(List<CourseData> courses)
    {
        foreach (var course in courses.Where(static course => course?.FleetID == Fleets.GetSelectedFleetID()))
            UpdateActiveCourseForBattleData(course);
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        if (!success || CanvasContext.InputInteractionType == InputInteractionType.TapLocationPlanningPath)
            return;

        CanvasContext.ClearPOI();
        CanvasContext.SetInputInteractionType(InputInteractionType.HideAll);
        NavigationDataEvents.TriggerSelectionClearedEvent();
    }

    /// <summary>The fleet has come to the target's system: from here the way is another one.</summary>
    void OnFleetsEnterSystem(NodeAddress system, List<FleetDeployedData> fleets)
    {
        if (CanvasContext.Poi == null || Fleets.GetSelectedFleetData() is not { } fleet || !fleets.Exists(entered => entered.ID == fleet.ID)
            || !Deployments.TryGetPlannedCourse(fleet.ID, out var course))
            return;

        var target = course.TargetDeployedFleetId is { } id ? Deployments.GetDeployedFleet(id) : null;
        if (((ILocationData?)target ?? course.TargetStarbase) is { } place && place.Address.InSameSystem(system))
            Deployments.PlanCourse(fleet, place.Address, place.SystemPosition, target, course.TargetStarbase, course.TargetAllianceStarbase).RunApart();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && status.NextSection != SectionID.Combat_Scan && !SectionSceneChangeController.IsNavigationSection(status.NextSection))
            ReleaseResources(false);
        return CheckFeedback.Ignore;
    }
}
