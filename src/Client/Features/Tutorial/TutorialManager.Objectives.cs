using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tutorial;

/// <summary>Follows the missions: an objective with steps begins with its first one, whenever the player comes to it. Missions without steps change nothing.</summary>
public partial class TutorialManager
{
    const long AnySection = -1;
    const string LastLessonKey = "last_lesson";
    const string NameButton = "player_name";
    const int DigitsOfGivenName = 5;

    bool _currentMissionReadyToCollect;

    /// <summary>Those of which the server hasn't answered yet: told twice, it would end the step after it, too.</summary>
    readonly HashSet<long> _stepsBeingEnded = [];

    /// <summary>What the server told before is looked at then.</summary>
    bool _isSessionStarted;
    ActionFlow? _endMissionTutorialStep;
    long _sectionOfSteps = AnySection;

    static bool IsOwnOf(IMission? mission) => mission == null || mission.Id == Instance._currentMission?.Id;

    void HandleOnMissionStarted(IMission mission)
    {
        if (mission?.Objectives != null && !IsTutorialCompleted() && mission.Objectives.FirstOrDefault(static objective => objective != null).IsGuided())
            IsActive = true;
    }

    void HandleMissionRewardCollected(long missionId)
    {
        if (_currentMission != null && _currentMission.Id != missionId)
            return;
        // The player may have taken the pay elsewhere.
        if (_currentComponent != null)
            FinishTutorialObjective(false, false);
        (_currentMission, IsActive, IsBlockingInput) = (null, false, false);
    }

    void HandleOnObjectiveStarted(IMission mission, IMissionObjective objective)
    {
        if (objective != null)
            OpenHudOf(objective);
        if (IsTutorialCompleted())
        {
            EndLessonsUnderWay();
            EndWhatWasHeard(null);
        }
        else if (!_isSessionStarted && objective != null && HasFollowed(objective))
            IsActive = false;
        else
            HandleOnObjectiveStartedInternal(mission, objective, true);
    }

    /// <summary>Ends the lessons of somebody who has said on another device that they know it all.</summary>
    void EndLessonsUnderWay()
    {
        OpenHudOfDoneSteps();
        if (_currentTutorialObjective == null)
            return;

        FinishTutorialObjective(false, true);
        IsActive = false;
    }

    /// <summary>Players who need no lessons still listen to what people tell: such a step ends with its words, and nobody else can end it.</summary>
    /// <param name="words">Those that were said to their end just now.</param>
    void EndWhatWasHeard(DialogueData? words)
    {
        if (!_isSessionStarted)
            return;
        foreach (var mission in Missions.GetActiveMissions().Where(static mission => !mission.IsComplete))
        {
            if (mission.ActiveObjective is { Type: ObjectiveType.DummyObjective } step
                && (words != null && ReferenceEquals(words, step.ObjectiveStart) || !Missions.IsToSpeakOf(step) && !Missions.IsToRepeat(step))
                && _stepsBeingEnded.Add(step.Id))
                CompleteObjectiveOf(mission, () => _stepsBeingEnded.Remove(step.Id));
        }
    }

