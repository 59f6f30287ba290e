using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Messages.Platform;
using Xunit;
using StoreReply = Orvex.LocalServer.Messages.Platform.ServiceResponse;

namespace Orvex.Game.Tests.Server;

/// <summary>What the shop sells, to whom, and for what.</summary>
public sealed class ShopTests : GameBench
{
    private const long Lumerac = 1;

    // Offers.
    private const long FreeCrate = 1001, Crates = 1003, Gift = 2003, Weekend = 2004, KarskWare = 5001;

    // Refusals.
    private const int Fine = 200, OddQuantity = 24, CantPay = 35, Gone = 80, Locked = 403, Unknown = 404, NotYet = 405;

    private readonly SteppedTime _time = new();

    protected override TimeProvider Time => _time;

    [Fact]
    public async Task AFreeCrateIsOpenedOnceAndComesBack()
    {
        await SignIn();
        Assert.Equal((1, null), Supply(await Offer("chests", FreeCrate)));
        Assert.Equal(Fine, await Order(FreeCrate));

        var content = Assert.Single(Assert.Single(await News()).PlatformChestParams.ChestsContents);
        Assert.NotEmpty(content.InventoryItems);
        Assert.Empty(await News());

        Assert.Equal(NotYet, await Order(FreeCrate));
        Assert.Equal(_time.GetUtcNow().UtcDateTime.AddHours(4), Supply(await Offer("chests", FreeCrate)).From!.Value, TimeSpan.FromMinutes(1));
        _time.Advance(4.1 * 3600);
        Assert.Equal((1, null), Supply(await Offer("chests", FreeCrate)));
        Assert.Equal(Fine, await Order(FreeCrate));
    }

    /// <summary>The client asks again when it got no answer.</summary>
    [Fact]
    public async Task CratesArePaidOnceAndEachIsToldByItself()
    {
        await SignIn();
        var price = (long)(await Offer("chests", Crates)).Cost.Single(static cost => cost.Quantity == 5).Cost_[0].AmountUlong;
        var before = await Owned(Lumerac);
        var transaction = Guid.NewGuid().ToString();
        Assert.Equal(Fine, await Order(Crates, 5, transaction));
        Assert.Equal(Fine, await Order(Crates, 5, transaction));

        // However late he comes back.
        _time.Advance(24 * 3600);
        var crates = Assert.Single(await News()).PlatformChestParams.ChestsContents;
        Assert.Equal(5, crates.Count);
        var found = crates.SelectMany(static crate => crate.InventoryItems).Where(static item => item is { Type: InventoryItemType.InventoryResource, CommonParams.RefId: Lumerac }).Sum(static item => item.Count);
        Assert.Equal(before - price + found, await Owned(Lumerac));
    }

    [Fact]
    public async Task WhatCantBeSoldCostsNothing()
    {
        await SignIn();
        var before = await Owned(Lumerac);
        Assert.Equal(Unknown, await Order(7));
        Assert.Equal(OddQuantity, await Order(Crates, 3));
        Assert.Equal(OddQuantity, await Order(Crates, 0));
        Assert.Equal(Locked, await Order(KarskWare));
        Assert.Equal(before, await Owned(Lumerac));
        Assert.Empty(await News());
        Assert.Equal(Fine, await Order(Crates, 10));
        Assert.Equal(CantPay, await Order(Crates, 10));

        // One of several can't be had: none is.
        Assert.Equal(Locked, await OrderAll((Gift, 1), (KarskWare, 1)));
        Assert.Equal(Fine, await OrderAll((Gift, 1), (FreeCrate, 1)));
        Assert.Equal(NotYet, await OrderAll((Gift, 1)));
    }

    private static (int Left, DateTime? From) Supply(Bundle offer) => (offer.OfferDetails.ValidCount, offer.OfferDetails.ValidFromTimestamp?.ToDateTime());

    private async Task<List<Bundle>> Offers(string categories)
    {
        using var reply = await Platform(HttpMethod.Get, $"{Store}/bundles/store?master_session_id={Account["session_id"]}&bundle_type=virtual&category={categories}");
        var record = Assert.Single(StoreReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups);
        return [.. Orvex.LocalServer.Messages.Platform.Bundles.Parser.ParseFrom(record.Group).Bundles_];
    }

    private async Task<Bundle> Offer(string category, long id) => (await Offers(category)).Single(offer => offer.BundleId == id);

    /// <summary>As the client writes it: a form that doesn't say that it is one.</summary>
    private Task<int> Order(long offer, int quantity = 1, string? transaction = null) =>
        Send("chests/orders", $"master_session_id={Account["session_id"]}&chest_id={offer}&quantity={quantity}&options=", null, transaction);

    private Task<int> OrderAll(params (long Offer, int Quantity)[] order) => Send("bundles/multiorders", new JsonObject
    {
        ["master_session_id"] = (string)Account["session_id"]!,
        ["bundle_ids"] = new JsonArray([.. order.Select(static line => JsonValue.Create(line.Offer))]),
        ["quantities"] = new JsonArray([.. order.Select(static line => JsonValue.Create(line.Quantity))]),
    }.ToJsonString(), "application/json", null);

    private string Store => $"/payments/v1/accounts/{Account["instance_account"]!["account_id"]}";

    private async Task<int> Send(string path, string body, string? type, string? transaction)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}{Store}/{path}") { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) };
        request.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        request.Headers.Add("X-Suppress-Codes", "1");
        request.Headers.Add("X-AUTH-SESSION-ID", (string)Account["session_id"]!);
        request.Headers.Add("X-TRANSACTION-ID", transaction ?? Guid.NewGuid().ToString());
        if (type != null)
        {
            request.Content.Headers.ContentType = new(type);
        }

        using var reply = await Http.SendAsync(request);
        return (int)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["code"]!;
    }

    private async Task<List<Notification>> News() => NewsIn(await Game("POST sync"));

    private async Task<long> Owned(long resource) => (long)Json(await Game("POST sync"))["resources"]![resource.ToString()]!["current_amount"]!;
}
