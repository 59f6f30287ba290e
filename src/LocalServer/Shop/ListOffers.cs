using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Shop;

/// <summary>What is for sale in some categories.</summary>
[Route("GET /payments/v1/accounts/{account}/bundles/store")]
internal sealed class ListOffers(Platform platform, AccountBook accounts, Storefront storefront) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.StoreOffers, new Messages.Platform.Bundles
    {
        Bundles_ = { storefront.Show(accounts.Find(call.Path["account"])!, call.Query("category").Split(',', StringSplitOptions.RemoveEmptyEntries).ToHashSet()) },
    });
}
