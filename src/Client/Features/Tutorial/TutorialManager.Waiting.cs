using System.Collections;

namespace Vantro.Orvex.Tutorial;

/// <summary>A step that can't begin yet begins as soon as it can. Meanwhile nobody is held up for long.</summary>
public partial class TutorialManager
{
    /// <summary>A map needs some frames until its things are where they belong.</summary>
    const int FramesOfMap = 5;

    /// <summary>In which the edges of the screen have come back.</summary>
    const float SecondsOfHud = 1;

    /// <summary>In which a window has opened over the page.</summary>
    const float SecondsToOpen = 0.5f;

    /// <summary>In which the player sees what they have done in that window.</summary>
    const float SecondsOfResult = 2;

    /// <summary>How long a target may need to appear.</summary>
    const float Patience = 3;

    ActionFlow? _nextTutorialStep;
    WaitingType _nextStepWaitReason;
    long _nextTutorialActionID = -1;

    public WaitingType GetCurrentStepWaitReason() => _nextStepWaitReason;

    /// <param name="id">Of the target, where the step alone doesn't say it.</param>
    void Park(ActionFlow step, WaitingType reason, long id = 0)
    {
        (_nextTutorialStep, _nextStepWaitReason) = (step, reason);
        // In the station the next thing follows from the last tap. Elsewhere it may take the player a while to get there.
        if (reason is WaitingType.SectionChange or WaitingType.ItemNotYetVisible || reason == WaitingType.ItemNotRegistered && (_currentTutorialStepIndex == 0 || !IsInStation))
            IsBlockingInput = false;
        if (reason == WaitingType.ItemNotYetVisible && FindComponentByID(step.ActionId) is { } target)
            target.DirtyFlagsObservable.Subscribe(OnTargetChanged);
        if (reason == WaitingType.ItemNotRegistered)
            _nextTutorialActionID = id != 0 ? id : GetCurrentTargetHash(step);
        AfterWait(WaitSeconds(Patience), () =>
        {
            if (_nextTutorialStep != step || TutorialTargetObject != null || TryAgain())
                return;
            IsBlockingInput = false;
            if ((reason, _nextStepWaitReason) == (WaitingType.ItemNotRegistered, WaitingType.ItemNotRegistered))
                NoteUnattainable();
        });

        void OnTargetChanged(int flags)
        {
            if ((flags & TutorialComponentBase.DirtyFlagConsts.VISIBILITY) == 0)
                return;
            target!.DirtyFlagsObservable.Unsubscribe(OnTargetChanged);
            if (_nextTutorialStep == step)
                StartTutorialStep(step);
        }
    }

    /// <summary>
    /// The last tap may have led elsewhere than it was meant to: a tap on a foundry takes what it has made. The same thing is shown again. Where that
    /// isn't possible the player is free; the next thing is still shown when it comes.
    /// </summary>
    bool TryAgain()
    {
        if (_nextStepWaitReason != WaitingType.ItemNotRegistered || IsElsewhere || _steps == null || _currentTutorialStepIndex is 0 || _currentTutorialStepIndex >= _steps.Length
            || _steps[_currentTutorialStepIndex - 1] is var last && (last.Type != (long)StepTypes.Module || FindComponentByID(GetCurrentTargetHash(last)) == null)
            || CurrentSection is not (SectionID.Starbase_Interior or SectionID.Starbase_Exterior))
            return false;

        _currentTutorialStepIndex--;
        StartTutorialStep(last);
        return true;
    }

    /// <summary>
    /// The last tap has led to the right page, and what is to be tapped there can't be had: it was taken before, is sold out or in use. There is no more to learn, so
    /// the lesson doesn't begin again. The target is still shown when it comes.
    /// </summary>
    void NoteUnattainable()
    {
        if (_currentTutorialObjective is not { } lesson || _currentTutorialStepIndex == 0 || IsElsewhere || IsToChooseFirst || CurrentSection == SectionID.GameSettings
            || SectionSceneChangeController.IsNavigationSection(CurrentSection) || SectionSceneChangeController.IsStarbaseSection(CurrentSection))
            return;

        NoteFollowed(lesson);
        if (CurrentSection == SectionID.Shop_List)
            UIManager.Instance.ShowTransientBox("lesson_offer_taken", MissionsLocaleSettings.MissionsStaticCategory);
        // Nobody else can end this one.
        if (lesson.Type == ObjectiveType.DummyObjective)
            LetGo();
    }

    /// <summary>A look into the settings may have closed what the last taps had opened. Then the lesson begins again.</summary>
    void GoOn()
    {
        if (TutorialTargetObject != null || _nextTutorialStep is not { } next || _steps is not [var first, ..])
            return;
        if (next.Type == (long)StepTypes.Button && !IsInSight(next))
            (_currentTutorialStepIndex, next) = (0, first);
        StartTutorialStep(next);
    }

    /// <summary>What comes after the parts of a ship stands on the page behind theirs, and research begins with a question, which the player takes their time to choose.</summary>
    static bool IsToChooseFirst => CurrentSection == SectionID.ShipManagement_Upgrade
        || CurrentSection is SectionID.Research_LandingPage or SectionID.Research_TreeView && JobsManager.Instance.GetJobsOfType(JobType.Research, isAllianceJobs: false).Count == 0;

    static bool IsInStation => CurrentSection is SectionID.Starbase_Interior or SectionID.Starbase_Exterior or SectionID.Starbase_ModuleDetails;

    static IEnumerator WaitSeconds(float seconds)
    {
        for (; seconds > 0; seconds -= Engine.Clock.Delta)
            yield return null;
    }

