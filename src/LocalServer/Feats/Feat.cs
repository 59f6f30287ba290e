using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;

namespace Orvex.LocalServer.Feats;

/// <summary>Something that a fleet of a player has just done.</summary>
internal abstract record Feat
{
    /// <summary>It has come to where it was sent.</summary>
    public sealed record Arrived(FleetInSpace Fleet) : Feat;

    /// <summary>It is in its dock again.</summary>
    public sealed record CameHome(FleetInSpace Fleet) : Feat;

    public sealed record BeganToMine(DockingPoint Place) : Feat;

    /// <summary>It has this much more on board.</summary>
    public sealed record Mined(DockingPoint Place, long Amount) : Feat;

    /// <summary>Of a hostile or a faction nothing is left.</summary>
    /// <param name="Level">That of its strongest ship.</param>
    public sealed record Destroyed(FleetInSpace Loser, int Level) : Feat;
}
