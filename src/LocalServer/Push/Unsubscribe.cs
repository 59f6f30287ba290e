using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Push;

[Route("POST /game/{instance}/rtc/channel_unsubscribe")]
internal sealed class Unsubscribe(World world, GamePush push, Components components) : GameHandler(world)
{
    private readonly List<IChannelFollower> _followers = components.All<IChannelFollower>();

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        foreach (var channel in call.Value<string[]>("channels"))
        {
            push.Unsubscribe(player, channel);
            _followers.ForEach(follower => follower.Left(player, channel));
        }
    }
}
