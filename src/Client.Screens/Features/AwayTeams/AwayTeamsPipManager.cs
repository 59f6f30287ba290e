using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Notifications;

/// <summary>Tasks for away teams that are new, and those that are done. A new one keeps its badge until the player leaves the list.</summary>
public class AwayTeamsPipManager : PipTypeManager
{
    readonly HashSet<long> _pipNewAwayTeamsIds = [];
    readonly HashSet<long> _pipCompletedAwayTeamsIds = [];

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public override void Initialize()
    {
        Hear(ref AwayTeamsEvents.OnAssignmentsAddedEvent, OnAdded);
        Hear(ref AwayTeamsEvents.OnAssignmentsReadyForCollectionEvent, OnCompleted);
        Hear(ref AwayTeamsEvents.OnAssignmentCollectedEvent, OnCollected);
        Hear(ref AwayTeamsEvents.OnAssignmentsRemovedEvent, OnRemoved);
        Hear(ref AwayTeamsEvents.AssignmentsDailyRefreshedEvent, FindNew);
        Hear(ref AwayTeamsEvents.AssignmentsManualRefreshedEvent, FindNew);
        Hear(ref NewFlags.NewFlagClearedEvent, OnFlagCleared);
    }

    protected override void Clear()
    {
        _pipNewAwayTeamsIds.Clear();
        _pipCompletedAwayTeamsIds.Clear();
    }

    void OnAdded(List<AwayAssignmentInstance> assignments) => FindNew();

    void OnCompleted(List<AwayAssignmentInstance> assignments)
    {
        _pipCompletedAwayTeamsIds.UnionWith(assignments.Where(static assignment => assignment.State == AwayAssignmentState.ReadyForCollection).Select(static assignment => assignment.Id));
        Count();
    }

    void OnCollected(AwayAssignmentInstance assignment)
    {
        _pipCompletedAwayTeamsIds.Remove(assignment.Id);
        Count();
    }

    /// <summary>Another device may have welcomed the team.</summary>
    void OnRemoved(List<AwayAssignmentInstance> assignments)
    {
        foreach (var assignment in assignments)
        {
            _pipNewAwayTeamsIds.Remove(assignment.Id);
            _pipCompletedAwayTeamsIds.Remove(assignment.Id);
        }

        Count();
    }

    /// <summary>The player has left the list, here or on another device.</summary>
    void OnFlagCleared(NewFlagType type, long id)
    {
        if (type == NewFlagType.AwayTeamsAssignment && _pipNewAwayTeamsIds.Remove(id))
            Count();
    }

    /// <summary>Tasks that the server has replaced since are no news any more.</summary>
    void FindNew()
    {
        var assignments = AwayTeamsManager.Instance.GetAllAssignments();
        _pipNewAwayTeamsIds.IntersectWith(assignments.Select(static assignment => assignment.Id));
        foreach (var assignment in assignments)
        {
            NewFlags.IsKnown(NewFlagType.AwayTeamsAssignment, assignment.Id, out var isNew);
            if (isNew)
                _pipNewAwayTeamsIds.Add(assignment.Id);
        }

        Count();
    }

    void Count()
    {
        PipType.AwayTeams.SetCount(_pipNewAwayTeamsIds.Count + _pipCompletedAwayTeamsIds.Count);
        // The menus count only what can be collected.
        PipType.AwayTeamsBack.SetCount(_pipCompletedAwayTeamsIds.Count);
    }
}
