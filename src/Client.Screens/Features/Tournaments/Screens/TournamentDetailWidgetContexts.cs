namespace Vantro.Orvex.Tournaments;

/// <summary>What a place pays.</summary>
/// <param name="Position">Its place in the list.</param>
/// <param name="IsForWinner">Whether only the first gets it, and its numbers are the points for that.</param>
public sealed record TournamentDetailRewardWidgetContext(ITournamentTier Tier, int Position, bool IsForWinner = false);

/// <summary>A step of an event.</summary>
/// <param name="IsComplete">The player has the points.</param>
public sealed record TournamentDetailProgressWidgetContext(ITournamentTier Tier, TournamentDetailProgressWidgetContext.TreeStructure TreeDisplay, bool IsComplete)
{
    /// <summary>The lowest, one between, or the highest.</summary>
    public enum TreeStructure
    {
        Root, Branch, Top
    }
}

/// <summary>A row of the list of a race.</summary>
/// <param name="IsDock">The player's own, below the list.</param>
/// <param name="IsFinal">Nobody can win any more points.</param>
/// <param name="Tier">What the place pays; null for nothing.</param>
public sealed record TournamentDetailRankWidgetContext(IParticipant Rank, bool IsSelf, bool IsDock, bool IsFinal, ITournamentTier? Tier);

/// <summary>A way to earn points.</summary>
/// <param name="Icon">What has to be done, as a sign.</param>
public sealed record TournamentObjectiveCardWidgetContext(string ConfigId, long Identifier, string Icon);
