using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The pin on a place that a mission leads to: sends the mission's fleet there, or says why it can't go.</summary>
public class MissionLocationWidget : MapPanelWidget
{
    const long NoFleet = -1;

    static readonly int IconStateHash = NameHash.Of("IconState");

    /// <summary>Shown by the pin's animator.</summary>
    enum IconState
    {
        NormalIcon, WrongFleet, SetCourse, InfoPanel, InvalidAction
    }

    [Stored] TimerWidget _setCourseTravelTime;
    [Stored] SemaphoreButtonListener _setCourseButton;
    [Stored] SemaphoreButtonListener _invalidActionButton;
    [Stored] TextLocalizer _invalidActionText;

    /// <summary>Text whose id takes that of the mission.</summary>
    [Stored] TextLocalizer _infoPanelHeaderText;
    [Stored] Animator _pinAnimator;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] SceneObject _notInSystemLabel;
    [Stored] BookmarkWidget _bookmarkWidget;

    MissionIconData? _missionData;
    bool _isVisible;

    public SemaphoreButtonListener SetCourseButton => _setCourseButton;
    public SemaphoreButtonListener InvalidActionButton => _invalidActionButton;

    protected override bool IsFollowing => _isVisible;

    long MissionFleetId => Fleets.GetSelectedFleetData() is not { } selected ? NoFleet
        : _missionData is { FleetId: not NoFleet and var assigned } ? assigned : selected.ID;
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void OnStarted()
    {
        base.OnStarted();
        HideEverything();
    }

    /// <summary>There is nothing left to order.</summary>
    void SetupAndShowFleetEnRoute()
    {
        _setCourseButton.SceneObject.SetActive(false);
        _invalidActionButton.SceneObject.SetActive(false);
        Show(IconState.InfoPanel);
    }

    protected override void OnDidBindContext()
    {
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnObjectiveCompletedEvent);
        Hear(ref MissionEvents.MissionArchivedEvent, MissionArchivedEventHandler);
    }

    protected override void SetWidgetData()
    {
        if (m_context.InputInteractionType != InputInteractionType.TapActiveMissionLocation)
            HideEverything();
        else if (m_context.Poi != null && MissionManager.Instance.GetActiveMissionDataForObjective(m_context.Poi.ID) is { ActiveObjective: { } objective } mission)
            ShowMission(mission, objective);
    }

    void ShowMission(IMission mission, IMissionObjective objective)
    {
        objective.TryGetTargetAddress(out var address);
        objective.TryGetTargetPosition(NodeDepth.SolarSystem, out var position);
        _missionData = new MissionIconData(mission, objective, address.System, position, Vector3.Zero);
        _infoPanelHeaderText.SetIdentifierParams(NameOf(mission));
        _notInSystemLabel.SetActive(Fleets.GetSelectedFleetData()?.Address.InSameSystem(address) == false);
        _bookmarkWidget.BindDataContext(DataProvider, NameAfter(mission, CreateBookmark()));

        if (CourseIsSet(_missionData))
            SetupAndShowFleetEnRoute();
        else
            UpdateStates();
        _isVisible = true;
    }

    static Bookmark NameAfter(IMission mission, Bookmark place)
    {
        (place.LocationTypeEnum, place.MissionLocaId) = (BookmarkLocationType.MissionObject, NameOf(mission));
        return place;
    }

    static long NameOf(IMission mission) => mission.Metadata?.MissionIdRefs?.LocaId ?? mission.SpecId;

    /// <summary>The mission's fleet is under way to this very place.</summary>
    bool CourseIsSet(MissionIconData mission)
    {
        var id = MissionFleetId;
        var fleet = Fleets.GetAllPlayerFleets().Find(fleet => fleet.ID == id && fleet is { IsDeployed: true, ActiveCourse: not null });
        if (fleet?.ActiveCourse?.TargetNode is not { } target || fleet.ActiveCourse.Course == null)
            return false;

        var place = mission.SystemPosition;
        return target.ID == mission.NodeID && (int)target.SystemPosition.X == (int)place.X && (int)target.SystemPosition.Z == (int)place.Z;
    }

    void UpdateStates()
    {
        if (m_context.Way?.FleetObstacle == WayObstacle.Disrupted)
            m_context.SetInvalidActionContext(_fleetNavHelper.TextOf(WayObstacle.Disrupted));
        var canGo = m_context.Way is { IsOpen: true } && CanFleetGo() && m_context.ValidNavigationInput;
        _setCourseButton.SceneObject.SetActive(canGo);
        _invalidActionButton.SceneObject.SetActive(!canGo);
        if (!canGo)
        {
            _invalidActionText.SetContext(m_context.InvalidActionTextContext);
            Show(IconState.InvalidAction);
            return;
        }

        _setCourseTravelTime.ReleaseDataContext();
        _setCourseTravelTime.BindDataContext(DataProvider, new TimerDataContext((int)m_context.TimeToPosition));
        _setCourseTravelTime.RefreshAppearance();

        Show(IconState.SetCourse);
    }

    bool CanFleetGo()
    {
        LocaleTextContext? message = null;
        var id = MissionFleetId;
        if (Fleets.GetSelectedFleetID() == id && _fleetNavHelper.NavigationValidateInput(id, ref message))
            return true;

        GameEvents.UI_MISSIONS_NAV_SET_COURSE_FAILED.Post();
        return false;
    }

    void Show(IconState state) => _pinAnimator.SetIntegerSafe(IconStateHash, (int)state);

    void HideEverything()
    {
        Show(IconState.NormalIcon);
        _missionData = null;
        _isVisible = false;
    }

    void OnObjectiveCompletedEvent(IMission? mission, IMissionObjective? objective)
    {
        if (_missionData != null && objective != null && objective.Id == _missionData.ID)
            HideEverything();
    }

    void MissionArchivedEventHandler(IMission mission) => OnObjectiveCompletedEvent(mission, mission?.ActiveObjective);
}
