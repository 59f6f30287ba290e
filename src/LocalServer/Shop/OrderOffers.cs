using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Shop;

/// <summary>Buys several offers at once: all of them, or none.</summary>
[Route("POST /payments/v1/accounts/{account}/bundles/multiorders")]
internal sealed class OrderOffers(Platform platform, AccountBook accounts, Till till) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var (offers, quantities) = (call.Value<long[]>("bundle_ids"), call.Value<uint[]>("quantities"));
        if (offers.Length == 0 || offers.Length != quantities.Length)
        {
            throw Refusal.Malformed("An order says how many of each offer.");
        }

        till.Sell(accounts.Find(call.Path["account"])!, [.. offers.Zip(quantities)]);
        return Success();
    }
}
