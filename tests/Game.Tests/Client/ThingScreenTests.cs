using System;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Rewards;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Boosts, crates and truces, used by clicks.</summary>
[Collection("one client")]
public sealed class ThingScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachTabOfTheInventoryIsWhereThePlayerHasLeftIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.InventoryList, "other");
        _bench.Pass(1);
        var list = _bench.Find("lie/things").GetComponent<ScrollView>()!;
        list.VerticalPosition = 0.3f;
        _bench.Pass(1);
        var place = list.VerticalPosition;
        foreach (var tab in new[] { "Territory", "Other" })
        {
            _bench.ClickText(tab);
            _bench.Pass(1);
        }

        Assert.Equal(place, list.VerticalPosition, 0.02f);
    }

    [Fact]
    public void ASingleThingIsSeenOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 457 2");
        _bench.Go(SectionID.InventoryList, "territory_capture");
        _bench.StepUntil(() => _bench.Texts.Contains("Boundary Stones"));
        _bench.Pass(1);
        Assert.Single(_bench.Texts, "Boundary Stones");
    }

    [Fact]
    public void WhoIsLedToAThingFindsItPicked()
    {
        _bench.ArriveAtHome();
        foreach (var boost in (int[])[1, 3, 4, 5])
            _bench.Control($"give boost {boost} 1");
        _bench.Pass(1);
        var wanted = InventoryManager.Instance.GetContextForInventoryTab(InventoryTabOptions.Consumables).InventoryItemList[2];
        _bench.Go(SectionID.InventoryList, wanted);
        _bench.Pass(1);
        Assert.Equal(wanted.RefId, InventoryManager.Instance.GetContextForInventoryTab(InventoryTabOptions.Consumables).CurrentInventoryItem?.RefId);
    }

    [Fact]
    public void WhoWantsMoreOfAResourceFindsItsOwnPackagesPicked()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        GetMore();
        _bench.ClickText("Crovanite Freight");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        GetMore();

        void GetMore()
        {
            _bench.Click("soft/chip");
            _bench.StepUntil(() => _bench.Shows("order/do"));
            _bench.Pass(1);
            _bench.Click("order/do");
            _bench.Await(SectionID.InventoryList);
            _bench.Pass(1);
            Assert.Equal("Ironvar Freight", _bench.TextOf("tale/told/name"));
        }
    }

    [Fact]
    public void BoostsLieUnderWhatTheyAreFor()
    {
        _bench.ArriveAtHome();
        _bench.Control("give boost 30011 1");
        _bench.Control("give boost 8 1");
        _bench.Go(SectionID.InventoryList, "consumables");
        _bench.StepUntil(() => _bench.Texts.Contains("Hot Barrels") && _bench.Texts.Contains("Borrowed Hands"));
        Assert.Contains("FIGHTS", _bench.Texts);
        Assert.Contains("ALLIANCE", _bench.Texts);
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith("inventory_", StringComparison.Ordinal));
    }

    [Fact]
    public void ABoostIsUsedOnceHoweverFastOneClicksAndWhateverBecomesOfTheAnswer()
    {
        _bench.ArriveAtHome();
        OpenBoosts("thing/use");
        var before = Owned();

        _bench.ExpectAnyErrors();
        _bench.Control("lose activate_consumable");
        _bench.Click("thing/use");
        _bench.Click("thing/use");
        _bench.Pass(3);
        _bench.Control("heal");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        OpenBoosts("held/left");
        Assert.Equal(before - 1, Owned());

        static long Owned() => Hub.InventoryManager.GetInventory(InventoryId.Consumables)!.Items.Sum(static boost => boost.Amount);

        void OpenBoosts(string expected)
        {
            _bench.Pass(2);
            _bench.LeaveFor(SectionID.Consumables);
            _bench.StepUntil(() => _bench.Shows(expected));
            _bench.Pass(1);
        }
    }

    [Fact]
    public void ThePlaceForWhichOneLooksInTheShopIsStillChosenAfterwards()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Consumables);
        _bench.Click(Scenes.FindAll<ConsumableSlotWidget>().Where(static place => place.SceneObject.Name.StartsWith("place", StringComparison.Ordinal)).ElementAt(2).SceneObject);
        _bench.Pass(0.5f);
        var chosen = Chosen;
        _bench.Click("lie/shop");
        _bench.Await(SectionID.Shop_List);
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Consumables);
        _bench.Pass(0.5f);
        Assert.Equal((chosen, false), (Chosen, chosen == Scenes.FindAny<ConsumableItemsViewController>()!.CanvasContext.SelectedVisibleEntitySlots[0].EntitySlot.Id));
    }

    private static long Chosen => Scenes.FindAny<ConsumableItemsViewController>()!.SelectedSlot!.EntitySlot.Id;

    [Fact]
    public void ACrateIsNewUntilThePlayerHasPickedIt()
    {
        _bench.ArriveAtHome();
        OpenCrates();

        // The first is picked from the start.
        var other = Assert.Single(Scenes.FindAll<InventoryBaseWidget>(), static tile => tile.Context is { IsNew: true });
        Assert.True(_bench.Shows("thing/new"));
        _bench.Click(other);
        _bench.StepUntil(() => !_bench.Shows("thing/new"));

        _bench.Control("give resource 2 1");
        _bench.Pass(2);
        Assert.False(_bench.Shows("thing/new"));
    }

    [Fact]
    public void WhatIsPickedStaysPickedWhenSomethingComesBeforeIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give chest 1");
        OpenCrates();
        var crates = Scenes.FindAny<InventoryListViewController>()!.CanvasContext;
        var last = crates.InventoryItemList[^1].ID;
        _bench.Click(Scenes.FindAll<InventoryBaseWidget>().Single(tile => tile.Context?.ID == last));
        _bench.Pass(1);
        var before = crates.CurrentIndex;
        for (var kind = 2; kind < 6; kind++)
        {
            _bench.Control($"give chest {kind}");
        }

        _bench.StepUntil(() => crates.InventoryItemList.FindIndex(crate => crate.ID == last) > before);
        _bench.Pass(1);
        Assert.Equal(last, crates.CurrentInventoryItem!.ID);
    }

    [Fact]
    public void ACrateIsOpenedOnceAndShowsAllThatWasInIt()
    {
        _bench.ArriveAtHome();
        OpenCrates();
        _bench.Click("picked/content/use/button");
        _bench.Click("picked/content/use/button");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.SpecialRewardScreen && _bench.Shows("stage/collect"));
        Assert.Single(_bench.Requests, static request => request.Contains("inventory/open_chests"));
        _bench.Pass(1);
        var gains = Scenes.FindAll<JackpotVisibilityController>().Where(static gain => gain.IsActiveAndEnabled).ToList();
        Assert.NotEmpty(gains);
        Assert.All(gains, static gain => Assert.Equal(1, gain.GetComponent<CanvasGroup>()!.Alpha, 2));

        // Each kind of crate is seen open, and without its lid.
        foreach (var crate in XDocument.Load(Path.Combine(LocalServerOptions.ShippedContent, "server", "chests.xml")).Root!.Elements("chest"))
            Assert.All(["open", "lid"], part => Assert.True(SpriteDatabase.GetPlatformAsset($"chests/{part}_{crate.Attribute("id")!.Value}", out _), $"{part} {crate}"));

        _bench.Click("stage/collect");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.InventoryList);
    }

    /// <summary>And nobody is taken out of what he writes.</summary>
    [Fact]
    public void WhatWasInACrateWaitsForTheAnswerToAQuestion()
    {
        _bench.ArriveAtHome();
        OpenCrates();
        _bench.Control("delay inventory/open_chests 4");
        _bench.Click("picked/content/use/button");
        _bench.GoHome();
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.PassWithout(static () => !SectionID.Starbase_Exterior.IsCurrent, 6);
        _bench.ClickText("NO");
        _bench.Await(SectionID.SpecialRewardScreen);
    }

    /// <summary>The game ends while the lid moves, or when the player has long seen what was below it.</summary>
    [Theory]
    [InlineData(0.3f, true)]
    [InlineData(20, false)]
    public void WhatWasInACrateIsShownAtTheNextStartToWhoHasNotSeenIt(float seconds, bool isShown)
    {
        _bench.ArriveAtHome();
        OpenCrates();
        _bench.Click("picked/content/use/button");
        _bench.StepUntil(() => _bench.Asked("inventory/open_chests") == 1);
        _bench.Pass(seconds);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.Equal(isShown, Hub.SectionManager.CurrentSection == SectionID.Shop_Summary);
        Assert.Equal(isShown, _bench.Texts.Contains("Won, given or bought: it was waiting for you."));
    }

    /// <summary>Whoever comes out of a crate has a card, and the one who joins is introduced.</summary>
    [Fact]
    public void WhoLiesInACrateIsIntroduced()
    {
        _bench.ArriveAtHome();
        foreach (var officer in OrvexApp.Service<SpecService>().GetOfficerSpecs(false).Where(static spec => spec is { Rarity: Rarity.Common, OfficerType: OfficerType.RegularOfficer }))
            _bench.Control($"give officer {officer.Id} {officer.Ranks[0].ShardsRequired - 1}");
        OpenSealedVault();
        var cards = Scenes.FindAll<OfficerGainWidget>().Where(static card => card.IsActiveAndEnabled).ToList();
        Assert.NotEmpty(cards);
        Assert.Contains(cards, static card => OfficerGainWidget.HasJoined(card.Context));
        Assert.Contains("JOINS YOU", _bench.Texts);

        // Whoever still lacks some of them doesn't come yet.
        var awaited = Hub.InventoryManager.GetInventory(InventoryId.Officers)!.Items.First(static item => item.Officer is { State: OfficerState.Locked, Spec.Rarity: Rarity.Epic });
        Assert.False(OfficerGainWidget.HasJoined(new InventoryItem(awaited.Officer, false) { Count = 5 }));
    }

    /// <summary>More recommendations for somebody who serves already are no second arrival.</summary>
    [Fact]
    public void WhoHasJoinedDoesNotJoinAgain()
    {
        _bench.ArriveAtHome();
        foreach (var officer in OrvexApp.Service<SpecService>().GetOfficerSpecs(false).Where(static spec => spec is { Rarity: not Rarity.Epic, OfficerType: OfficerType.RegularOfficer }))
            _bench.Control($"give officer {officer.Id}");
        OpenSealedVault();
        Assert.NotEmpty(Scenes.FindAll<OfficerGainWidget>().Where(static card => card.IsActiveAndEnabled));
        Assert.DoesNotContain("JOINS YOU", _bench.Texts);
    }

    [Fact]
    public void WhoOpensTheCrateOfABattleComesBackToItsReport()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var crate = Hub.InventoryManager.GetInventory(InventoryId.Chests)!.Items[0];
        var report = (BattleTargetData)new BattleReportViewControllerSample().Make();
        report.Chest = crate;
        _bench.LeaveFor(SectionID.Combat_Report, report);
        _bench.StepUntil(() => _bench.Shows("top/outcome"));
        _bench.Pass(1);
        Hub.InventoryManager.OpenLootChest(crate);
        _bench.StepUntil(() => _bench.Shows("stage/collect"));
        _bench.Pass(1);
        // Escape takes it too, and leads no further.
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Combat_Report && _bench.Shows("top/outcome"));
        _bench.Pass(2);
    }

    [Fact]
    public void ATruceIsCalledFromTheStationAndCountsDownThere()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("station/shield"));
        _bench.Pass(1);
        _bench.Click("station/shield");
        _bench.StepUntil(() => _bench.Shows("way/use"));
        _bench.Pass(1);
        _bench.Click("way/use");
        _bench.Click("way/use");
        _bench.StepUntil(() => _bench.Shows("station/shield/time"));
        Assert.Single(_bench.Requests, static request => request.Contains("resources/use_shield_token"));
        Assert.Contains("7", _bench.TextOf("station/shield/time"));
    }

    [Fact]
    public void WhoUnpacksOnePackageCanUnpackTheRestTogether()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 301 10");
        var package = OrvexApp.Service<InventoryService>().FindInventoryItemByRefId(InventoryId.Resources, 301)!;
        _bench.StepUntil(() => package.Amount == 10);
        InventoryManager.Instance.RequestAction(package, ActionType.Claim, 0, ActionBehaviour.Default, null);
        _bench.StepUntil(() => _bench.Shows("way/many"));
        _bench.Pass(1);
        _bench.Click("way/use");
        _bench.StepUntil(() => package.Amount == 9);
        _bench.Pass(1);
        Assert.True(_bench.Shows("way/many"));
    }

    private void OpenCrates()
    {
        _bench.Pass(2);
        _bench.LeaveFor(SectionID.InventoryList);
        _bench.StepUntil(() => _bench.Shows("picked/content/use/button"));
        _bench.Pass(1);
    }

    private void OpenSealedVault()
    {
        _bench.Control("give chest 2");
        OpenCrates();
        _bench.ClickText("Sealed Crate");
        _bench.Pass(1);
        _bench.Click("picked/content/use/button");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.SpecialRewardScreen && _bench.Shows("stage/collect"));
    }
}
