using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Tournaments;

[Route("POST /contents/v1/products/orvex/event/claim_reward/{home}/{event}")]
internal sealed class ClaimPrize(Platform platform, AccountBook accounts, EventBook book, Calendar calendar, Prizes prizes) : EventHandler(platform, accounts, book, calendar)
{
    protected override Reply Handle(Call call, Player player, EventPlan plan, Round round)
    {
        prizes.Claim(player, plan, round);
        return Success();
    }
}
