using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Takes part in an event. The price is paid with it, once.</summary>
[Route("POST /contents/v1/products/orvex/event/register/{home}/{event}")]
internal sealed class JoinEvent(Platform platform, AccountBook accounts, EventBook book, Calendar calendar, Entries entries, ResourceStock stock, GamePush push)
    : EventHandler(platform, accounts, book, calendar)
{
    protected override Reply Handle(Call call, Player player, EventPlan plan, Round round)
    {
        if (!round.IsOpen(Platform.Clock.Now))
        {
            throw EventRefused.NotOpen();
        }

        if (entries.Find(player, plan, round) == null)
        {
            if (!stock.TryPay(player, plan.Price))
            {
                throw EventRefused.CantPay();
            }

            entries.Enter(player, plan, round);
            push.AskToSync(player.Id);
        }

        return Success();
    }
}
