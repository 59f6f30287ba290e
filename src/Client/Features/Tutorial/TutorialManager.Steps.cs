using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Tutorial;

/// <summary>Runs the steps of an objective, one at a time.</summary>
public partial class TutorialManager
{
    const string RepairButton = "fleet_repair";
    const string UseButton = "inventory_use";
    const string ManageButton = "fleet_manage";
    const string PartsButton = "ship_upgrade";

    // Another number for each list of steps.
    int _run;
    ActionFlow[]? _steps;
    int _currentTutorialStepIndex;
    ActionFlow? _currentTutorialStep;
    SectionID _sectionOfTarget;
    bool _hasSteppedBack;

    /// <summary>Whether there is something to tap, now or as soon as it is there.</summary>
    public bool HasStepAhead => (_currentTutorialStep ?? _nextTutorialStep) != null;

    public ActionFlow? GetCurrentStep() => _steps != null && _currentTutorialStepIndex < _steps.Length ? _steps[_currentTutorialStepIndex] : null;

    void StartTutorialList()
    {
        if (IsTutorialCompleted())
        {
            IsBlockingInput = false;
            return;
        }

        if (_steps is not { Length: > 0 })
            return;
        if (!IsTimeToBegin)
        {
            BeginLater();
            return;
        }

        if (!_currentMissionReadyToCollect && _sectionOfSteps != AnySection && _sectionOfSteps != (long)CurrentSection)
        {
            Park(_steps[0], WaitingType.SectionChange);
            if (!IsGiven(CurrentSection))
                SwitchToSection((SectionID)(int)_sectionOfSteps);
            return;
        }

        StartTutorialStep(_steps[0]);
    }

    void SwitchToSection(SectionID section)
    {
        object? argument = section is SectionID.ShipManagement_Selection or SectionID.Officer_Assignment or SectionID.ShipManagement_Upgrade or SectionID.ShipManagement_Details
            ? _fleetServiceCached.Required.GetAllPlayerFleets() is [var first, ..] ? first : null
            : null;
        // A map has to know of which star.
        var wanted = new SectionData { Section = section, Parameter = argument ?? BuildSectionParameters(section)! };
        if (IsOnTheWay())
            AfterWait(UntilThere(), () => Sections.TriggerSectionChange(wanted));
        else
            Sections.TriggerSectionChange(wanted);

        static bool IsOnTheWay() => Sections.IsSectionChangeInProgress || IsTold(CurrentSection);

        static IEnumerator UntilThere()
        {
            while (IsOnTheWay())
                yield return null;
            yield return null;
        }
    }

    /// <summary>How it all began is no time to learn.</summary>
    static bool IsTold(SectionID section) => section is SectionID.SlideShow or SectionID.IntroVideo;

    /// <summary>A gift is taken first.</summary>
    static bool IsGiven(SectionID section) => section is SectionID.RewardScreen or SectionID.SpecialRewardScreen or SectionID.AwayTeamsRewardScreen or SectionID.Interstitial;

    static bool IsElsewhere => Sections.IsSectionChangeInProgress || IsGiven(CurrentSection);

    void StartTutorialStep(ActionFlow? step)
    {
        if (step == null)
        {
            Debug.LogError("NULL tutorialStep was passed to StartTutorialStep, skipping");
            return;
        }

        _currentTutorialStep = step;
        if (Array.Find(NeedlessSteps, rule => rule.Applies(step)).Steps is > 0 and var needless)
        {
            _currentTutorialStepIndex += needless - 1;
            FinishTutorialStep(false);
        }
        else if (IsElsewhere)
        {
            Park(step, WaitingType.SectionChange);
        }
        else if (IsSomebodyTalking)
        {
            Park(step, WaitingType.DialogWait);
        }
        else if (_currentMissionReadyToCollect && step.Type == (long)StepTypes.EndMissionCollect)
        {
            StartTutorialStep(GoButtonStep(step));
        }
        else
        {
            (_nextTutorialStep, _nextStepWaitReason) = (null, WaitingType.None);
            MissionEvents.TriggerStepStartedEvent(_currentMission!, step);
            Act(step);
        }
    }

