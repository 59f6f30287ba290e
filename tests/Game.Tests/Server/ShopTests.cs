using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Artifacts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Texts;
using Xunit;
using GameRecord = Orvex.LocalServer.Messages.GameServer.EntityGroup.Types.Type;
using StoreReply = Orvex.LocalServer.Messages.Platform.ServiceResponse;

namespace Orvex.Game.Tests.Server;

/// <summary>What the shop sells, to whom, and for what.</summary>
public sealed class ShopTests : GameBench
{
    private const long Lumerac = 1;

    // Offers.
    private const long FreeCrate = 1001, Crates = 1003, Vaults = 1004, Gift = 1107, Weekend = 2051, Mail = 1105, DailyMail = 1106, KarskLesson = 5111, Recipe = 8101, BetterRecipe = 8102, FairRecipe = 8131, FileOffer = 2604, WelcomeCrate = 9611, Loose = 2004, FreeBoost = 2101, ForNewcomers = 1109, TwoADay = 1103, LoyaltyGift = 23002, BorderSeal = 9513;

    private const long File = 9401;

    private const int RefineryModule = 31;

    // Refusals.
    private const int Fine = 200, OddQuantity = 24, CantPay = 35, Gone = 80, Locked = 403, Unknown = 404, NotYet = 405, OtherPrice = 409;

    /// <summary>The game server's code for it.</summary>
    private const int HomeUnknown = 1;

    /// <summary>Nothing names what lies in crates by its look.</summary>
    [Fact]
    public void ALookInACrateIsNamedWithItsLine()
    {
        var content = Directory.CreateTempSubdirectory("orvex-crates-").FullName;
        Directory.CreateDirectory(Path.Combine(content, "server"));
        System.IO.File.WriteAllText(Path.Combine(content, "server", "chests.xml"), """
            <chests>
              <chest id="1" rarity="1">
                <look id="1201" chance="1" />
              </chest>
            </chests>
            """);
        var fault = Assert.Throws<InvalidDataException>(() => new Chests(
            Host.Get<Database>(), Host.Get<StarterKit>(), Host.Get<Rewards>(), Host.Get<Roster>(), Host.Get<TechShelf>(), Host.Get<Relics>(), Random.Shared, Host.Get<Witnesses>(),
            new LocalServerOptions { DataFolder = DataFolder, ContentFolder = content }));
        Assert.Contains("chests.xml(3): ", fault.Message, StringComparison.Ordinal);
        Directory.Delete(content, recursive: true);
    }

    [Fact]
    public async Task AFreeCrateIsOpenedOnceAndComesBack()
    {
        await SignIn();
        Assert.Equal((1, null), Supply(await Offer("chests", FreeCrate)));
        Assert.Equal(Fine, await Order(FreeCrate));

        var content = Assert.Single(Assert.Single(await News()).PlatformChestParams.ChestsContents);
        Assert.NotEmpty(content.InventoryItems);

        Assert.Equal(NotYet, await Order(FreeCrate));
        Assert.Equal(Now.AddHours(4), Supply(await Offer("chests", FreeCrate)).From!.Value, TimeSpan.FromMinutes(1));
        Time.Advance(4.1 * 3600);
        Assert.Equal((1, null), Supply(await Offer("chests", FreeCrate)));
        Assert.Equal(Fine, await Order(FreeCrate));
    }

    [Fact]
    public async Task WhatOpensLaterStandsBehindAllElseUntilThen()
    {
        await SignIn();
        await Control($"sale {FairRecipe} 3600 3600");
        Assert.True(await Place("refining_event", FairRecipe) > await Place("refining_resources", Recipe));
        Time.Advance(3700);
        Assert.True(await Place("refining_event", FairRecipe) < await Place("refining_resources", Recipe));

        async Task<uint> Place(string category, long offer) => (await Offer(category, offer)).SortOrder;
    }

