/*
 * Sells resources for hard currency: it prices the whole list, takes the sum in one payment and
 * then gives each entry.
 */
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Resources;

/// <summary>What is missing for something, for hard currency. It may be more than the warehouse holds.</summary>
[Route("POST /game/{instance}/resources/buy_resources")]
internal sealed class BuyResources(World world, Prices prices, ResourceStock stock) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var wanted = call.Read(_ => call.Value<Dictionary<string, long>[]>("resource_dicts")
            .Select(entry => (Id: entry.GetValueOrDefault("resource_id"), Amount: entry.GetValueOrDefault("amount"))).ToList());
        // A missing key reads as 0, so an entry without an amount is refused too. Hard currency
        // can't be bought with itself.
        if (wanted.Exists(entry => entry.Amount <= 0 || entry.Id == prices.HardCurrency))
        {
            throw HomeRefused.Unknown();
        }

        // The sum is complete before Pay is called, so one entry without a price refuses the whole
        // purchase and nothing is taken.
        stock.Pay(player, new Dictionary<long, long> { [prices.HardCurrency] = wanted.Sum(entry => prices.Of(entry.Id, entry.Amount) ?? throw HomeRefused.Unknown()) });
        wanted.ForEach(entry => stock.Give(player, entry.Id, entry.Amount));
    }
}
