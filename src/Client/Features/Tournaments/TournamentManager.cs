using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

[NotBuilt]
public class TournamentManager
{
    public static TournamentManager Instance { get; } = new();

    /// <summary>What the events that the player has joined ask to mark on the map.</summary>
    public IList<EventHighlights> GetJoinedHighlights() => [];
}
