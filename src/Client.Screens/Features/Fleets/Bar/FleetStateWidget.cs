using System.Collections;

namespace Vantro.Orvex.HUD;

/// <summary>
/// What a fleet is doing and for how long. News of it, such as experience and cargo that it brought home, take the place of its name for a moment.
/// </summary>
public class FleetStateWidget : Widget<FleetPlayerData>
{
    static readonly int State = NameHash.Of("State");
    static readonly int UpgradeAvailable = NameHash.Of("UpgradeAvailable");
    static readonly int Flag = NameHash.Of("Flag");
    static readonly int HasLoot = NameHash.Of("HasLoot");
    static readonly int IsScoring = NameHash.Of("IsScoring");
    static readonly int CourseInstantWarp = NameHash.Of("CourseInstantWarp");
    static readonly int WaveDefenseState = NameHash.Of("WaveDefenseState");
    static readonly int NotificationTrigger = NameHash.Of("NotificationTrigger");

    [Stored] FleetStateLocaleSettings _localeSettings;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _stateLabel;
    [Stored] TimerWidget _stateTimerWidget;

    /// <summary>{0} is the kind of news, and in the text the number that comes with it. Without it the news is left to another widget.</summary>
    [Stored] TextLocalizer? _notificationText;
    [Stored] ResourceWidget? _cargoCollectItem;

    /// <summary>Seconds for each resource that was brought home.</summary>
    [Stored] float _cargoCollectNotificationDelayBetweenItems = 1;

    Routine? _cargoDisplay;
    TimerDataContext? _minedGoal;
    bool _wasFoughtFor;

    /// <summary>Whether the relay that it holds counts now.</summary>
    bool IsFoughtFor => m_context is { CurrentState: FleetState.Capturing } && TerritoryCaptureManager.Instance.IsSystemFoughtFor(m_context.Address.System);