    void HandleOnObjectiveStartedInternal(IMission? mission, IMissionObjective? objective, bool waitForDialogue)
    {
        if (mission == null || objective == null)
        {
            Debug.LogError("Tutorial: HandleOnObjectiveStarted was called with null parameters");
            return;
        }

        var isReadyToCollect = mission.IsComplete && objective.ContainsAnyFlowOfType(StepTypes.EndMissionCollect);
        if (mission.IsComplete && !isReadyToCollect)
            return;
        if (!mission.HasTutorialData(canBeComplete: false))
        {
            if (_currentMission != null && IsOwnOf(mission))
                FinishTutorialObjective(false, false);
            return;
        }

        // Another mission may have steps for later.
        if (!objective.HasTutorialData() && !IsOwnOf(mission))
            return;

        Forget();
        if (HasGotItsName(objective))
        {
            _currentMission = mission;
            InstantCompleteObjective();
            return;
        }

        (_currentMission, _currentTutorialObjective, _currentMissionReadyToCollect) = (mission, objective, isReadyToCollect);
        _sectionOfSteps = objective.TutorialData?.SectionId ?? AnySection;
        _steps = StepsOf(objective) ?? [];
        if (_steps.Length == 0)
        {
            // The last objective may have ended in the middle of its own.
            IsBlockingInput = false;
            return;
        }

        if (IsMinigameMissionStartedAndFeatureDisabled(mission, objective))
        {
            InstantCompleteMission(mission);
            return;
        }

        IsActive = true;
        // The answer to a decision is heard at once, perhaps before the server has taken the decision.
        var isSpokenTo = IsSomebodyTalking || objective.ObjectiveStart is { DialogueChunks.Count: > 0 } && (!objective.IsDilemmaOutcome || Missions.IsToSpeakOf(objective) || Missions.IsToRepeat(objective));
        if (!waitForDialogue || !isSpokenTo)
        {
            StartTutorialList();
            return;
        }

        Park(_steps[0], WaitingType.DialogWait);
    }

    /// <summary>Nobody could finish it.</summary>
    bool IsMinigameMissionStartedAndFeatureDisabled(IMission mission, IMissionObjective objective) =>
        _isSessionStarted && mission.Objectives.LastOrDefault() is { Type: ObjectiveType.MinigameStage } last
        && last.Id == objective.Id && MinigamesManager.Instance.IsMinigameTutorialActiveAndFeatureDisabled();

    void InstantCompleteMission(IMission mission)
    {
        Missions.CompleteActiveObjective(mission.Id, 0, new CallbackContainer<long>(
            _ => Missions.CompleteMission(mission.SpecId, Missions.GetCompleteMissionCallbacks(mission)), error => error.Show(mission), CallbackErrorHandling.HandleError));
        FinishTutorialObjective(false, false);
    }

    /// <summary>What is done already is left out.</summary>
    ActionFlow[]? StepsOf(IMissionObjective objective)
    {
        var all = objective.TutorialData?.ActionsFlow;
        if (_currentMissionReadyToCollect)
            return all.ToArrayTrimmedTo(StepTypes.EndMissionCollect);
        if (all is not { Count: > 0 } || !all.ContainsModuleReadyToCollect(_starbaseServiceCached.Required, out var module)
            && !(LeadsToItsWork(objective) && objective.TryGetActionTargetId(out module)))
            return all?.ToArray();

        if (System.Array.Find(_mutationSteps, rule => rule.StepType == StepTypes.Module && rule.ActionId == module) is not { } rule)
        {
            Debug.LogErrorFormat("TutorialManager –\u00a0Tried to mutate Tutorial list based on state of module construction but there was no corresponding step data serialised for action ID {0}", module);
            return null;
        }

        var steps = all.ToArrayTrimmedBetween(rule.TrimStart, rule.TrimEnd, rule.StartInclusive, rule.EndInclusive);
        if (steps is [var first, ..] && (first.Type == (long)StepTypes.Module || IsFor(first, GetModuleUIID(module))))
        {
            _sectionOfSteps = _starbaseServiceCached.Required.GetModuleData((int)module)?.Section switch
            {
                StarbaseModuleSection.INTERIOR => (long)SectionID.Starbase_Interior,
                StarbaseModuleSection.EXTERIOR => (long)SectionID.Starbase_Exterior,
                _ => 0
            };
        }

        return steps;
    }

    void HandleOnObjectiveEnded(IMission mission, IMissionObjective objective)
    {
        // The next objective may have begun already, and other missions are no concern of the player's first steps.
        if (_currentMission == null || !IsOwnOf(mission))
            return;
        // What the last tap has brought may come before the step that leads to the pay.
        var pay = _endMissionTutorialStep ?? CollectStepOf(objective);
        if (objective?.Id == _currentTutorialObjective?.Id)
            FinishTutorialObjective(false, false);
        if (!mission.IsComplete || pay == null)
            return;

        var collect = GoButtonStep(pay);
        _endMissionTutorialStep = null;
        if (IsSomebodyTalking || objective?.ObjectiveEnd is { DialogueChunks.Count: > 0 })
            Park(collect, WaitingType.EndMissionDialog);
        else
            StartTutorialStep(collect);
    }

