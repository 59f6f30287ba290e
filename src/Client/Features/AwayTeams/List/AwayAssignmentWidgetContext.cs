namespace Vantro.Orvex.AwayTeams;

/// <summary>A place in the list of tasks.</summary>
/// <param name="Assignment">Null for a place that is still to be opened.</param>
public sealed record AwayAssignmentWidgetContext(AwayAssignmentInstance? Assignment, SlotType SlotType);

/// <summary>What opens a place.</summary>
public enum SlotType
{
    None, Research
}
