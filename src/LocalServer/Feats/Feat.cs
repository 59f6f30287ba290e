using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;

namespace Orvex.LocalServer.Feats;

/// <summary>Something that a player has just done, mostly with a fleet.</summary>
internal abstract record Feat
{
    /// <summary>A fleet has come to where it was sent.</summary>
    public sealed record Arrived(FleetInSpace Fleet) : Feat;

    /// <summary>A fleet is in its dock again.</summary>
    public sealed record CameHome(FleetInSpace Fleet) : Feat;

    /// <summary>A fleet is lost, and what is left of it is in its dock.</summary>
    public sealed record Wrecked(FleetInSpace Fleet) : Feat;

    public sealed record BeganToMine(DockingPoint Place) : Feat;

    /// <summary>A fleet has this much more on board.</summary>
    public sealed record Mined(DockingPoint Place, long Amount) : Feat;

    /// <summary>A fleet has dug this much more, and may still be at its mine.</summary>
    public sealed record Dug(long Amount) : Feat;

    /// <summary>A fleet of hostiles or of a faction is destroyed.</summary>
    /// <param name="Level">That of its strongest ship.</param>
    public sealed record Destroyed(FleetInSpace Loser, int Level) : Feat;

    /// <summary>The player's fleet is beaten by a hostile.</summary>
    public sealed record Lost(FleetInSpace Winner) : Feat;

    /// <summary>A fleet or station of another player, of this level, is beaten.</summary>
    public sealed record Defeated(Player Loser, int Level) : Feat;

    /// <summary>A module has this level now.</summary>
    public sealed record Built(long Module, int Level) : Feat;

    /// <summary>A project has this level now.</summary>
    public sealed record Researched(long Project, int Level) : Feat;

    /// <summary>An officer has a new level or rank.</summary>
    public sealed record Trained(long Officer) : Feat;

    /// <summary>Chests or crates are open.</summary>
    public sealed record Opened(long Kind, int Count) : Feat;

    /// <summary>The reward of a mission is taken.</summary>
    public sealed record Fulfilled(long Mission) : Feat;

    /// <summary>What an away team has brought is taken.</summary>
    public sealed record TeamReturned(long Task) : Feat;

    /// <summary>A job of somebody in the alliance is shortened.</summary>
    public sealed record Helped(string Job) : Feat;

    /// <summary>The player has earned the alliance points in the fight for a territory.</summary>
    public sealed record Contested(double Points) : Feat;

    /// <summary>The player has given the alliance something.</summary>
    public sealed record Gave(long Points) : Feat;

    /// <summary>The prize of an event that belongs to a larger one is taken.</summary>
    public sealed record Achieved(string Whole) : Feat;

    /// <summary>A resource is won or bought.</summary>
    public sealed record Earned(long Resource, long Amount) : Feat;
}
