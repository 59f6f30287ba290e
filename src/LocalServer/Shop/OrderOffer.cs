using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Shop;

[Route("POST /payments/v1/accounts/{account}/chests/orders")]
internal sealed class OrderOffer(Platform platform, AccountBook accounts, Till till) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        if (!long.TryParse(call.Form("chest_id"), CultureInfo.InvariantCulture, out var offer) || !uint.TryParse(call.Form("quantity"), CultureInfo.InvariantCulture, out var quantity))
        {
            throw Refusal.Malformed("An order names an offer and how many.");
        }

        till.Sell(accounts.Find(call.Path["account"])!, [(offer, quantity)]);
        return Success();
    }
}