    static void NoteFollowed(IMissionObjective lesson) => Prefs.SetInt(LastLessonKey, (int)lesson.Id, true);

    /// <summary>Whether it points at what is being built for it, which the player then has to collect.</summary>
    static bool LeadsToItsWork(IMissionObjective lesson) => MissionManager.IsBegun(lesson) && lesson.TryGetActionTargetId(out var module)
        && lesson.TutorialData?.ActionsFlow?.Any(step => step.Type == (long)StepTypes.Module && step.ActionId == module) == true;

    /// <summary>Whether the player has taken all its taps, and the rest is up to them.</summary>
    public static bool HasFollowed(IMissionObjective lesson) => lesson.Type != ObjectiveType.DummyObjective && lesson.Id == Prefs.GetInt(LastLessonKey, 0, false) || HasGotItsName(lesson);

    /// <summary>Whether it leads to a name that the player has by now: they left before the answer to it came. The name that a new player is given ends with a number.</summary>
    static bool HasGotItsName(IMissionObjective lesson) => lesson.TutorialData?.ActionsFlow?.Any(static step => IsFor(step, NameButton)) == true
        && LocalPlayer.Profile is { Name: { } name } && (name.Length <= DigitsOfGivenName || !name[^DigitsOfGivenName..].All(char.IsAsciiDigit));

    /// <summary>After the login: an objective begins again with its first step, unless the player has taken them all.</summary>
    void ResumeTutorial()
    {
        OpenHudOfDoneSteps();
        OpenAllForOldHands();
        // Others may have taken the player in meanwhile.
        if (LocalPlayer.HasAlliance)
            OpenForMember();
        ShowBadges();
        _isSessionStarted = true;
        if (IsTutorialCompleted())
        {
            EndWhatWasHeard(null);
            return;
        }

        foreach (var mission in Missions.GetActiveMissions().ToList())
        {
            if (!mission.IsComplete)
            {
                // Nobody speaks first of what is begun already.
                if (mission.ActiveObjective is { } lesson && lesson.HasTutorialData() && (!HasFollowed(lesson) || LeadsToItsWork(lesson) || HasGotItsName(lesson)))
                    HandleOnObjectiveStartedInternal(mission, lesson, Missions.IsToSpeakOf(lesson));
            }
            else if (CollectStepOf(mission.Objectives.LastOrDefault()) is { } collect)
            {
                _currentMission = mission;
                Park(GoButtonStep(collect), WaitingType.ItemNotRegistered);
            }
        }
    }

    static ActionFlow? CollectStepOf(IMissionObjective? objective) =>
        objective?.TutorialData?.ActionsFlow.FirstOrDefault(static step => step.Type == (long)StepTypes.EndMissionCollect);

    ActionFlow GoButtonStep(ActionFlow collect) => new(collect) { Type = (long)StepTypes.Button, ActionId = GoButtonHash };

    /// <summary>The objective is done, or its steps are.</summary>
    /// <param name="keepBlocked">The player waits for what comes next.</param>
    void FinishTutorialObjective(bool keepBlocked, bool forceKill)
    {
        var finished = _currentTutorialObjective;
        var isLast = finished != null && _objectiveIdsToQuitOn.Contains(finished.Id);
        var collect = _endMissionTutorialStep;
        Forget();
        if (collect != null)
            (_endMissionTutorialStep, _currentTutorialObjective) = (collect, finished);
        if (forceKill || isLast || IsSomebodyTalking || !keepBlocked)
            IsBlockingInput = false;
        else
            AfterWait(WaitSeconds(Patience), static () => IsBlockingInput = false);
        if (!isLast)
            return;

        (_currentTutorialObjective, _endMissionTutorialStep) = (null, null);
        TutorialEvents.TriggerTutorialCompletedEvent(null);
        IsActive = false;
    }
}
