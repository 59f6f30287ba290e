using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>A task, who could go, and the team that the player puts together for it.</summary>
public partial class AwayTeamsAssignmentDataContext : IFilteredList
{
    const long Nobody = -1;

    static AwayTeamsManager AwayTeams => AwayTeamsManager.Instance;

    AwayTeamsAssignmentDataContext(AwayAssignmentInstance assignment, List<InventoryItem> ownedOfficers)
    {
        (AwayAssignment, OwnedOfficers, MutableOwnedOfficers) = (assignment, ownedOfficers, [.. ownedOfficers]);
        foreach (var trait in assignment.AssignmentTraits)
        {
            if (trait.Spec is { } spec)
                AssignmentTraitContexts[spec.Id] = new AssignmentTraitContext(spec, new ProgressData(0, trait.MaxLevel) { Display = ProgressDataDisplayType.XofYValue });
        }
        HyperlinkedInfoPopupContext.SetupTitle(AwayTeams.LocaleSettings.HyperLinkPopupTitleContext, AwayTeams.LocaleSettings.HyperLinkPopupDescriptionContext);
        CreateFilters();
    }

    public AwayAssignmentInstance AwayAssignment { get; }
    public List<InventoryItem> OwnedOfficers { get; }

    /// <summary>The officers who have no place in the team.</summary>
    public List<InventoryItem> MutableOwnedOfficers { get; }

    /// <summary>The key is the trait's id.</summary>
    public Dictionary<long, AssignmentTraitContext> AssignmentTraitContexts { get; } = [];

    /// <summary>An officer for each place, the leader first; -1 for an empty one.</summary>
    public List<long> AssignedOfficerIds { get; } = [];

    /// <inheritdoc cref="AssignedOfficerIds"/>
    public List<Officer?> AssignedOfficers { get; } = [];

    /// <summary>What helps with tasks, and where to get it.</summary>
    public HyperlinkedInfoPopupContext HyperlinkedInfoPopupContext { get; } = new();

    public bool IsCaptainAssigned => AssignedOfficerIds is [not Nobody, ..];

    /// <summary>Whether the officer who has to lead does so.</summary>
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