    /// <summary>A target has come, or has another id.</summary>
    public void ReevaluateComponent(TutorialComponentBase target)
    {
        if (_nextStepWaitReason == WaitingType.ItemNotRegistered && _nextTutorialStep != null && target.TutorialIdHashed == _nextTutorialActionID)
            StartTutorialStep(_nextTutorialStep);
    }

    /// <summary>Whether the player has time for the first tap, or has gone ahead alone to what it leads to.</summary>
    bool IsTimeToBegin => Missions.IsTimeForLesson(_currentMission, IsHere(_steps![0]) || IsNextInSight(_steps[0]));

    /// <summary>The player is free until then.</summary>
    void BeginLater()
    {
        (_nextTutorialStep, _nextStepWaitReason, IsBlockingInput) = (_steps![0], WaitingType.None, false);
        var run = _run;
        AfterWait(UntilItIsTime(), StartTutorialList);

        IEnumerator UntilItIsTime()
        {
            do
                yield return null;
            while (run == _run && !IsTimeToBegin);
        }
    }

    /// <summary>Whether the page or the panel that the player has opened has what the step points at.</summary>
    bool IsHere(ActionFlow step) => FindComponentByID(GetCurrentTargetHash(step)) is { TakesTaps: true } target
        && (!ParentObjectViewerLoadAndShow.IsOpen || target.GetComponentInParent<ParentObjectViewerViewController>(includeInactive: true) != null);

    void StartParked(int frames)
    {
        var step = _nextTutorialStep;
        After(frames, () =>
        {
            if (_nextTutorialStep == step)
                StartTutorialStep(step);
        });
    }

    /// <summary>The player didn't wait for this target, and has come by another way to the page to which it leads.</summary>
    void GoOnBehind(ActionFlow missed)
    {
        if (_nextTutorialStep == missed && IsNextInSight(missed))
            StartTutorialStep(missed);
    }

    void DialogIntroStarted(HashedGameEvent gameEvent, object? data)
    {
        IsBlockingInput = false;
        PostDialogue(data as DialogueData, true);
    }

    void DialogIntroSkipped(HashedGameEvent gameEvent, object? data)
    {
        if (IsTutorialCompleted())
            TutorialEvents.TriggerTutorialCompletedEvent(null);
    }

    void DialogOutroFinished(HashedGameEvent gameEvent, object? data)
    {
        if (IsTutorialCompleted())
        {
            EndWhatWasHeard(data as DialogueData);
            return;
        }

        var start = _currentTutorialObjective?.ObjectiveStart;
        if (_nextTutorialStep == null)
            return;
        if (_currentTutorialObjective == null || _nextStepWaitReason == WaitingType.EndMissionDialog)
            StartParked(1);
        else if (_nextStepWaitReason == WaitingType.DialogWait && (start is not { DialogueChunks.Count: > 0 } || ReferenceEquals(data, start) || _currentTutorialStepIndex > 0))
        {
            IsBlockingInput = IsActive;
            if (_currentTutorialStepIndex > 0)
                StartParked(1);
            else
                After(1, StartTutorialList);
        }

        PostDialogue(data as DialogueData, false);
    }

    static void PostDialogue(DialogueData? dialogue, bool isShowing)
    {
        if (dialogue?.DialogueObjective is { } objective && objective.HasTutorialData() && dialogue.Mission is { } mission)
            Analytics.PostTutorialDialogEvent(AnalyticsTarget.Halvane, mission.Id, objective.Id, ReferenceEquals(dialogue, objective.ObjectiveStart), isShowing);
    }

    CheckFeedback HandleEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection && IsTold(status.CurrentSection))
        {
            _nextStepWaitReason = WaitingType.Slideshow;
            (IsActive, IsBlockingInput) = (false, false);
            if (Hud != null)
                Hud.SetUnlockState(0);
        }
        else if (phase == SectionEnterPhases._04_SectionActivated)
        {
            var frames = status.CurrentSection is SectionID.Navigation_System or SectionID.Navigation_Galaxy ? FramesOfMap : 1;
            if (status.PreviousSection == SectionID.GameSettings && _nextTutorialStep != null && _currentTutorialStepIndex > 0)
                AfterWait(WaitSeconds(SecondsOfHud), GoOn);
            else if (_nextStepWaitReason == WaitingType.SectionChange && _nextTutorialStep != null && _steps is [var first, ..] && first == _nextTutorialStep)
                After(frames, StartTutorialList);
            else if (_nextStepWaitReason == WaitingType.SectionChange && _nextTutorialStep != null)
                StartParked(frames);
            else if (IsTold(status.PreviousSection))
                ShowOpenHud();
            else if (_nextStepWaitReason == WaitingType.ItemNotRegistered && _nextTutorialStep is { } missed)
                After(frames, () => GoOnBehind(missed));
        }

        return CheckFeedback.Ignore;
    }

    CheckFeedback HandleLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionLeavePhases._04_SectionWasDeactivated || _nextStepWaitReason != WaitingType.Slideshow)
            return CheckFeedback.Ignore;

        if ((_currentTutorialStep ?? _nextTutorialStep) is { } step)
        {
            _nextStepWaitReason = WaitingType.None;
            (IsActive, IsBlockingInput) = (true, true);
            ShowOpenHud();
            StartTutorialStep(step);
        }
        else if (IsTutorialCompleted())
        {
            TutorialEvents.TriggerTutorialCompletedEvent(null);
        }

        return CheckFeedback.Ignore;
    }
}
