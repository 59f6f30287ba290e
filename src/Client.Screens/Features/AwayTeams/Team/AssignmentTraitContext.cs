namespace Vantro.Orvex.AwayTeams;

/// <summary>A trait that helps with a task, and how much of it a team has.</summary>
public sealed record AssignmentTraitContext(TraitsSpec TraitSpec, ProgressData CriticalTraitProgressData);
