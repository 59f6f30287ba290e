/*
 * Takes the player off each channel named in the request, and tells the channel followers that the
 * player has left it.
 */
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Push;

[Route("POST /game/{instance}/rtc/channel_unsubscribe")]
internal sealed class Unsubscribe(World world, GamePush push, OneByOne oneByOne) : GameHandler(world)
{
    private readonly List<IChannelFollower> _followers = oneByOne.Make<IChannelFollower>();

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        foreach (var channel in call.Value<string[]>("channels"))
        {
            push.Unsubscribe(player, channel);
            // Comes after the push has dropped the channel. The text names player and channel, so
            // each call can be told apart.
            oneByOne.Tell(_followers, $"{player.Id} at {channel}", follower => follower.Left(player, channel));
        }
    }
}
