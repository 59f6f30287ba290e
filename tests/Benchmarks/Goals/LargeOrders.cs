/*
 * Makes one member, gives them a vast stock to pay with, and has each request place the same large
 * order in their name.
 */
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.Benchmarks.Goals;

/// <summary>Somebody rich buys as much as fits into an order, again and again.</summary>
public sealed class LargeOrders : Nuisance
{
    const long Lumerac = 1, Crates = 1003;

    (string Account, string Session) _buyer;

    protected override string Name => $"one player's {Connections} connections order 100 crates each";

    protected override Task Prepare()
    {
        _buyer = NewMember("Lark");
        // 1L << 50 is about 1.1 quadrillion, far beyond what the stock would hold otherwise, so
        // that orders don't soon fail for want of means.
        Server.Get<Database>().InTransaction(() => Server.Get<ResourceStock>().GiveBeyondCapacity(Server.Get<AccountBook>().Find(_buyer.Account)!, Lumerac, 1L << 50));
        return Task.CompletedTask;
    }

    /// <summary>
    /// Both lists belong together place by place: the same crate ten times, ten of it each time,
    /// makes 100 in one order.
    /// </summary>
    protected override HttpRequestMessage Ask() => Post($"/payments/v1/accounts/{_buyer.Account}/bundles/multiorders",
        JsonContent.Create(new { master_session_id = _buyer.Session, bundle_ids = Enumerable.Repeat(Crates, 10), quantities = Enumerable.Repeat(10, 10) }), _buyer.Session);
}
