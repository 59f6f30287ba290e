using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Combat;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Notices = Orvex.LocalServer.Notifications.Notices;
using Sent = Orvex.LocalServer.Messages.GameServer.InventoryItemType;

namespace Orvex.Game.Tests.Client;

/// <summary>Crates that are bought, opened card by card, and summed up.</summary>
[Collection("one client")]
public sealed class CrateTests : IDisposable
{
    const long SupplyCrates = 1003, Applications = 3002, Hour = 2006, Ironvar = 2;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AFreeCrateIsTwoClicksAwayFromHomeAndTheNextOneCountsDown()
    {
        _bench.ArriveAtHome();
        _bench.Pass(0.5f);
        _bench.Click(Scenes.FindAll<ThumbActionWidget>()
            .First(static button => PlayBench.TakesClicks(button.SceneObject) && button.SceneObject.GetComponentsInChildren<Label>().Any(static label => label.Layout.Text == "Shop")));
        _bench.Await(SectionID.Shop_List);
        _bench.StepUntil(() => _bench.Texts.Contains("TAKE IT"));
        var before = Owned();
        _bench.ClickText("TAKE IT");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.True(TurnAllCards() > 0);
        Assert.True(Owned() > before);

        _bench.Click("orders/done");
        _bench.Await(SectionID.Shop_List);
        _bench.StepUntil(() => _bench.Texts.Contains("Again in"));
        _bench.PassWithout(() => _bench.Texts.Contains("No answer"), 31);
    }

    private void SendPresent()
    {
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        server.Get<Database>().InTransaction(() => server.Get<Notices>().Tell(player.Id, Notices.Gift([new Find(Sent.InventoryResource, Ironvar, 10).ToItem()]), stays: true));
        server.Get<GamePush>().AskToSync(player.Id);
    }

    private static long Owned() => OrvexApp.Service<ResourcesService>().TryGetResourceByID(Ironvar, out var metal) ? metal.Amount : 0;

    [Fact]
    public void FiveCratesAreOpenedOneByOneThenAllAtOnceAndBoughtAgain()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Pass(1);
        Buy(SupplyCrates, ShopCategory.Chests, 5);
        var cards = TurnAllCards();
        Assert.Equal(ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!.FlattenedItemsList.Count, cards);
        Assert.Equal("Opened: 1", _bench.TextOf("opened"));

        _bench.Click("orders/next");
        _bench.Await(SectionID.Shop_Reveal);
        TurnAllCards();
        Assert.Equal("Opened: 2", _bench.TextOf("opened"));

        Assert.Equal("OPEN ALL 3", _bench.TextOf("orders/all"));
        _bench.Click("orders/all");
        _bench.StepUntil(() => _bench.TextOf("opened") == "Opened: 5");
        Assert.False(_bench.Shows("orders/next"));

