using System;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Tutorial;

/// <summary>Lets the player tap only what a step points at, and ends the step with that tap, or with the answer to what it has asked for.</summary>
public partial class TutorialManager
{
    /// <summary>"Finish now" in the details of a module.</summary>
    const int completeModuleHash = 1840361309;

    /// <summary>A repair that costs nothing.</summary>
    const int tutorialSpeedupRepair = -527093483;
    const string _minigamesBuildingFloatyId = "module_ui_76";

    /// <summary>Whoever carries it, or stands below somebody who does, is never blocked.</summary>
    const string IgnoredTag = "IgnoreFTUEBlock";

    /// <summary>Players who tap elsewhere so often want something else, or can't do what they are shown.</summary>
    const int MostMissedTaps = 5;

    const double SecondsOfTap = 0.3;

    /// <summary>A second no won't become a yes.</summary>
    const int MostRefusals = 2;

    /// <summary>What a tap is to the lesson. One that it doesn't mind is free.</summary>
    enum TapMeaning
    {
        Free, Learnt, Missed, Refused
    }

    AsynchronousData? _asyncData;

    /// <summary>The step that a press has ended last, and when.</summary>
    (ActionFlow Step, int Frame)? _lastLearnt;
    int _refusals;
    int _missedTaps;
    double _lastMiss;
    float _secondsRefused;

    /// <summary>The map can be moved.</summary>
    public static bool IsSceneInputAllowed => !IsActive || !IsBlockingInput && (!Initialized || Instance.TutorialTargetObject == null);

    /// <param name="isMouseUp">It is about to be clicked, not only pressed.</param>
    /// <returns>Whether it may be.</returns>
    public static bool VerifyAndHandleTutorialItemClicked(SceneObject? target, bool isMouseUp) =>
        !Initialized || !IsBlockingInput && CurrentSection != SectionID.Navigation_System || Instance.Verify(target, isMouseUp);

    /// <summary>The step ends once this lock is released.</summary>
    public static void ListenForFinish(AsynchronousData asyncData) => Instance._asyncData = asyncData;

    public static bool IsAnIgnoredObject(SceneObject? target)
    {
        for (var place = target == null ? null : target.Transform; place != null; place = place.Parent)
            if (place.SceneObject.Tag == IgnoredTag)
                return true;
        return false;
    }

    /// <summary>Whether keys may lead to a control: to all that a tap would press.</summary>
    public static bool IsOffered(SceneObject control) => !Initialized || !IsBlockingInput && CurrentSection != SectionID.Navigation_System
        || Instance.Judge(control, TargetOf(control)) is TapMeaning.Free or TapMeaning.Learnt;

    /// <summary>Whether the player is shown a control now.</summary>
    public static bool IsShown(SceneObject control) => Initialized && IsBlockingInput && TargetOf(control) is { } target && Instance.IsTarget(target);

    static TutorialComponentBase? TargetOf(SceneObject? part) => part == null ? null : part.GetComponentInParent<TutorialComponentBase>(includeInactive: true);

    bool Verify(SceneObject? clicked, bool isMouseUp)
    {
        var target = TargetOf(clicked);
        switch (Judge(clicked, target))
        {
            case TapMeaning.Refused:
                return false;
            case TapMeaning.Missed:
                return IsMissedOnceTooOften();
            case TapMeaning.Learnt when isMouseUp:
                EndStepWith(target!);
                break;
        }

        return true;
    }

    TapMeaning Judge(SceneObject? clicked, TutorialComponentBase? target)
    {
        var id = target == null ? 0 : target.TutorialIdHashed;
        if (IsAllFree(CurrentSection))
            // Whoever presses what is shown needn't be shown it again.
            return IsBlockingInput && target != null && target.SceneObject == TutorialTargetObject ? TapMeaning.Learnt : TapMeaning.Free;

        if (CurrentSection == SectionID.Starbase_ModuleDetails && id == completeModuleHash
            && _nextStepWaitReason == WaitingType.ItemNotRegistered && _nextTutorialStep?.Type == (long)StepTypes.Button)
            return TapMeaning.Free;
        if (CurrentSection == SectionID.Navigation_System && _currentTutorialStep?.Type == (long)StepTypes.Button && id == tutorialSpeedupRepair)
            return clicked!.GetComponentInParent<GenericButtonWidget>(includeInactive: true) is not { } button || !button.IsCostActive() && !button.HasCost() ? TapMeaning.Free : TapMeaning.Refused;

        return !IsBlockingInput || clicked == null ? TapMeaning.Free
            : target != null && IsTarget(target) ? TapMeaning.Learnt
            : IsAnIgnoredObject(clicked) ? TapMeaning.Free
            : TapMeaning.Missed;
    }

    bool IsTarget(TutorialComponentBase target) => TutorialTargetObject != null && (target.SceneObject == TutorialTargetObject || IsTwin(target));

    /// <summary>Whether all can be pressed there, whatever the lesson points at.</summary>
    bool IsAllFree(SectionID section) => section is SectionID.ShipManagement_Details or SectionID.ShipManagement_Upgrade or SectionID.ShipManagement_Selection or SectionID.Officer_Assignment
        || section != SectionID.Starbase_ModuleDetails && _ignoredSectionIds.Contains(section);

