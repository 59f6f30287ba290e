using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sorting;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.AwayTeams;

/// <summary>A task, who could go, and the team that the player puts together for it.</summary>
public partial class AwayTeamsAssignmentDataContext : IFilteredList
{
    const long Nobody = -1;

    AwayTeamsAssignmentDataContext(AwayAssignmentInstance assignment, List<InventoryItem> ownedOfficers)
    {
        (AwayAssignment, OwnedOfficers, MutableOwnedOfficers) = (assignment, ownedOfficers, [.. ownedOfficers]);
        foreach (var trait in assignment.AssignmentTraits)
            AssignmentTraitContexts[trait.Spec.Id] = new AssignmentTraitContext(trait.Spec, new ProgressData(0, trait.MaxLevel) { Display = ProgressDataDisplayType.XofYValue });
        CreateFilters();
    }

    public AwayAssignmentInstance AwayAssignment { get; }
    public List<InventoryItem> OwnedOfficers { get; }

    /// <summary>Those who have no place in the team.</summary>
    public List<InventoryItem> MutableOwnedOfficers { get; }

    /// <summary>By the trait's id.</summary>
    public Dictionary<long, AssignmentTraitContext> AssignmentTraitContexts { get; } = [];

    /// <summary>By place, the leader first; -1 for an empty one.</summary>
    public List<long> AssignedOfficerIds { get; } = [];

    /// <inheritdoc cref="AssignedOfficerIds"/>
    public List<Officer?> AssignedOfficers { get; } = [];

    public bool IsCaptainAssigned => AssignedOfficerIds is [not Nobody, ..];

    /// <summary>He has to lead.</summary>
    public bool HasRequiredOfficerAssigned => AwayAssignment.HasRequiredOfficer && IsCaptainAssigned && AssignedOfficerIds[0] == AwayAssignment.RequiredOfficerSpecId;

    /// <summary>Somebody leads, and it is the right one.</summary>
    public bool CanStart => IsCaptainAssigned && (!AwayAssignment.HasRequiredOfficer || HasRequiredOfficerAssigned);

    public static AwayTeamsAssignmentDataContext CreateContext(AwayAssignmentInstance assignment, List<InventoryItem> ownedOfficers)
    {
        var context = new AwayTeamsAssignmentDataContext(assignment, ownedOfficers);
        if (assignment.State != AwayAssignmentState.ReadyToStart)
            context.SetTeam([.. assignment.AssignedOfficers.Values]);
        return context;
    }

    public void SetTeam(IEnumerable<Officer?> officers)
    {
        AssignedOfficers.Clear();
        AssignedOfficers.AddRange(officers);
        AssignedOfficerIds.Clear();
        AssignedOfficerIds.AddRange(AssignedOfficers.Select(static officer => officer?.Id ?? Nobody));
        MutableOwnedOfficers.Clear();
        MutableOwnedOfficers.AddRange(OwnedOfficers.Where(item => !AssignedOfficerIds.Contains(item.Officer.Id)));
        foreach (var (trait, score) in AssignmentTraitContexts)
        {
            score.CriticalTraitProgressData.CurrentValue = AssignedOfficers.Sum(officer => officer?.ActiveOfficerTraits?.GetValueOrDefault(trait)?.Level ?? 0);
            score.CriticalTraitProgressData.Tick();
        }
    }
}