        _bench.Click("orders/again");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.StepUntil(() => _bench.Shows("skip"));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_Summary);
        _bench.StepUntil(() => _bench.Shows("orders/all"));
        _bench.Click("orders/all");
        _bench.StepUntil(() => _bench.Shows("orders/done"));
        _bench.Click("orders/done");
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>Those that wait would stay closed.</summary>
    [Fact]
    public void WhoGoesToAnOfficerFromHisCratesIsAskedWhileSomeWait()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Go(SectionID.Shop_List);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        Buy(Applications, ShopCategory.Gacha, 5);
        TurnAllCards();
        _bench.Pass(1);

        _bench.Click(Scenes.FindAll<InventoryTooltipTriggerWidget>().First(static thing => thing.Context is { ItemType: InventoryItemType.InventoryOfficerShard }).SceneObject);
        _bench.StepUntil(() => _bench.Shows("order/do"));
        _bench.Pass(0.5f);
        Assert.Equal("VIEW", _bench.TextOf("order/do"));
        Assert.Contains(_bench.Texts, static text => text.StartsWith("Recommendations for "));
        _bench.Click("order/do");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the crates?"));
        _bench.Pass(0.5f);
        _bench.ClickText("CONFIRM");
        _bench.Await(SectionID.OfficerShowcase);
    }

    /// <summary>From there it is called once. Its button still offered that.</summary>
    [Fact]
    public void ATruceThatWasCalledFromTheListLeadsToTheInventoryNext()
    {
        const long Truce = 311;
        _bench.ArriveAtHome();
        _bench.Control($"give resource {Truce} 1");
        Crates.Offer(Crates.Supply);
        ShopSceneManager.Instance.TriggerOpenSectionChange([[Crates.Resource(Truce, 1)]], true);
        _bench.Await(SectionID.Shop_Summary);

        // One that the server refuses is still there to be called.
        _bench.ExpectAnyErrors();
        _bench.Control("refuse use_shield_token 13 home");
        UseFirstThing("CALL TRUCE");
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Pass(1);
        _bench.Click("answers/blue");
        _bench.Control("heal use_shield_token");
        UseFirstThing("CALL TRUCE");
        UseFirstThing("VIEW");
        _bench.Await(SectionID.InventoryList);
    }

    /// <summary>The player is asked first, and it was offered again afterwards.</summary>
    [Fact]
    public void ABoostThatLengthensAnotherFromTheListLeadsToTheInventoryNext()
    {
        const long Boost = 1, Place = 1101;
        _bench.ArriveAtHome();
        _bench.Control($"give boost {Boost} 2");
        _bench.ActElsewhere(player => _bench.Server.Get<Boosts>().Use(player, Boost, Place));
        _bench.Pass(2);
        Crates.Offer(Crates.Supply);
        ShopSceneManager.Instance.TriggerOpenSectionChange([[new InventoryItem(OrvexApp.Service<SpecService>().GetConsumableSpec(Boost)!, 1, false)]], true);
        _bench.Await(SectionID.Shop_Summary);
        _bench.ExpectAnyErrors();
        foreach (var isRefused in new[] { true, false })
        {
            _bench.Control(isRefused ? "refuse activate_consumable 9 home" : "heal activate_consumable");
            UseFirstThing("USE");
            _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
            _bench.Pass(1);
            _bench.ClickText("CONFIRM");
            _bench.Await(SectionID.Consumables);
            _bench.Pass(1);
            if (isRefused)
                _bench.Click("answers/blue");
            _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Shop_Summary);
        }

        UseFirstThing("VIEW");
    }

    private void UseFirstThing(string words)
    {
        _bench.Pass(2);
        _bench.Click(Scenes.FindAny<InventoryTooltipTriggerWidget>()!.SceneObject);
        _bench.StepUntil(() => _bench.Shows("order/do"));
        _bench.Pass(0.5f);
        Assert.Equal(words, _bench.TextOf("order/do"));
        _bench.Click("order/do");
    }

    [Fact]
    public void TheStationIsAsBrightAfterACrateAsBefore()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        var light = Surroundings.AmbientLight;
        Crates.Offer(Crates.Supply);
        ShopSceneManager.Instance.TriggerOpenSectionChange([[Crates.Resource(Ironvar, 5)]], false);
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Pass(1);
        Assert.NotEqual(light, Surroundings.AmbientLight);
        _bench.Go(SectionID.Starbase_Interior);
        Assert.Equal(light, Surroundings.AmbientLight);
    }

    [Fact]
    public void ARareCrateShinesInItsColour()
    {
        _bench.ArriveAtHome();
        Crates.Offer("chests/lootchest_2", RarityState.Epic);
        ShopSceneManager.Instance.TriggerOpenSectionChange([[Crates.Resource(Ironvar, 5)]], false);
        _bench.StepUntil(static () => Scenes.FindAny<ChestVisual>() is { Rarity: var rarity } && rarity == RarityState.Epic);
        _bench.Pass(1);
        var lamp = Scenes.FindAny<ChestVisual>()!.SceneObject.GetComponentsInChildren<Light>().Single();
        Assert.True(lamp.Color.R > lamp.Color.B);
    }

    /// <summary>A shelf's own crate comes where an offer names none.</summary>
    [Theory, InlineData("house_crate", "House"), InlineData("mail_parcel", "Parcel"), InlineData("under_door", "Letters"), InlineData("supply", "Supply")]
    public void WhatOneSawOnTheCardIsWhatOpens(string picture, string crate)
    {
        _bench.ArriveAtHome();
        Crates.Offer($"offer/{picture}");
        ShopSceneManager.Instance.TriggerOpenSectionChange([[Crates.Resource(Ironvar, 5)]], false);
        _bench.StepUntil(static () => Scenes.FindAny<ChestVisual>() != null);
        Assert.StartsWith(crate, Scenes.FindAny<ChestVisual>()!.SceneObject.Name);
        _bench.StepUntil(static () => Scenes.FindAny<ChestVisual>()!.SceneObject.Find("body/shine")!.ActiveInHierarchy);
    }

    /// <summary>What is no crate keeps its drawing.</summary>
    [Fact]
    public void ThePageOfACrateShowsTheOneThatOpens()
    {
        _bench.Arrive("resource 1 1000");
        _bench.Enter(SectionID.Shop_List);
        _bench.Look(SupplyCrates);
        _bench.StepUntil(static () => Scenes.FindAny<ChestVisual>() != null);
        Assert.StartsWith("Supply", Scenes.FindAny<ChestVisual>()!.SceneObject.Name);
        Assert.False(_bench.Shows("picture/drawn"));

        _bench.GoBackTo(SectionID.Shop_List);
        _bench.Pass(1);
        _bench.Turn(ShopCategory.Resources);
        _bench.Look(Hour);
        Assert.True(_bench.Shows("picture/drawn"));
        Assert.Null(Scenes.FindAny<ChestVisual>());
    }

    /// <summary>An officer is no ship: they have neither a hull nor a cargo hold.</summary>
    [Theory, InlineData(InventoryItemType.InventoryBlueprint, true), InlineData(InventoryItemType.InventoryOfficerShard, false)]
    public void OnlyThePlanOfAShipTellsOfItsHull(InventoryItemType kind, bool hasHull)
    {
        _bench.ArriveAtHome();
        UIManager.Instance.ShowItemDetailView(ThingGallery.All(OrvexApp.Service<SpecService>()).First(thing => thing.ItemType == kind));
        _bench.StepUntil(() => _bench.Shows("thing/about/name"));
        _bench.Pass(0.5f);
        Assert.Equal(hasHull, _bench.Shows("about/ratings/hull"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoAsksWhatMayLieInACrateSeesEachThingAndItsChance(bool isInShop)
    {
        _bench.ArriveAtHome();
        if (isInShop)
        {
            _bench.Enter(SectionID.Shop_List);
            _bench.Look(1003);
            _bench.Click("panel/likely");
        }
        else
        {
            UIManager.Instance.ShowItemDetailView(ThingGallery.All(OrvexApp.Service<SpecService>()).First(static thing => thing is { ItemType: InventoryItemType.InventoryStack, IdRefs.LocaId: 1 }));
        }

        _bench.StepUntil(static () => Finds().Count == 10);
        Assert.Equal(["×250 Ironvar 100%", "×40 Ore 60%"], Finds().Take(2));
        Assert.Contains("×3 Pieces of an artifact you still need, or Gate Dust 35%", Finds());

        static List<string> Finds() => [.. Scenes.FindAll<CrateFindWidget>().Select(static find => string.Join(' ', find.SceneObject.GetComponentsInChildren<Label>().Select(static label => label.Layout.Text)))];
    }

    [Fact]
    public void ThePriceInTheQuestionIsWrittenAsOnTheButton()
    {
        _bench.ArriveAtHome();
        MessageUtility.ShowHardCurrencySpendConfirmation(1515, null);
        _bench.StepUntil(() => _bench.Texts.Contains("This costs 1,515 Lumerac."));
    }

    /// <summary>"Old File +1" was all there was to read.</summary>
    [Fact]
    public void WhoBuysALetterReadsWhereItsMissionIs()
    {
        const long OldFile = 2604;
        _bench.ArriveAtHome();
        _bench.Control("give resource 411 1000");
        _bench.Pass(1);
        Order(OldFile, ShopCategory.Sarnith, 1);
        _bench.Await(SectionID.Shop_Summary);
        _bench.StepUntil(() => _bench.Texts.Contains("Old File"));
        Assert.Contains("A new mission is waiting under MISSIONS.", _bench.Texts);
    }

    /// <summary>It is among the player's things before they are shown it.</summary>
    [Fact]
    public void APartOfAnOfficerIsCountedOnce()
    {
        const long Crane = 1828795689;
        _bench.ArriveAtHome();
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People().Single();
            server.Get<Roster>().GiveShards(player, Crane, 10);
            server.Get<Notices>().Tell(player.Id, Notices.Gift([new Find(Sent.InventoryOfficerShard, Crane, 10).ToItem()]), stays: true);
            server.Get<GamePush>().AskToSync(player.Id);
        });
        _bench.Await(SectionID.Shop_Summary);
        var part = ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!.FlattenedItemsList.Single();
        Assert.Equal((false, false, 10), (part.IsInstanceUnlocked, part.WasJustUnlocked, part.GetProgress(InventoryItemViewState.CurrentInstanceShard)!.CurrentValue));
        _bench.StepUntil(() => _bench.Texts.Contains("Recommendations for Crane"));
    }

    [Fact]
    public void PresentsWaitUntilThePlayerHasReadWhatHappenedMeanwhile()
    {
        _bench.ArriveAtHome();
        _bench.RestartAll("MasterScene", away: 4 * 86400);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("You were away. I kept notes."));
        SendPresent();
        _bench.Pass(10);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_Summary);
    }

    /// <summary>What was fought would be lost.</summary>
    [Fact]
    public void APresentEndsNoDuel()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.MinigameStages);
        _bench.StepUntil(() => _bench.Texts.Contains("FIGHT"));
        _bench.Pass(1);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        SendPresent();
        _bench.Pass(10);
        Assert.Equal(SectionID.Minigame, Hub.SectionManager.CurrentSection);
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.Await(SectionID.Shop_Summary);
    }

    [Fact]
    public void APresentWaitsUntilAllCratesAreOpened()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Pass(1);
        Buy(SupplyCrates, ShopCategory.Chests, 5);
        TurnAllCards();
        SendPresent();
        _bench.Pass(5);
        _bench.Click("orders/next");
        _bench.Await(SectionID.Shop_Reveal);
        TurnAllCards();
        Assert.Equal("Opened: 2", _bench.TextOf("opened"));
    }

    /// <summary>However it comes: a card counts from what there was to what there is, and tells who joins.</summary>
    [Theory, InlineData("prize"), InlineData("bought"), InlineData("opened"), InlineData("present")]
    public void WhatACrateBringsIsAddedToWhatThereWas(string way)
    {
        const int Letters = 3;
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        var (server, inventory) = (_bench.Server, OrvexApp.Service<InventoryService>());
        var player = server.Get<AccountBook>().People().Single();
        var plan = inventory.GetInventory(InventoryId.Blueprints)!.Items.First(static item => item.Count == 0);
        var newcomer = inventory.GetInventory(InventoryId.Officers)!.Items.First(static item => item.Officer is { ShardCount: 0, Spec: { Rarity: Rarity.Common, Ranks.Count: > 0 } }).Officer;
        var needed = newcomer.Spec.Ranks[0].ShardsRequired;
        Change(() => server.Get<Plans>().Give(player, plan.RefId, 2));
        _bench.StepUntil(() => plan.Count == 2);
        var before = inventory.GetInventory(InventoryId.Officers)!.Items.Where(static item => item.Officer != null).ToDictionary(static item => item.Officer.Id, static item => item.Officer.ShardCount);

        if (way == "prize")
        {
            Change(() =>
            {
                server.Get<Plans>().Give(player, plan.RefId, 1);
                server.Get<Roster>().GiveShards(player, newcomer.Id, needed);
                server.Get<Notices>().Tell(player.Id, Notices.Gift([new Find(Sent.InventoryBlueprint, plan.RefId, 1).ToItem(), new Find(Sent.InventoryOfficerShard, newcomer.Id, needed).ToItem()]), stays: true);
            });
            _bench.Await(SectionID.Shop_Summary);
            var parts = ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!.FlattenedItemsList.Single(static item => item.ItemType == InventoryItemType.InventoryBlueprint);
            Assert.Equal((2, 3), Growth(parts));
        }
        else if (way == "bought")
        {
            Buy(Applications, ShopCategory.Gacha, 1);
            Assert.All(ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Reveal)!.CurrentItemsList!.Where(static item => item.ItemType == InventoryItemType.InventoryOfficerShard),
                item => Assert.Equal((before[item.RefId], before[item.RefId] + item.Count), Growth(item)));
            TurnAllCards();
        }
        else
        {
            // Only officers lie in it, and the common ones come whole.
            var crate = 0L;
            Change(() => crate = server.Get<Chests>().Give(player, Letters, way == "present" ? player.Id : ""));
            _bench.StepUntil(() => inventory.GetInventory(way == "present" ? InventoryId.Alliance : InventoryId.Chests)?.Items.Any(item => item.ID == crate) == true);
            OpenedChestsContent? opened = null;
            var callbacks = new CallbackContainer<OpenedChestsContent>(content => opened = content, null);
            if (way == "present")
                inventory.OpenInventoryAndGetContent(InventoryId.Alliance, new Bundle { BundleId = crate }, callbacks);
            else
                inventory.OpenChestAndGetContent([crate], callbacks);
            _bench.StepUntil(() => opened != null);
            Crates.Offer(Crates.Supply);
            ShopSceneManager.Instance.TriggerOpenSectionChange([opened!.Value.itemList!], true);
            _bench.Await(SectionID.Shop_Summary);
        }

        _bench.StepUntil(() => _bench.Texts.Contains("JOINS YOU"));
        var card = Scenes.FindAll<InventoryItemInfoWidget>().First(static tile => tile.SceneObject.Find("stage/joins") is { ActiveInHierarchy: true });
        Assert.False(card.SceneObject.Find("words/set/amount")!.ActiveInHierarchy, "A person has a number.");
        Assert.DoesNotMatch("^$|Recommendations", card.SceneObject.Find("words/set/name")!.GetComponent<Label>()!.Text);

        void Change(Action change)
        {
            server.Get<Database>().InTransaction(change);
            server.Get<GamePush>().AskToSync(player.Id);
        }

        static (double, double) Growth(InventoryItem item) =>
            item.GetProgress(InventoryItemViewState.CurrentInstanceShard) is LerpableProgressData parts ? (parts.PreviousValues.CurrentValue, parts.CurrentValue) : default;
    }

    /// <summary>Parts of one officer lie in several crates, and all of them are the player's before the first one is opened.</summary>
    [Fact]
    public void EachListSaysWhoHasJoinedByThen()
    {
        const int Letters = 5;
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        var officers = OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items.Where(static item => item.Officer != null).Select(static item => item.Officer).ToList();
        var before = officers.ToDictionary(static officer => officer.Id, static officer => officer.ShardCount);
        Buy(Applications, ShopCategory.Gacha, Letters);
        var isAnyInSeveral = false;
        for (var opened = 1; ; opened++)
        {
            TurnAllCards();
            _bench.Pass(2);
            var parts = ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!.FlattenedItemsList.FindAll(static item => item.ItemType == InventoryItemType.InventoryOfficerShard);
            isAnyInSeveral |= parts.Exists(item => before[item.RefId] + item.Count < Needed(item) && item.Officer.ShardCount >= Needed(item));
            Assert.Equal(parts.Count(item => before[item.RefId] < Needed(item) && before[item.RefId] + item.Count >= Needed(item)), _bench.Texts.Count(static text => text == "JOINS YOU"));
            if (opened == Letters)
                break;
            _bench.Click("orders/next");
            _bench.Await(SectionID.Shop_Reveal);
        }

        Assert.True(isAnyInSeveral, "Nobody was in several of them: other letters are needed.");

        static long Needed(InventoryItem item) => item.Officer.Spec.Ranks[0].ShardsRequired;
    }

    /// <summary>They counted as locked until their card was turned.</summary>
    [Fact]
    public void WhoeverLeavesTheirCratesFindsThoseWhoHaveJoined()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        Buy(Applications, ShopCategory.Gacha, 5);
        _bench.Press(Key.O);
        _bench.Await(SectionID.OfficerInventory);
        var whole = OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items.Select(static item => item.Officer).Where(static officer => officer?.ShardCount >= officer?.Spec.Ranks[0].ShardsRequired).ToList();
        Assert.True(whole.Count > 3);
        Assert.DoesNotContain(whole, static officer => officer.State == OfficerState.Locked);
    }

    [Fact]
    public void WhatCameOutOfACrateWhileTheConnectionWasLostIsShownAfterwards()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Pass(1);
        _bench.ExpectAnyErrors();
        _bench.Control("lose chests/orders");
        Buy(SupplyCrates, ShopCategory.Chests, 1);
        _bench.StepUntil(() => _bench.Texts.Contains("CONNECT AGAIN"), 90);
        _bench.Pass(2);
        _bench.Control("heal");
        _bench.ClickText("CONNECT AGAIN");
        _bench.StepUntil(() => _bench.Texts.Contains("Won, given or bought: it was waiting for you."), 90);
    }

    private void Buy(long offer, ShopCategory shelf, uint quantity)
    {
        Order(offer, shelf, quantity);
        _bench.Await(SectionID.Shop_Reveal);
    }

    private void Order(long offer, ShopCategory shelf, uint quantity)
    {
        var shop = ShopSceneManager.Instance;
        List<Bundle>? offers = null;
        shop.FetchBundles(CurrencyType.Virtual, shelf, new CallbackContainer<List<Bundle>>(found => offers = [.. found], null));
        _bench.StepUntil(() => offers != null);
        var context = shop.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!;
        context.BundleGroup = new BundleGroupConfig(shelf, CurrencyType.Virtual, false);
        context.PlayerChests = offers!;
        Assert.True(shop.TryPurchaseChest(offers!.Single(candidate => candidate.Id == offer), quantity));
    }

    private int TurnAllCards()
    {
        for (var cards = 0; ; cards++)
        {
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Shop_Summary || Card is { VisibilityState: VisibilityState.Visible });
            if (Hub.SectionManager.CurrentSection == SectionID.Shop_Summary)
            {
                _bench.StepUntil(() => _bench.Shows("opened"));
                return cards;
            }

            _bench.Click("next");
            _bench.StepUntil(static () => Card is not { VisibilityState: VisibilityState.Visible });
        }
    }

    private static VisibilityController? Card => Elements.TryFind("card") is { } card ? card.GetComponent<VisibilityController>() : null;
}