    /// <summary>When a step is left out, as the player has found their own way or has nothing to do there, and how many are left out together.</summary>
    (Func<ActionFlow, bool> Applies, int Steps)[] NeedlessSteps => field ??=
    [
        (IsModuleUnderWay, 2),
        (_ => IsNextNeedless() && !IsWayToShip(), 2),
        (IsNextInSight, 1),
        (IsOpenShip, 1),
        (IsOtherShip, 1),
        (IsNeedlessRepair, 1),
        (IsKnownUpgrade, 3)
    ];

    /// <summary>What the next tap would begin has begun already.</summary>
    bool IsModuleUnderWay(ActionFlow step) => CurrentSection == SectionID.Starbase_Interior && step.Type == (long)StepTypes.Module
        && _starbaseServiceCached.Required.GetModuleData((int)step.ActionId)?.CurrentStatus == BuildStatus.UpgradeInProgress
        && _steps is { } steps && _currentTutorialStepIndex + 2 < steps.Length && steps[_currentTutorialStepIndex + 1].Type == (long)StepTypes.Button
        && steps[_currentTutorialStepIndex + 2] is var next && next.Type == (long)StepTypes.Module && next.ActionId == step.ActionId;

    /// <summary>Whether this tap only leads to one that has nothing left to do, or to teach: the ships are repaired, the crates opened or the gift taken, perhaps before the lesson went on.</summary>
    bool IsNextNeedless() => StepAhead(1) is { } next
        && (IsNeedlessRepair(next) || IsTaken(next) || IsFor(next, UseButton) && (InventoryManager.HasOpenedChests || Pips.GetPipCount(PipType.Inventory) == 0));

    /// <summary>Whether it is on a gift of the shop that comes back later.</summary>
    bool IsTaken(ActionFlow step) => ShopSceneManager.Instance.GetBundlesFromCache(ShopCategory.Gacha)?
        .Any(offer => IsFor(step, GetOfferUIID(offer.BundleId)) && offer.CooldownTimerData?.RemainingTime > TimeSpan.Zero) == true;

    /// <summary>Other fleets than the one that the lesson shows may still be damaged.</summary>
    bool IsNeedlessRepair(ActionFlow step) => IsFor(step, RepairButton)
        && !Fleets.GetAllPlayerFleets().Exists(fleet => fleet is { HasShip: true, CurrentState: not FleetState.Repairing } && (fleet.IsDamaged || fleet.IsDestroyed)
            && _steps?.Any(shown => IsFor(shown, GetFleetUIID(fleet.Index))) == true);

    /// <summary>Whether the player has found out already how a ship gets better parts, and needn't be shown one.</summary>
    bool IsKnownUpgrade(ActionFlow step) =>
        IsFor(step, PartsButton) && _fleetServiceCached.Required.GetAllPlayerShips().Exists(static ship => ship.Components?.Any(part => part?.Tier > ship.Tier) == true);

    /// <summary>Whether this tap also opens the panel in which the ship is looked into, once it is repaired. Whoever comes back in the middle of that has it closed.</summary>
    bool IsWayToShip() => IsNextNeedless() && StepAhead(2) is { } later && IsFor(later, ManageButton) && !IsInSight(later) && !IsInSight(StepAhead(3));

    bool IsInSight(ActionFlow? step) => step is { Type: (long)StepTypes.Button } && FindComponentByID(step.ActionId) is { Visible: true };

    ActionFlow? StepAhead(int count) => _steps is { } steps && _currentTutorialStepIndex + count < steps.Length ? steps[_currentTutorialStepIndex + count] : null;

    /// <summary>Whether the player has left the page on which their ship gets better parts, before they have seen them.</summary>
    public bool IsOnItsWayToParts(IMissionObjective lesson) => lesson.Id == _currentTutorialObjective?.Id && _nextTutorialStep is { } next && IsFor(next, PartsButton);

