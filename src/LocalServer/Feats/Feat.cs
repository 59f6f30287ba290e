using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;

namespace Orvex.LocalServer.Feats;

/// <summary>Something that a player has just done, mostly with a fleet.</summary>
internal abstract record Feat
{
    /// <summary>It has come to where it was sent.</summary>
    public sealed record Arrived(FleetInSpace Fleet) : Feat;

    /// <summary>It is in its dock again.</summary>
    public sealed record CameHome(FleetInSpace Fleet) : Feat;

    public sealed record BeganToMine(DockingPoint Place) : Feat;

    /// <summary>It has this much more on board.</summary>
    public sealed record Mined(DockingPoint Place, long Amount) : Feat;

    /// <summary>A fleet of hostiles or of a faction is destroyed.</summary>
    /// <param name="Level">That of its strongest ship.</param>
    public sealed record Destroyed(FleetInSpace Loser, int Level) : Feat;

    /// <summary>His fleet is beaten by a hostile.</summary>
    public sealed record Lost(FleetInSpace Winner) : Feat;

    /// <summary>A fleet of another player, or his station, is beaten. The level is his.</summary>
    public sealed record Defeated(Player Loser, int Level) : Feat;

    /// <summary>A module has this level now.</summary>
    public sealed record Built(long Module, int Level) : Feat;

    /// <summary>A project has this level now.</summary>
    public sealed record Researched(long Project, int Level) : Feat;

    /// <summary>An officer has a new level or rank.</summary>
    public sealed record Trained(long Officer) : Feat;

    /// <summary>Chests or crates are open.</summary>
    public sealed record Opened(long Kind, int Count) : Feat;

    /// <summary>He has taken the reward of a mission.</summary>
    public sealed record Fulfilled(long Mission) : Feat;

    /// <summary>He has taken what an away team brought.</summary>
    public sealed record TeamReturned(long Task) : Feat;

    /// <summary>He has shortened a job of somebody in his alliance.</summary>
    public sealed record Helped(string Job) : Feat;

    /// <summary>He has earned his alliance points in the fight for a territory.</summary>
    public sealed record Contested(double Points) : Feat;

    /// <summary>He has given his alliance something.</summary>
    public sealed record Gave(long Points) : Feat;

    /// <summary>He has taken the prize of an event that belongs to a larger one.</summary>
    public sealed record Achieved(string Whole) : Feat;

    /// <summary>He has won or bought a resource.</summary>
    public sealed record Earned(long Resource, long Amount) : Feat;
}
