using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/contribute_alliance")]
internal sealed class Contribute(World world, Bank bank, AllianceViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var alliance = bank.Contribute(player, call.Value<Dictionary<long, long>>("resources_to_contribute"));
        views.AddTo(reply, alliance, player, forMember: true);
        views.AddPoints(reply, alliance);
    }
}
