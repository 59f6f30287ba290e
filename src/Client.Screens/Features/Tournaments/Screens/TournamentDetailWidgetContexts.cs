using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>What a place pays.</summary>
/// <param name="Position">Its place in the list.</param>
public sealed record TournamentDetailRewardWidgetContext(ITournamentTier Tier, int Position);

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
/// <param name="Tier">What the place pays; null for nothing.</param>
public sealed record TournamentDetailRankWidgetContext(IParticipant Rank, bool IsSelf, bool IsDock, ITournamentTier? Tier);

/// <summary>A way to earn points.</summary>
public sealed record TournamentObjectiveCardWidgetContext(string ConfigId, long Identifier);
