using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>Invites those of the named players who can be invited. It is refused when none can.</summary>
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
