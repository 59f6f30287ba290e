using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Tournaments;

[NotBuilt]
public class TournamentManager
{
    public static TournamentManager Instance { get; } = new();

    /// <summary>Two servers fight each other.</summary>
    public bool IsServerClashEventActive() => false;

    /// <summary>What the events that the player has joined ask to mark on the map.</summary>
    public IList<EventHighlights> GetJoinedHighlights() => [];

    /// <summary>The picture of the event that marks a system.</summary>
    public bool TryGetEventCalloutImageIdForGalaxyNode(long nodeId, out IdRefs image)
    {
        image = null;
        return false;
    }
}
