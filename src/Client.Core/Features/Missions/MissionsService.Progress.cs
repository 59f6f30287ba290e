/*
 * Brings the cached missions into line with each reply that lists the active ones, and works out
 * what to tell the player. HandleActiveMissionUpdate drops what the reply no longer lists, then
 * hands each mission to Continue or Begin. Both only gather events in the shared container, which
 * fires them once the cache is complete and sorted. A mission's spec has to be cached before its
 * first reply is handled, or Begin leaves it out.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Takes in how far the player has come. Each reply that has missions has all of them.</summary>
public partial class MissionsService
{
    // Null until the first reply after the start: what that one brings isn't news.
    List<IMission>? _activeMissionCache;

    /// <summary>
    /// Empty before the first reply. The query reads the live list, so finish it with ToList before
    /// changing the cache.
    /// </summary>
    IEnumerable<ActiveMission> ActiveMissions => _activeMissionCache?.OfType<ActiveMission>() ?? [];

    void HandleActiveMissionUpdate()
    {
        if (_dataContainer.VolatileActiveMissions is not { } incoming)
            return;

        // Has to be read before the next line creates the list; from the second reply on it is
        // false.
        IsFirstSync = _activeMissionCache == null;
        _activeMissionCache ??= new(incoming.Count);
        var gone = ForgetOthers(incoming);
        foreach (var mission in incoming)
        {
            if (GetActiveMissionData(mission.Id) is { } known)
                Continue(known, mission);
            else
                Begin(mission);
        }

        // What leads the player first comes first; a stable order keeps the others as they came.
        _activeMissionCache = [.. _activeMissionCache.OrderBy(static mission => mission.Priority)];
        // Walks a copy, so that the loop survives a change to the cache made by whatever this sets
        // off.
        ActiveMissions.ToList().ForEach(static mission => mission.TriggerReactiveEvents());
        if (IsFirstSync)
            GatherFirstSyncEvents();
        // What is gone was claimed.
        if (gone.Count > 0 || IsFirstSync)
            RequestCompletedMissionList();
        // Fired only now, so that a listener who asks for the missions finds the new, sorted
        // state.
        _missionsEventContainer.FireEvents();
        // Perhaps on another device.
        gone.ForEach(MissionEvents.TriggerMissionExpiredEvent);
    }

    List<ActiveMission> ForgetOthers(IList<ActiveMission> incoming)
    {
        // With 1, 2 and 3 cached and 2, 3 and 4 in the reply, this gives 1; mission 4 is left for
        // Begin.
        var gone = ActiveMissions.ExceptBy(incoming.Select(static mission => mission.Id), static mission => mission.Id).ToList();
        gone.ForEach(mission => RemoveMission(mission.Id));
        _newFlagsHandler?.PurgeItems(NewFlagType.Missions, gone.ConvertAll(static mission => mission.Id));
        return gone;
    }

    void RemoveMission(long missionId)
    {
        _activeMissionCache?.RemoveAll(mission => mission.Id == missionId);
        _rawMissionSpecs.Remove(missionId);
    }

    void Begin(ActiveMission mission)
    {
        // Without a spec the mission stays out of the cache, so a later reply that lists it comes
        // here again.
        if (!_rawMissionSpecs.TryGetValue(mission.MissionId, out var spec))
        {
            Debug.LogErrorFormat(LogGroup, "MissionsService::HandleActiveMissionUpdate -> Spec not found in cache for ID {0}", mission.MissionId);
            return;
        }

        mission.Spec = spec;
        _activeMissionCache!.Add(mission);
        // Without a handler the comparison is null == false, so the mission doesn't count as new.
        // IsNew therefore proves that there is a handler for the line below.
        mission.IsNew = _newFlagsHandler?.IsKnown(NewFlagType.Missions, mission.Id, out _) == false;
        if (mission.IsNew)
            _newFlagsHandler!.SetNew(NewFlagType.Missions, mission.Id, true);
        _missionsEventContainer.AddStartedMission(mission);
        GatherEnd(mission);
        mission.ParseObjectives(!IsFirstSync, _missionsEventContainer, mission.CounterValue);
    }

    void Continue(ActiveMission mission, ActiveMission newer)
    {
        // Kept before Update brings in the newer values. The old state decides which event is due,
        // and the old counter goes to ParseObjectives: with 3 cached and 5 arriving, it gets 3.
        var (state, counter) = (mission.State, mission.CounterValue);
        mission.Update(newer);
        // Only a mission that was in progress can report its end, so a state that is merely
        // repeated by the next reply isn't told twice.
        if (state == MissionState.InProgress)
            GatherEnd(mission);
        else if (state == MissionState.Failed && mission.State == MissionState.InProgress)
            _missionsEventContainer.AddStartedMission(mission);
        mission.ParseObjectives(!IsFirstSync, _missionsEventContainer, counter);
    }

    void GatherEnd(ActiveMission mission)
    {
        if (mission.State == MissionState.ObjectivesComplete)
            _missionsEventContainer.AddCompletedMission(mission);
        else if (mission.State == MissionState.Failed)
            _missionsEventContainer.AddFailedMission(mission);
    }

    /// <summary>Tells where the player stands with each mission. Only the one that leads the player speaks as if it began now, one with a decision first.</summary>
    void GatherFirstSyncEvents()
    {
        var missions = ActiveMissions.OrderBy(static mission => mission.Priority).ToList();
        // With priorities 1, 2 and 3 and a dilemma only in the second, the second leads; without
        // any dilemma the first does.
        var lead = missions.Find(static mission => mission.Spec!.HasDilemma) ?? missions.FirstOrDefault();
        foreach (var mission in missions)
        {
            if (mission.ActiveObjective is not { } objective)
                continue;

            var isComplete = objective.State == ObjectiveState.Complete;
            // The first match wins. A complete objective that still has completion options or
            // tutorial data isn't told as complete: it counts as progress when its counter is
            // above 0, otherwise as started.
            if (objective.Id == mission.Spec!.FirstObjectiveId && !isComplete)
                _missionsEventContainer.AddStartedObjective(mission, objective, mission != lead);
            else if (isComplete && objective.CompletionOptions is not { Count: > 0 } && !objective.HasTutorialData())
                _missionsEventContainer.AddCompletedObjective(mission, objective);
            else if (objective.CurrentCounterValue > 0)
                _missionsEventContainer.AddObjectiveProgress(mission, objective);
            else
                _missionsEventContainer.AddStartedObjective(mission, objective, true);
        }
    }
}