    /// <summary>Whether the tap is on a fleet that can't dig, where that is to be done: the player has docked their ships otherwise. The mission's button chooses the right one.</summary>
    bool IsOtherShip(ActionFlow step) => _currentTutorialObjective?.Type == ObjectiveType.MineResources
        && Fleets.GetAllPlayerFleets().Exists(fleet => fleet.HullType != HullType.Survey && IsFor(step, GetFleetUIID(fleet.Index)));

    /// <summary>Whether the player is looking at this ship already: a tap would close what tells of it.</summary>
    bool IsOpenShip(ActionFlow step) => Hud != null && Hud.GetPanelState(HUDElements.FleetBar) == PanelState.Expanded
        && LocalPlayer.SelectedFleet is { } fleet && IsFor(step, GetFleetUIID(fleet.Index));

    /// <summary>Whether the player has opened by themselves the page to which this tap would lead. What stands beside the map or the station may only be late.</summary>
    bool IsNextInSight(ActionFlow step) => step.Type == (long)StepTypes.Button && FindComponentByID(step.ActionId) == null
        && !SectionSceneChangeController.IsNavigationSection(CurrentSection) && !SectionSceneChangeController.IsStarbaseSection(CurrentSection)
        && IsInSight(StepAhead(1));

    void Act(ActionFlow step)
    {
        switch ((StepTypes)step.Type)
        {
            case StepTypes.Button:
                PointAtButton(step);
                break;
            case StepTypes.HUD:
                Open((int)step.ActionId);
                FinishTutorialStep(false);
                break;
            case StepTypes.NPC or StepTypes.SystemLocationMarker when IsAt(step, SectionID.Navigation_System):
                if (_currentTutorialObjective?.TryGetTargetAddress(out var address) == true && _currentMission?.ActiveObjective?.TryGetTargetPosition(NodeDepth.SolarSystem, out var position) == true)
                {
                    Fleets.OnViewLocationInSpace(address, position, false, null, 0, true);
                    PointAt(step);
                }
                else
                {
                    Debug.LogErrorFormat("Tutorial: objective {0} has no place on the map", _currentTutorialObjective?.Id);
                    FinishTutorialStep(false);
                }

                break;
            case StepTypes.SystemItem when IsAt(step, SectionID.Navigation_System):
                if (FindComponentByID(GetCurrentTargetHash(step)) == null)
                {
                    if (GameWorldManager.Instance.GetTreeNode(step.ActionId) is not { } place)
                    {
                        Debug.LogErrorFormat("Invalid Tutorial System item id sent : {0} ", step.ActionId);
                        FinishTutorialStep(false);
                        break;
                    }

                    NavigationManager.Current.ViewLocationInSpace(place.Address, place.Coords.ToVec3XZ(), ZoomLevels.None, NodeDepth.Starbase, false);
                }

                PointAt(step);
                break;
            case StepTypes.Galaxy when IsAt(step, SectionID.Navigation_Galaxy):
                var star = GameWorldManager.Instance.GetGalaxyNode(step.ActionId);
                NavigationManager.Current.ViewLocationInSpace(star.Address, star.GalaxyPosition, ZoomLevels.None, NodeDepth.Starbase, false);
                PointAt(step);
                break;
            case StepTypes.Module when CurrentSection == SectionID.Starbase_Exterior || IsAt(step, SectionID.Starbase_Interior):
                PointAtModule(step);
                break;
            case StepTypes.EndMissionCollect:
                var wasBlocked = _steps != null && _currentTutorialStepIndex > 0 && _currentTutorialStepIndex <= _steps.Length
                    && _steps[_currentTutorialStepIndex - 1].Type == (long)StepTypes.BlockUntilNextObjective;
                _endMissionTutorialStep = step;
                FinishTutorialStep(wasBlocked);
                break;
            case StepTypes.BlockUntilNextObjective:
                FinishTutorialStep(true);
                break;
            case StepTypes.FocusOnPlayerShip:
                if (Fleets.GetFleetPlayerData((int)step.ActionId) is { } fleet)
                {
                    Fleets.RequestViewFleet(fleet, false);
                    Fleets.TrackFleet(fleet.ID, false);
                }

                FinishTutorialStep(false);
                break;
        }
    }

