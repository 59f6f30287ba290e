using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Alliances;

/// <summary>Hears of each player who leaves an alliance, or is put out of it. Found by its type.</summary>
internal interface IPartingFollower
{
    /// <summary>Settles what only a member can have.</summary>
    void IsLeaving(Player player, Alliance alliance)
    {
    }

    void HasLeft(Player player, Alliance alliance)
    {
    }
}
