using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.AwayTeams;

/// <summary>A task for an away team as one player has it: on offer, under way, or to be collected.</summary>
/// <param name="Record">What the player sees. How the task ends is told when it is collected.</param>
/// <param name="Outcome">Decided when the team left.</param>
internal sealed record Outing(AwayAssignmentInstance Record, AwayAssignmentOutcome Outcome)
{
    public long Id => Record.Id;

    public bool IsOffer => Record.State == AwayAssignmentState.ReadyToStart;
}
