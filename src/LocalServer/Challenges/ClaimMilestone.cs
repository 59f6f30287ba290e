using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Challenges;

[Route("POST /game/{instance}/challenge/claim_milestone_reward")]
internal sealed class ClaimMilestone(World world, Ladders ladders) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => ladders.Claim(player, call.Value<long>("slot_id"), call.Value<int>("reward_index"));
}
