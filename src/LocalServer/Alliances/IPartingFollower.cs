using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Alliances;

/// <summary>Hears of each player who has left an alliance, or was put out of it. Found by its type.</summary>
internal interface IPartingFollower
{
    void HasLeft(Player player, Alliance alliance);
}
