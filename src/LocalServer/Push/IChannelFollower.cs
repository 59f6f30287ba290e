using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Push;

/// <summary>Hears when a player begins to listen to a channel, also again after the line broke, and when the player stops. Found by its type.</summary>
internal interface IChannelFollower
{
    void Joined(Player player, string channel);

    void Left(Player player, string channel);
}