    /// <summary>Two devices that ask at the same moment get one, too.</summary>
    [Fact]
    public async Task TheWelcomeCrateOfAnAllianceIsForItsMembersOnce()
    {
        await SignIn();
        Assert.Equal(Gone, await Order(WelcomeCrate));
        await Control("alliance join " + Host.Get<AllianceBook>().All(1)[0].Tag);
        Assert.Equal((1, null), Supply(await Offer("first_time_alliance", WelcomeCrate)));
        var answers = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Order(WelcomeCrate)));
        Assert.Equal([.. Enumerable.Repeat(Gone, 7), Fine], answers.Order());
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

        // The player may come back late, and the game may have ended before it could show them.
        Time.Advance(24 * 3600);
        Assert.Single(await News());
        await SignInElsewhere();
        var crates = Assert.Single(await News()).PlatformChestParams.ChestsContents;
        Assert.Equal(5, crates.Count);
        var found = crates.SelectMany(static crate => crate.InventoryItems)
            .Where(static item => item is { Type: InventoryItemType.InventoryResource, CommonParams.RefId: Lumerac }).Sum(static item => item.Count);
        Assert.Equal(before - price + found, await Owned(Lumerac));
    }

    /// <summary>The reply that told the player may have been lost. Clients know by its id what they have heard.</summary>
    [Fact]
    public async Task WhatWasBoughtIsToldForAWhileToEachDeviceAndThenNoMore()
    {
        await SignIn();
        Assert.Equal(Fine, await Order(FreeCrate));
        var told = Assert.Single(await News()).Uuid;
        Assert.Equal(told, Assert.Single(await News()).Uuid);
        var first = Session;
        await SignInElsewhere();
        Assert.Equal(told, Assert.Single(await News()).Uuid);
        Time.Advance(150);
        Assert.Empty(await News());
        Session = first;
        Assert.Empty(await News());
    }

    /// <summary>Everybody else waits for what is written.</summary>
    [Fact]
    public async Task AHundredCratesAreWrittenAsOnePresent()
    {
        await SignIn();
        await Control("give resource 1 1000000");
        Assert.Equal(OddQuantity, await OrderAll([.. Enumerable.Repeat((Crates, 10), 10), (Gift, 1)]));
        var before = Host.Get<Database>().Changes;
        Assert.Equal(Fine, await OrderAll([.. Enumerable.Repeat((Crates, 10), 10)]));
        Assert.InRange(Host.Get<Database>().Changes - before, 1, 200);
        Assert.Equal(100, Assert.Single(await News()).PlatformChestParams.ChestsContents.Count);
    }

    /// <summary>Two devices, each with the one and the other way to buy, and money for a part of it.</summary>
    [Fact]
    public async Task WhoeverSpendsHisLastMoneyInTwoPlacesAtOncePaysForWhatHeGetsAndNoMore()
    {
        const long Opal = 301, Flint = 303, Money = 100;
        await SignIn();
        Host.Get<Database>().InTransaction(() => Host.Get<ResourceStock>().Pay(Me, new Dictionary<long, long> { [Lumerac] = Host.Get<ResourceStock>().Of(Me)[Lumerac] - Money }));
        var before = (Opal: await Owned(Opal), Flint: await Owned(Flint));

        var answers = await Task.WhenAll(Enumerable.Range(0, 10).SelectMany(_ => new[] { Order(2001), OrderAll((2006, 1)), Order(2006), OrderAll((2001, 1), (2006, 1)) }));
        Assert.Equal([CantPay, Fine], answers.Distinct().Order());
        var (opal, flint) = (await Owned(Opal) - before.Opal, await Owned(Flint) - before.Flint);
        Assert.Equal(Money - (18 * opal) - (14 * flint), await Owned(Lumerac));
        Assert.InRange(await Owned(Lumerac), 0, 13);

        // The one free crate of the day, too.
        answers = await Task.WhenAll(Enumerable.Range(0, 4).SelectMany(_ => new[] { Order(FreeCrate), OrderAll((FreeCrate, 1)) }));
        Assert.Equal([Fine, .. Enumerable.Repeat(NotYet, 7)], answers.Order());
    }

    [Fact]
    public async Task APriceThatHeHasNotSeenIsNotTaken()
    {
        await SignIn();
        await Offers("chests,resources");
        await Control("price 1003 7");
        Assert.Equal(OtherPrice, await Order(Crates));
        await Offers("resources");
        Assert.Equal(OtherPrice, await Order(Crates));
        await Offers("chests");
        Assert.Equal(Fine, await Order(Crates));
    }

    [Fact]
    public async Task WhatCantBeSoldCostsNothing()
    {
        await SignIn();
        var before = await Owned(Lumerac);
        Assert.Equal(Unknown, await Order(7));
        Assert.Equal(OddQuantity, await Order(Crates, 3));
        Assert.Equal(OddQuantity, await Order(Crates, 0));
        Assert.Equal(Locked, await Order(KarskLesson));
        Assert.Equal(Locked, await Order(LoyaltyGift));
        Assert.Equal(before, await Owned(Lumerac));
        Assert.Empty(await News());
        Assert.Equal(Fine, await Order(Crates, 5));
        Assert.Equal(CantPay, await Order(Crates, 10));

        // One of several can't be had: none is.
        Assert.Equal(Locked, await OrderAll((Gift, 1), (KarskLesson, 1)));
        Assert.Equal(Fine, await OrderAll((Gift, 1), (FreeCrate, 1)));
        Assert.Equal(NotYet, await OrderAll((Gift, 1)));

        // Whatever is sold by any number isn't sold by none.
        await Control("give module 0 3");
        Assert.Equal(OddQuantity, await Order(Loose, 0));
    }

    /// <summary>The last season took it only from those who had earned something in it.</summary>
    [Fact]
    public async Task WhoStillHasTheSealOfASeasonIsSoldNoOther()
    {
        await SignIn();
        await Control("give resource 1 1000");
        Assert.Equal(Fine, await Order(BorderSeal));
        Time.Advance(28.0 * 24 * 3600);
        Assert.Equal(Gone, await Order(BorderSeal));
    }

    [Fact]
    public async Task WhoHasBoughtOneOfTwoHasOneLeft()
    {
        await SignIn();
        await Control("give resource 412 100");
        Assert.Equal(2, Supply(await Offer("lumerac", TwoADay)).Left);
        Assert.Equal(Fine, await Order(TwoADay));
        Assert.Equal(1, Supply(await Offer("lumerac", TwoADay)).Left);
        Assert.Equal(Fine, await Order(TwoADay));
        Assert.Equal(NotYet, await Order(TwoADay));
    }

    [Fact]
    public async Task WhoBuysThreeAtOncePaysAndGetsThreeTimesAsMuch()
    {
        await SignIn();
        await Control("give module 0 3");
        var offer = Host.Get<Offers>().Find(Loose)!;
        var (price, ware) = (offer.Prices.Single(), offer.Goods.Single());
        var (purse, store) = (await Owned(price.Resource), await Owned(ware.Id));
        Assert.Equal(Fine, await Order(Loose, 3));
        Assert.Equal((purse - 3 * price.Amount, store + 3 * ware.Amount), (await Owned(price.Resource), await Owned(ware.Id)));
    }

    [Fact]
    public async Task WhatFactionsTeachOpensWithTheirTrustAndIsKnownAtOnce()
    {
        await SignIn();
        await Control("give standing 1 3");
        await Control("give resource 404 1000");
        Assert.Equal(3UL, (await Offer("factions", KarskLesson)).Requirements.Single().AmountUlong);
        Assert.Equal(HomeUnknown, (await Game("POST research/research_project", """{"research_id": 951, "level": 1}""")).Error.Code);
        Assert.Equal(Fine, await Order(KarskLesson));

        var levels = ResearchTreesState.Parser.ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(static record => record.Type == GameRecord.ResearchTreesState).Group);
        Assert.Equal(1, levels.ResearchProjectLevels[951]);
        var lessons = (await Offers("factions")).Where(static offer => offer.BundleId is >= KarskLesson and < KarskLesson + 3).Select(static offer => offer.BundleId);
        Assert.Equal([KarskLesson + 1], lessons);
        Assert.Equal(Gone, await Order(KarskLesson));
    }

    [Fact]
    public async Task ABoostIsForWhoHasTheLevelAndLiesInTheHold()
    {
        await SignIn();
        var player = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
        Assert.Equal(Gone, await Order(FreeBoost));
        await Control("give level 10");
        var before = Count();
        Assert.Equal(Fine, await Order(FreeBoost));
        Assert.Equal(before + 1, Count());

        long Count() => Host.Get<Boosts>().Of(player).Sum(static boost => boost.Count);
    }

    /// <summary>One offer brings another, day by day.</summary>
    [Fact]
    public async Task WhoPaysForAMonthOfMailGetsItEachDay()
    {
        await SignIn();
        await Control("give module 0 5");
        await Control("give resource 1 1000");
        Assert.Equal(Gone, await Order(DailyMail));
        var before = await Owned(Lumerac);
        Assert.Equal(Fine, await Order(Mail));
        Assert.True(await Owned(Lumerac) < before);
        Assert.Equal(DailyMail, (await Offer("lumerac", Mail)).Metadata.SecondaryBundleId);
        Assert.Equal(Fine, await Order(DailyMail));
        Assert.Equal(NotYet, await Order(DailyMail));

        // Nobody comes at the same minute each day.
        Time.Advance(21 * 3600);
        Assert.Equal(Fine, await Order(DailyMail));
        Time.Advance(30 * 24 * 3600);
        Assert.Equal(Gone, await Order(DailyMail));
    }

    /// <summary>Nobody comes at the same minute each time.</summary>
    [Theory]
    [InlineData(3001, 2)]
    [InlineData(5106, 7, 1, 5)]
    [InlineData(5206, 7, 2, 5)]
    [InlineData(5306, 7, 3, 5)]
    [InlineData(5406, 7, 572431661, 3)]
    public async Task WhoComesBackALittleSoonerOnTheDayOfAGiftGetsIt(long gift, int days, long faction = 0, int rank = 0)
    {
        await SignIn();
        if (faction != 0)
            await Control($"give standing {faction} {rank}");
        Assert.Equal(Fine, await Order(gift));
        Time.Advance(days * 24 * 3600 - 1800);
        Assert.Equal(Fine, await Order(gift));
    }

    [Fact]
    public async Task WindowsOpenAndCloseAndPricesFollowTheServer()
    {
        await SignIn();
        Assert.Contains(await Offers("lumerac"), static offer => offer.BundleId == ForNewcomers);
        await Control("sale 1003 60 60");
        Assert.Equal(NotYet, await Order(Crates));
        Time.Advance(70);
        Assert.NotNull((await Offer("chests", Crates)).OfferDetails.ValidUntilTimestamp);
        await Control("price 1003 7");
        Assert.Equal(7UL, (await Offer("chests", Crates)).Cost[0].Cost_[0].AmountUlong);
        Assert.Equal(Fine, await Order(Crates));
        Time.Advance(70);
        Assert.Equal(Gone, await Order(Crates));

        // Each week anew, and what was bought in one doesn't count in the next.
        var weekend = await Offer("resources", Weekend);
        var opens = weekend.OfferDetails.ValidFromTimestamp?.ToDateTime();
        Time.Advance(opens == null ? 0 : (opens.Value - Now).TotalSeconds + 1);
        await Control("give resource 1 1000");
        Assert.Equal(Fine, await Order(Weekend));
        Assert.Equal(NotYet, await Order(Weekend));
        Time.Advance(7 * 24 * 3600);
        Assert.Equal(Fine, await Order(Weekend));
        Assert.Equal(Gone, await Order(ForNewcomers));
    }

    /// <summary>And offers without a title are called after what they bring.</summary>
    [Fact]
    public async Task WhoBuysACrateCanReadWhatIsInItAndHowLikely()
    {
        await SignIn();
        var crate = await Offer("chests", Crates);
        Assert.True(crate.Hinting.TranslationKeys.Single(static key => key.Field == "odds_info").IsTranslated);
        Assert.Contains(crate.Content.Dynamic.Single().Items, static item => item.Type == "officer_shard");
        var boast = (await Offer("chests", Vaults)).Content.Showcase.Items;
        Assert.Equal((5, true), (boast.Count, boast.Any(static item => item.Type == "officer_shard")));
        using var reply = await Platform(HttpMethod.Get, "/gateway/v2/translations/orvex?language=de&bundle=1003,1004,2001");
        var texts = TranslationsContainer.Parser.ParseFrom(StoreReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group).Sections.Single().Translations
            .ToDictionary(static text => text.Key, static text => text.Text);
        Assert.Contains("100 %: Sternstahl × 250", texts["odds_info_1003"]);
        Assert.Contains("100 %: Sternstahl × 1.600", texts["odds_info_1004"]);
        Assert.Equal("Sternstahl-Fracht", texts["title_2001"]);
    }

    /// <summary>Until then the player has yet to meet them.</summary>
    [Fact]
    public async Task OfficersOfTheStoryLieInCratesOnceTheyHaveJoined()
    {
        await SignIn();
        var (roster, player) = (Host.Get<Roster>(), Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!);
        var expected = Host.Get<Cast>().All.Where(person => person.Is("story") && roster.Specs.ContainsKey(person.Id) && roster.Find(player, person.Id) == null)
            .Select(static person => person.Id).ToList();
        Assert.NotEmpty(expected);
        Assert.Empty(InCrates().Intersect(expected));
        Host.Get<Database>().InTransaction(() => roster.Recruit(player, expected[0]));
        Assert.Equal([expected[0]], InCrates().Intersect(expected));

        IEnumerable<long> InCrates() => Enum.GetValues<Rarity>().SelectMany(rarity => roster.InCrates(rarity, player));
    }

    /// <summary>The refinery's first tab shows those of all others.</summary>
    [Fact]
    public async Task OnEachShelfEveryOfferHasANameOfItsOwn()
    {
        await SignIn();
        var names = Host.Get<TextBook>().Categories["bundle"].Entries.Where(static text => text.Key.StartsWith("title_", StringComparison.Ordinal))
            .ToDictionary(static text => text.Key["title_".Length..], static text => text.In("de"));
        foreach (var refinery in new[] { 0, 1, 20 })
        {
            await Control($"give module {RefineryModule} {refinery}");
            var seen = await Offers(string.Join(',', Host.Get<Offers>().All.Select(static offer => offer.Category).Distinct()));
            var shelves = seen.GroupBy(static offer => (offer.Category.Split('_')[0] is "refining" ? "refining" : offer.Category, offer.Metadata.Bucket?.Id, offer.Requirements.FirstOrDefault()?.Id));
            Assert.All(shelves, shelf => Assert.Equal(shelf.Count(), shelf.Select(offer => names[offer.BundleId.ToString(CultureInfo.InvariantCulture)]).Distinct().Count()));
        }
    }

    [Fact]
    public async Task ABetterRecipeRetiresTheOldOne()
    {
        await SignIn();
        await Control("give resource 2 5000");
        Assert.Equal(Locked, await Order(Recipe));
        await Control($"give module {RefineryModule} 1");
        Assert.Equal(Fine, await Order(Recipe));
        await Control($"give module {RefineryModule} 2");
        Assert.DoesNotContain(await Offers("refining_resources"), static offer => offer.BundleId == Recipe);
        Assert.Equal(Gone, await Order(Recipe));
        Assert.Equal(Fine, await Order(BetterRecipe));
    }

    [Fact]
    public async Task AFileOfThePostRoomIsAMissionAndNobodyGetsItTwice()
    {
        await SignIn();
        await Control("give resource 411 1000");
        Assert.DoesNotContain(await Missions(), static mission => mission.MissionId == File);
        Assert.Equal("mission", Assert.Single((await Offer("sarnith", FileOffer)).Content.Static.Items).Type);
        Assert.Equal(Fine, await Order(FileOffer));
        Assert.Contains(await Missions(), static mission => mission.MissionId == File);
        Assert.Equal(Gone, await Order(FileOffer));

        async Task<IEnumerable<ActiveMission>> Missions() =>
            ActiveMissionsResponse.Parser.ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(static record => record.Type == GameRecord.ActiveMissions).Group).ActiveMissions;
    }

    /// <summary>By offers without a limit, from any resource back to it.</summary>
    [Fact]
    public void WhoTradesInCirclesGetsPoorer()
    {
        var trades = (from offer in Host.Get<Offers>().All
                      where offer.Limit == 0
                      from price in offer.Prices
                      from good in offer.Goods
                      where price.Amount > 0 && good.Type == InventoryItemType.InventoryResource
                      select (From: price.Resource, To: good.Id, Share: (double)good.Amount * price.Quantity / price.Amount)).ToList();
        // Packages are unpacked for nothing.
        trades.AddRange(Host.Get<StaticTables>().Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.Values.Where(static spec => spec.BatchParams != null)
            .Select(static spec => (spec.Id, spec.BatchParams.ResourceId, (double)spec.BatchParams.ResourceAmount)));
        Assert.All(trades.Select(static trade => trade.From).Distinct(), start =>
        {
            var best = new Dictionary<long, double> { [start] = 1 };
            for (var trade = 0; trade < 6; trade++)
            {
                best = trades.Where(step => best.ContainsKey(step.From)).GroupBy(static step => step.To)
                    .ToDictionary(static steps => steps.Key, steps => steps.Max(step => best[step.From] * step.Share));
                Assert.InRange(best.GetValueOrDefault(start), 0, 0.99);
            }
        });
    }

    private Player Me => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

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
