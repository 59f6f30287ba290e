using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>The team that the player had put together before looking at something else.</summary>
public sealed record AwayTeamsSectionStorageInfo(long AwayAssignmentID, List<Officer?> AssignedOfficers)
{
    readonly List<long> _fleets = AssignedOfficers.ConvertAll(static officer => officer?.AssignedFleetId ?? 0);

    /// <summary>The team without those who have got other work since, or can't leave their ship any more.</summary>
    public IEnumerable<Officer?> Available => AssignedOfficers.Select((officer, place) =>
        officer?.State == OfficerState.Unassigned || officer?.AssignedFleetId == _fleets[place] && OfficerManager.CanChangeShips(officer) ? officer : null);
}

/// <summary>Leads to one task. On the way back the team is as it was.</summary>
public class AwayTeamsSectionDirector : SectionDirectorLoadAndShow
{
    AwayTeamsAssignmentDataContext? _assignmentDataContext;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        // Nothing is put down for a team that is away: the page opens with what it was led back to before.
        var left = storage.GetState(MySectionId) as AwayTeamsSectionStorageInfo ?? storage.LastTriggerArgs as AwayTeamsSectionStorageInfo;
        storage.RemoveState(MySectionId);
        // The way back may bring one that is over.
        if (((storage.LastTriggerArgs as AwayAssignmentInstance)?.Id ?? left?.AwayAssignmentID) is not { } id || AwayTeamsManager.Instance.GetAssignment(id) is not { } assignment)
            return _assignmentDataContext = null;

        // The service fills its list anew for whoever asks.
        _assignmentDataContext = AwayTeamsAssignmentDataContext.CreateContext(assignment, [.. Hub.InventoryManager.GetUnlockedOfficerInventoryItems(OfficerType.RegularOfficer)]);
        if (left?.AwayAssignmentID == assignment.Id && assignment.State == AwayAssignmentState.ReadyToStart)
            _assignmentDataContext.SetTeam(left.Available);
        return _assignmentDataContext;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionExitSleepOrDrop(status, storage, ref answer))
            return false;

        AwayTeamsManager.Instance.ResetAssignmentsAndParameterCache();
        // Whoever goes back has given up.
        if (!status.isGoBackStep && _assignmentDataContext is { AwayAssignment: { State: AwayAssignmentState.ReadyToStart } assignment } context)
            storage.SetState(MySectionId, new AwayTeamsSectionStorageInfo(assignment.Id, [.. context.AssignedOfficers]));
        _assignmentDataContext = null;
        return true;
    }
}