    void EndStepWith(TutorialComponentBase target)
    {
        if (GetCurrentStep() is { } step)
            _lastLearnt = (step, Clock.Frame);
        if (target.SceneObject == TutorialTargetObject && target.AsyncData is { IsValid: true } asked && target.TutorialId != _minigamesBuildingFloatyId)
            AwaitAnswer(asked);
        else
            FinishTutorialStep(false);
    }

    /// <summary>What was pressed needs no more pointing at, and what it brings is seen in full light.</summary>
    void AwaitAnswer(AsynchronousData asked)
    {
        ListenForFinish(asked);
        _loadAndShow.Hide();
        // A button that asked for nothing is still to be pressed.
        var step = _currentTutorialStep;
        AfterWait(WaitSeconds(1), () =>
        {
            if (_asyncData != null && !_hasSteppedBack && _currentTutorialStep == step && !SemaphoreManager.IsActive(asked.Category, asked.InstanceID))
                AskAgain();
        });
    }

    /// <summary>Points at nothing meanwhile: what was pressed may be gone by now.</summary>
    void AwaitAnswerOnItsWay(AsynchronousData asked)
    {
        IsBlockingInput = true;
        AfterWait(WaitSeconds(Patience), () =>
        {
            if (_asyncData == asked)
                IsBlockingInput = false;
        });
    }

    /// <summary>The last miss is a tap like any other. Several ask about the same one.</summary>
    bool IsMissedOnceTooOften()
    {
        if (TutorialTargetObject == null || Clock.Time - _lastMiss < SecondsOfTap)
            return false;
        _lastMiss = Clock.Time;
        // What nobody else can end would be skipped for good.
        if (++_missedTaps < MostMissedTaps || _currentTutorialObjective?.Type == ObjectiveType.DummyObjective)
            return false;
        LetGo();
        // This press may lead elsewhere.
        AfterWait(WaitSeconds(1), static () => MissionManager.TellThere("lesson_let_go").RunApart());
        return true;
    }

    /// <summary>True when nobody could have tapped it for a while, and not because it was pressed.</summary>
    bool IsRefused(TutorialComponentBase target)
    {
        _secondsRefused = target.TakesTaps || _asyncData != null ? 0 : _secondsRefused + Clock.Delta;
        return _secondsRefused > Patience;
    }

    /// <summary>Whether a press on the module has just been taken for one on the icon over it, at which a lesson pointed.</summary>
    public static bool IsPressOnIconOf(ModuleData module) =>
        Initialized && Instance._lastLearnt is var (step, frame) && frame == Clock.Frame && IsFor(step, Instance.GetModuleUIID(module.ModuleID));

    /// <summary>The sign of a module stands for its model, and the model for its sign; a marker for what it marks.</summary>
    bool IsTwin(TutorialComponentBase target) => GetCurrentStep() is { } step && (StepTypes)step.Type switch
    {
        StepTypes.Button => target.TutorialId.StartsWith(_moduleIDPrefix, StringComparison.Ordinal)
            && (IsFor(step, target.TutorialId) || target.GetComponent<ModuleVisualData>() is { } model && IsFor(step, GetModuleUIID(model.ModuleID))),
        StepTypes.Module => target.TutorialId == GetModuleUIID(step.ActionId),
        StepTypes.NPC or StepTypes.SystemLocationMarker => target.TutorialId == _systemLocationMarkerID,
        _ => false
    };

    void SemaphoreManagerOnSemaphoreReleasedWithReasonEvent(int category, long instanceId, Reason reason)
    {
        if (_asyncData is not { } asked || asked.Category != category || instanceId != 0 && asked.InstanceID != instanceId)
            return;

        _asyncData = null;
        if (reason == Reason.Success)
        {
            FinishTutorialStep(false);
        }
        else if (reason == Reason.Error)
        {
            Debug.LogError("Tutorial Manager::Listen For Finish –\u00a0Semaphore returned with error. Not executing callback.");
            if (++_refusals >= MostRefusals)
            {
                NoteUnattainable();
                LetGo();
            }
            else if (_currentTutorialStep is { } step)
            {
                if (_currentComponent is { IsActiveAndEnabled: true, Visible: true })
                    StartTutorialStep(step);
                else
                    AskAgain();
            }
        }
        else
        {
            Debug.LogError("Tutorial Manager::Listen For Finish –\u00a0Semaphore returned without reason specified.");
            PointAgain();
        }
    }

    void SemaphoreManagerOnSemaphoreTimeoutEvent(int category, long instanceId)
    {
        if (_asyncData is not { } asked || asked.Category != category || asked.InstanceID != instanceId)
            return;
        Debug.LogErrorFormat("TutorialManager::SemaphoreManagerOnSemaphoreTimeoutEvent –\u00a0No longer waiting for {0}/{1} as the flag has timed out!", category, instanceId);
        _asyncData = null;
        PointAgain();
    }

    void PointAgain()
    {
        if (!_hasSteppedBack && _currentComponent != null && _currentTutorialStep != null)
            AskAgain();
    }
}
