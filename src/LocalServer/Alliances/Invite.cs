using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>Of several, those are invited who can be; it is refused when nobody can.</summary>
[Route("POST /game/{instance}/alliance/invite_to_alliance")]
internal sealed class Invite(World world, Membership members, AllianceRules rules) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        if (call.Value<string[]>("users_to_invite").Distinct().Take(rules.Limits.BatchInviteLimit).Count(other => members.TryInvite(player, other)) == 0)
        {
            throw AllianceRefused.CantInvite();
        }
    }
}
