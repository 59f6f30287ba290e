using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// Gathers what one reply has changed about the missions, then tells it kind by kind, the player's favourites first. While nobody listens
/// it waits.
/// </summary>
public class MissionsEventContainer(int missionsCapacity, int objectiveCapacity)
{
    readonly List<IMission> _startedMissions = new(missionsCapacity);
    readonly List<IMission> _completedMissions = new(missionsCapacity);
    readonly List<IMission> _failedMissions = new(missionsCapacity);
    readonly List<(IMission Mission, IMissionObjective Objective)> _startedObjectives = new(objectiveCapacity);
    readonly List<(IMission Mission, IMissionObjective Objective)> _initialStartedObjectives = new(objectiveCapacity);
    readonly List<(IMission Mission, IMissionObjective Objective)> _completedObjectives = new(objectiveCapacity);
    readonly List<(IMission Mission, IMissionObjective Objective)> _updatedObjectives = new(objectiveCapacity);

    public void AddStartedMission(IMission mission) => AddOnce(_startedMissions, mission);
    public void AddCompletedMission(IMission mission) => AddOnce(_completedMissions, mission);
    public void AddFailedMission(IMission mission) => AddOnce(_failedMissions, mission);

    /// <param name="fromInitalSync">It was under way before the game started.</param>
    public void AddStartedObjective(IMission mission, IMissionObjective objective, bool fromInitalSync)
    {
        if (!Holds(_startedObjectives, mission, objective))
            (fromInitalSync ? _initialStartedObjectives : _startedObjectives).Add((mission, objective));
    }

    public void AddCompletedObjective(IMission mission, IMissionObjective objective) => AddOnce(_completedObjectives, mission, objective);
    public void AddObjectiveProgress(IMission mission, IMissionObjective objective) => AddOnce(_updatedObjectives, mission, objective);

    public void FireEvents()
    {
        if (!MissionEvents.HasHandlersSubscribed)
            return;

        // Whoever is told may bring in more news: that waits for the next time.
        var (started, completed, failed) = (Sorted(_startedMissions), Sorted(_completedMissions), Sorted(_failedMissions));
        var (startedObjectives, initialObjectives) = (_startedObjectives.ToList(), _initialStartedObjectives.ToList());
        var (completedObjectives, updatedObjectives) = (_completedObjectives.ToList(), _updatedObjectives.ToList());
        Clear();
        started.ForEach(MissionEvents.TriggerMissionStartedEvent);
        completed.ForEach(MissionEvents.TriggerMissionCompletedEvent);
        failed.ForEach(MissionEvents.TriggerMissionFailedEvent);
        startedObjectives.ForEach(static news => MissionEvents.TriggerObjectiveStartedEvent(news.Mission, news.Objective));
        initialObjectives.ForEach(static news => MissionEvents.TriggerFirstSyncObjectiveStartedEvent(news.Mission, news.Objective));
        completedObjectives.ForEach(static news => MissionEvents.TriggerObjectiveCompletedEvent(news.Mission, news.Objective));
        updatedObjectives.ForEach(static news => MissionEvents.TriggerObjectiveProgressEvent(news.Mission, news.Objective));
    }

    public void Clear()
    {
        _startedMissions.Clear();
        _completedMissions.Clear();
        _failedMissions.Clear();
        _startedObjectives.Clear();
        _initialStartedObjectives.Clear();
        _completedObjectives.Clear();
        _updatedObjectives.Clear();
    }

    static List<IMission> Sorted(List<IMission> missions) => missions.OrderBy(static mission => !mission.IsFavourite).ThenBy(static mission => mission.Priority).ToList();

    static void AddOnce(List<IMission> missions, IMission mission)
    {
        if (!missions.Contains(mission))
            missions.Add(mission);
    }

    static void AddOnce(List<(IMission Mission, IMissionObjective Objective)> news, IMission mission, IMissionObjective objective)
    {
        if (!Holds(news, mission, objective))
            news.Add((mission, objective));
    }

    static bool Holds(List<(IMission Mission, IMissionObjective Objective)> news, IMission mission, IMissionObjective objective) =>
        news.Exists(known => ReferenceEquals(known.Mission, mission) && ReferenceEquals(known.Objective, objective));
}
