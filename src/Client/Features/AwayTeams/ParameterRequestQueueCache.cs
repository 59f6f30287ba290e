/*
 * Holds the open requests for one assignment and the good answers already received, and puts the
 * chosen parameters onto that assignment. SetInstanceAndVerify has to come first, as Update and
 * TryApplyCachedParameter do nothing without an assignment. Update then polls the queue, while
 * TryApplyCachedParameter goes round it when the team is known.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.AwayTeams;

/// <summary>
/// What was asked about teams for one task. The newest answer counts, whichever comes last; a team that was tried before needs no other question.
/// </summary>
public class ParameterRequestQueueCache
{
    CachedService<SpecService> _specServiceCache;
    CachedService<InventoryService> _inventoryServiceCache;
    CachedService<JobService> _jobServiceCache;
    CachedService<ResourcesService> _resourceServiceCache;

    /// <summary>The requests stand in the order in which they were made.</summary>
    public List<AwayAssignmentParameters> Queue { get; } = [];
    public List<AwayAssignmentParameters> Cache { get; } = [];
    public AwayAssignmentInstance? Assignment { get; private set; }

    public void Reset()
    {
        Queue.Clear();
        Cache.Clear();
        Assignment = null;
    }

    /// <summary>Answers for another task aren't waited for any more.</summary>
    public void SetInstanceAndVerify(AwayAssignmentInstance newAssignment)
    {
        // Compared by reference, so another object for the same task also empties queue and cache.
        if (Assignment != null && !ReferenceEquals(Assignment, newAssignment))
            Reset();
        Assignment = newAssignment;
    }

    public void Add(AwayAssignmentParameters parameters) => Queue.Add(parameters);

    public bool TryApplyCachedParameter(string team)
    {
        if (Assignment is not { } assignment || Cache.Find(answer => answer.Team == team) is not { } known)
            return false;

        // Requests still open are dropped, or a late answer would replace the team just chosen.
        Queue.Clear();
        Apply(assignment, known);
        assignment.Parameters.SetFetchStatus(DataStatus.Done);
        return true;
    }

    /// <summary>
    /// An empty queue counts as Done, one Loading request outweighs all others, and Error needs
    /// every request to have failed.
    /// </summary>
    public DataStatus GetDataStatus() => Queue.Count == 0 ? DataStatus.Done
        : Queue.Exists(static asked => asked.FetchStatus == DataStatus.Loading) ? DataStatus.Loading
        : Queue.TrueForAll(static asked => asked.FetchStatus == DataStatus.Error) ? DataStatus.Error : DataStatus.Done;

    /// <summary>Runs once a frame.</summary>
    public void Update()
    {
        if (Assignment is not { } assignment || Queue.Count == 0)
            return;

        var status = DataStatus.Done;
        // With Loading, Done, Loading in the queue this gives 1: the first two entries go, the
        // third stays and keeps the status at Loading.
        var newest = Queue.FindLastIndex(static asked => asked.FetchStatus is DataStatus.Done or DataStatus.Error && !asked.Applied);
        if (newest >= 0)
        {
            var answer = Queue[newest];
            status = answer.FetchStatus;
            if (status == DataStatus.Done)
                Cache.Add(answer);
            Apply(assignment, answer);
            Queue.RemoveRange(0, newest + 1);
        }

        // The queue may be empty by now and would report Done, so the answer's own status is used
        // to keep an Error visible.
        assignment.Parameters?.SetFetchStatus(GetDataStatus() == DataStatus.Loading ? DataStatus.Loading : status);
    }

    void Apply(AwayAssignmentInstance assignment, AwayAssignmentParameters answer)
    {
        assignment.OverrideParameters(answer);
        assignment.ResolveReferences(_inventoryServiceCache.Service, _jobServiceCache.Service, _resourceServiceCache.Service, _specServiceCache.Service);
    }
}