    /// <summary>Whether the player is where the step is. Otherwise it waits for that.</summary>
    bool IsAt(ActionFlow step, SectionID section)
    {
        if (CurrentSection == section)
            return true;
        Park(step, WaitingType.SectionChange);
        return false;
    }

    void PointAtButton(ActionFlow step)
    {
        if (step.ActionId == QuitButtonHash)
            FinishTutorialObjective(false, true);
        if (FindComponentByID(step.ActionId) is not { } target)
        {
            Park(step, WaitingType.ItemNotRegistered, step.ActionId);
        }
        else if (target.WaitUntilVisible && !target.Visible)
        {
            Park(step, WaitingType.ItemNotYetVisible);
        }
        else if (!target.TakesTaps && _currentTutorialObjective?.Type != ObjectiveType.DummyObjective)
        {
            // A ship may still be on its way to what it is to attack.
            IsBlockingInput = false;
            AfterWait(UntilItTakesTaps(target, IsBelow(UIPriority.Dialog, target) ? SecondsOfResult : 0), () =>
            {
                if (_currentTutorialStep == step && TutorialTargetObject == null)
                    StartTutorialStep(step);
            });
            AfterWait(WaitSeconds(Patience), () =>
            {
                if (_currentTutorialStep == step && TutorialTargetObject == null && target is { IsActiveAndEnabled: true, TakesTaps: false })
                    NoteUnattainable();
            });
        }
        else
        {
            ShowTutorialScreen(target, step);
            if (step.ActionId == GoButtonHash && Hud != null && Hud.GetPanelState(HUDElements.Missions) != PanelState.Expanded)
                Hud.SetPanelState(HUDElements.Missions, PanelState.Expanded);
        }
    }

    static IEnumerator UntilItTakesTaps(TutorialComponentBase target, float pause)
    {
        while (target is { IsActiveAndEnabled: true, TakesTaps: false })
            yield return null;
        for (var wait = WaitSeconds(pause); wait.MoveNext();)
            yield return null;
    }

    void PointAt(ActionFlow step)
    {
        var id = GetCurrentTargetHash(step);
        if (FindComponentByID(id) is { } target)
            ShowTutorialScreen(target, step);
        else
            Park(step, WaitingType.ItemNotRegistered, id);
    }

    /// <summary>Points at it once the camera has got there.</summary>
    void PointAtModule(ActionFlow step)
    {
        var id = GetCurrentTargetHash(step);
        if (FindComponentByID(id) is not { } target)
        {
            Park(step, WaitingType.ItemNotRegistered, id);
            return;
        }

        if (target.GetComponent<ModuleVisualData>() is { } module)
            StarbaseManager.Instance.FocusPanCameraOnModule(module.ModuleData);
        else
            Debug.LogErrorFormat("Tutorial could not focus on Module for {0}", target.TutorialId);
        IsBlockingInput = true;
        AfterWait(UntilCameraRests(), () => ShowTutorialScreen(target, step));

        static IEnumerator UntilCameraRests()
        {
            while (CameraController.Instance.IsTransitioning && !IsElsewhere)
                yield return null;
        }
    }

    /// <summary>True when another section covers it, or a question or a gift that the player has to see to first.</summary>
    bool IsCovered(TutorialComponentBase target) => CurrentSection != _sectionOfTarget || Sections.IsSectionChangeInProgress
        || IsBelow(UIPriority.Dialog, target) || IsBelow(UIPriority.Error, target);

    static bool IsBelow(UIPriority priority, TutorialComponentBase target)
    {
        var top = ScreenManager.GetTopCanvas(priority, true);
        return top != null && top != target.GetComponentInParent<CanvasController>(includeInactive: true);
    }

    /// <summary>The player is free until the target can be seen again.</summary>
    void StepBack(bool isAway)
    {
        _hasSteppedBack = isAway;
        if (!isAway)
        {
            if (_asyncData is not { } asked)
                ShowTutorialScreen(_currentComponent!, _currentTutorialStep!);
            else if (!SemaphoreManager.IsActive(asked.Category, asked.InstanceID))
                AskAgain();
            else
                AwaitAnswerOnItsWay(asked);
            return;
        }

        (IsBlockingInput, TutorialTargetObject) = (false, null);
        _loadAndShow.Hide();
    }