    protected override void OnDidBindContext()
    {
        Hear(ref m_context.OnStateChangedEvent, RefreshAppearance);
        Hear(ref m_context.OnNotificationAdded, RefreshAppearance);
        Hear(ref m_context.ArmadaAttackReactivityTriggeredEvent, OnArmadaUpdated);
        Hear(ref FleetsManager.DidFleetUpgradeCountChanged, OnUpgradeCountChanged);
        Hear(ref NotificationsEvents.NotificationsChangedEvent, OnNotificationsChanged);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, ShowScoring);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnTerritoriesUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, ShowScoring);
        Hear(ref WaveDefenseEvents.WaveDefenseStartedEvent, ShowWaveDefense);
        Hear(ref WaveDefenseEvents.WaveDefenseJoinedEvent, ShowWaveDefense);
        Hear(ref MissionEvents.ObjectiveStartedEvent, OnObjectiveStarted);
    }

    protected override void OnAboutToReleaseContext()
    {
        StopRoutine(_cargoDisplay);
        _stateTimerWidget.ReleaseDataContext();
        (_minedGoal, _wasFoughtFor) = (null, false);
    }

    protected override void OnUpdate()
    {
        // A fight for a territory begins and ends by the clock.
        if (_wasFoughtFor != IsFoughtFor)
            RefreshAppearance();

        if (_minedGoal?.Tick(Clock.Delta) != true)
            return;

        _minedGoal.DirtyFlagsObservable.TriggerReactiveEvent();
        if (_minedGoal.TimerState == TimerStates.Complete)
            ShowTime();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(State, (int)m_context.CurrentState);
        _animator.SetBoolSafe(UpgradeAvailable, FleetsManager.Instance.ShipAvailableUpgradeCount(m_context) > 0);
        _animator.SetIntegerSafe(Flag, (int)FleetsManager.Instance.FleetPipTypeForFleet(m_context));
        _animator.SetBoolSafe(HasLoot, m_context.IsDeployed && m_context.HasAttribute(FleetStateAttributes.HasCargo));
        _animator.SetBoolSafe(CourseInstantWarp, m_context.ActiveCourse is { IsInstantWarp: true, IsDone: false });
        _wasFoughtFor = IsFoughtFor;
        _stateLabel.SetContext(_localeSettings.GetLocaleTextContext(m_context));
        ShowTime();
        ShowScoring();
        ShowWaveDefense();
        ShowNotificationIfNeeded();
    }

    void ShowTime()
    {
        _minedGoal = MinedGoal.TimeLeft(m_context);
        var timer = _minedGoal ?? m_context.Timer;
        _stateTimerWidget.SetShown(timer != null);
        _stateTimerWidget.Present(DataProvider, timer);

        // Both stand in the same line.
        if (timer != null)
            _cargoCollectItem.SetShown(false);
    }

    /// <summary>What it does there counts in the fight of the player's alliance for the territory.</summary>
    void ShowScoring()
    {
        var territories = TerritoryCaptureManager.Instance;
        _animator.SetBoolSafe(IsScoring, m_context is { HasShip: true, IsHome: false } && territories.TryGetTerritoryForSystem(m_context.Address.System, out var territory)
            && territories.IsTerritoryTakeoverActive(territory.TerritoryId) && territories.IsEmissaryAssignedToTerritory(territory.TerritoryId));
    }

    /// <summary>Whether it waits for the first wave, or holds out.</summary>
    void ShowWaveDefense() =>
        _animator.SetIntegerSafe(WaveDefenseState, (int)(m_context.IsInWaveDefense && WaveDefenseManager.Instance.GetCurrentWaveDefense() is { } defense ? defense.Status : WaveDefenseStatus.Idle));

    void ShowNotificationIfNeeded()
    {
        if (_notificationText == null || !m_context.HasNotifications)
            return;

        // That it is on its way is what it is doing.
        if (m_context.PopNotification() is not { } news || news.Type == FleetNotificationType.EnRoute)
            return;
        StopRoutine(_cargoDisplay);
        _notificationText.SetIdentifierParams((int)news.Type);
        _notificationText.SetTextParameters(news.Number);
        _cargoCollectItem.SetShown(news.Data is Cargo && !_stateTimerWidget.SceneObject.ActiveSelf);
        _animator.SetTriggerSafe(NotificationTrigger);
        if (news.Data is Cargo cargo)
            _cargoDisplay = StartRoutine(ShowCargo(cargo));
    }

    IEnumerator ShowCargo(Cargo cargo)
    {
        foreach (var (resource, amount) in cargo.Resources)
        {
            if (SpecManager.Instance.GetResourceSpec(resource) is not { } spec)
                continue;

            _cargoCollectItem.Present(DataProvider, new ResourceData(spec, (long)amount));
            yield return _cargoCollectNotificationDelayBetweenItems;
        }
    }

    /// <summary>The server has ended the fleet's flight.</summary>
    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type != NotificationProducerType.Course || _notificationText == null
            || NotificationManager.Instance.GetNotifications(type).Find(notice => notice.CourseParams?.FleetId == m_context.ID) is not { } notice)
            return;

        Popups.ShowTransientBox(_localeSettings.GetCourseEndedContext(m_context, notice.CourseParams.CourseNotificationType));
        m_context.AddNotification(new FleetNotification(FleetNotificationType.WarpCancelled, 0));
    }

    /// <summary>Whether the fleet will fight depends on who else has come.</summary>
    void OnArmadaUpdated(int flags)
    {
        if ((flags & ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS) != 0)
            RefreshAppearance();
    }

    void OnObjectiveStarted(IMission mission, IMissionObjective objective) => ShowTime();

    void OnTakeoverUpdated(TerritoryTakeover takeover) => ShowScoring();

    void OnTerritoriesUpdated(AllianceTerritorySlots slots) => ShowScoring();

    void OnUpgradeCountChanged(FleetPlayerData fleet, int count)
    {
        if (fleet == m_context)
            RefreshAppearance();
    }
}
