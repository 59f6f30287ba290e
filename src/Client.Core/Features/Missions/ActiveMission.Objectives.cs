namespace Vantro.OrvexServer.Models;

/// <summary>How the mission goes on with each word of the server.</summary>
public partial class ActiveMission
{
    /// <summary>How much of the current objective is done.</summary>
    internal long CounterValue => activeObjective_?.CurrentCounterValue ?? 0;

    /// <summary>
    /// Takes a newer word about the same mission. Its current objective stays one object, so that who follows it need not look for another; a
    /// next objective begins with nothing of the last one.
    /// </summary>
    internal void Update(ActiveMission newer)
    {
        ObjectiveHistory.Clear();
        MergeFrom(newer);
        if (activeObjective_ != null && newer.activeObjective_ is { } objective)
        {
            // Merging passes over what is 0 or missing now.
            activeObjective_.State = objective.State;
            activeObjective_.CurrentCounterValue = objective.CurrentCounterValue;
            activeObjective_.OverrideAttributes = objective.OverrideAttributes;
        }

        if (DirtyFlagsObservable.HasFlag(DirtyFlagsConsts.STATE))
            DirtyFlagsObservable.SetFlag(IMissionDirtyFlags.State);
    }

    /// <summary>Tells the listeners of the mission and of its current objective what the last word of the server has changed.</summary>
    internal void TriggerReactiveEvents()
    {
        activeObjective_?.DirtyFlagsObservable.TriggerReactiveEvent();
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>Brings the objectives to where the server's last word says.</summary>
    /// <param name="trackEvents">False when all this happened before the game started.</param>
    /// <param name="prevCounterValue">What the current objective had counted before.</param>
    /// <returns>True when there is another current objective, or its state has moved on.</returns>
    public bool ParseObjectives(bool trackEvents, MissionsEventContainer? eventContainer, long prevCounterValue)
    {
        if (ActiveObjective is not MissionObjective current)
        {
            Debug.LogErrorFormat(LogGroup, "ActiveMission::ParseObjectives - Mission {0} has no objective {1}", MissionId, activeObjective_?.Id);
            return false;
        }

        current.CountedAt = DateTimeUtils.UtcNow;
        var events = trackEvents ? eventContainer : null;
        return current.UpdateActiveObjective(activeObjective_, this) ? BeginObjective(current, events) : ContinueObjective(current, events, prevCounterValue);
    }

    bool ContinueObjective(MissionObjective current, MissionsEventContainer? events, long prevCounterValue)
    {
        if (events == null)
            return false;
        if (current.TrySetDesiredState(activeObjective_.State))
        {
            if (current.State == ObjectiveState.Complete)
                events.AddCompletedObjective(this, current);
            return true;
        }

        if (current.CurrentCounterValue != prevCounterValue)
            events.AddObjectiveProgress(this, current);
        return false;
    }

    bool BeginObjective(MissionObjective current, MissionsEventContainer? events)
    {
        PreviousObjective = null;
        events?.AddStartedObjective(this, current, false);
        _visibleObjectives.Clear();
        var hasDecided = false;
        foreach (var id in ObjectiveHistory)
        {
            if (GetObjective(id) is not MissionObjective passed)
                continue;

            _visibleObjectives.Add(passed);
            passed.WasPassedOver = events != null && passed.IsUntouched;
            var isDoneNow = passed.TrySetDesiredState(ObjectiveState.Complete);
            if (passed.Id != current.Id)
            {
                // What was done while it was still the current one says its last words only now, unless it goes on by itself.
                isDoneNow |= passed.UpdateActiveObjective(null, this) && !passed.AutoComplete;
                hasDecided |= passed.IsDilemmaChoice;
                PreviousObjective = passed;
            }

            if (isDoneNow)
                events?.AddCompletedObjective(this, passed);
        }

        if (current.State is ObjectiveState.None or ObjectiveState.Active)
        {
            _visibleObjectives.Add(current);
            // From now on only its progress is news.
            current.TrySetDesiredState(ObjectiveState.Active);
        }

        MissionObjectiveExtensions.AddNextObjectives(_visibleObjectives, current, Spec!.Objectives);
        DirtyFlagsObservable.SetFlag(IMissionDirtyFlags.ActiveObjective);
        if (hasDecided && ChoiceAfter(Spec.DilemmaObjectiveId, current) is { } choice)
            Spec.UpdateRewardsFromChoice(choice);
        return true;
    }

    /// <summary>What followed a dilemma; null when it wasn't reached.</summary>
    long? ChoiceAfter(long dilemma, MissionObjective current) => ObjectiveHistory.IndexOf(dilemma) switch
    {
        -1 => null,
        var index when index == ObjectiveHistory.Count - 1 => current.Id,
        var index => ObjectiveHistory[index + 1]
    };
}