    /// <summary>Begins again, after the last tap has opened a question that was closed without an answer. What was tapped may have closed, too.</summary>
    void AskAgain()
    {
        _asyncData = null;
        if (_currentComponent is { IsActiveAndEnabled: true, Visible: true } target)
        {
            ShowTutorialScreen(target, _currentTutorialStep!);
            return;
        }

        ReleaseTarget();
        _currentTutorialStepIndex = 0;
        StartTutorialStep(_steps![0]);
    }

    void ShowTutorialScreen(TutorialComponentBase target, ActionFlow step)
    {
        if (target == null)
            return;
        if (IsElsewhere)
        {
            Park(step, WaitingType.SectionChange);
            return;
        }

        (IsBlockingInput, TutorialTargetObject, _currentComponent, _sectionOfTarget, _hasSteppedBack) = (true, target.SceneObject, target, CurrentSection, false);
        _loadAndShow.LoadAndShowWithContext(new TutorialContext(target, step));
        target.IsInFocus = true;
        // Whoever plays by keys is led there, too, wherever they were before.
        if (EventSystem.Current is { ShowsFocus: true } keys)
            keys.Select(null);
        // Pointing at it is a word about it, too.
        if (target.GetComponentInParent<HudVisibilityController>(includeInactive: true) is { } element)
            MarkAsExplained(element.Element);
    }

    void FinishTutorialStep(bool keepBlocked)
    {
        var wasTapped = _currentComponent != null;
        ReleaseTarget();
        (_refusals, _missedTaps, _secondsRefused) = (0, 0, 0);
        var (mission, objective, steps, index) = (_currentMission, _currentTutorialObjective, _steps, _currentTutorialStepIndex++);
        if (objective != null && steps != null)
        {
            if (index + 1 < steps.Length)
            {
                Analytics.PostTutorialStepEvent(AnalyticsTarget.Halvane, mission?.Id, objective.Id, index);
                _loadAndShow.Hide();
                // What the tap opens may be about to cover what comes next.
                AfterWait(wasTapped && IsInSight(steps[index + 1]) ? WaitSeconds(SecondsToOpen) : WaitFrames(1), () => StartTutorialStep(steps[index + 1]));
                return;
            }

            NoteFollowed(objective);
            // Nobody else can tell that the player has learned something. A duel that they were led to is still to be fought.
            if (objective.Type == ObjectiveType.DummyObjective)
                InstantCompleteObjective();
        }
        else
        {
            keepBlocked = true;
        }

        FinishTutorialObjective(keepBlocked, false);
        if (mission != null && objective != null)
            Analytics.PostTutorialStepEvent(AnalyticsTarget.Halvane, mission.Id, objective.Id, index);
    }

    void ReleaseTarget()
    {
        if (_currentComponent != null)
            _currentComponent.IsInFocus = false;
        (_currentComponent, TutorialTargetObject) = (null, null);
    }

    /// <summary>Ends the lesson, as what can't be done just now must not keep the player: the goal stays, and can be reached without it.</summary>
    void LetGo()
    {
        // Nobody else can end this one.
        if (_currentTutorialObjective?.Type == ObjectiveType.DummyObjective)
            InstantCompleteObjective();
        FinishTutorialObjective(false, false);
    }

    /// <summary>The steps, what is said about them, and all that waits for them.</summary>
    void Forget()
    {
        _run++;
        if (_loadAndShow != null)
            _loadAndShow.KillController();
        ReleaseTarget();
        (_steps, _currentTutorialStepIndex, _currentTutorialStep, _currentTutorialObjective, _currentMissionReadyToCollect) = (null, 0, null, null, false);
        (_nextTutorialStep, _nextStepWaitReason, _endMissionTutorialStep, _asyncData) = (null, WaitingType.None, null, null);
        (_refusals, _missedTaps, _secondsRefused) = (0, 0, 0);
    }
}
