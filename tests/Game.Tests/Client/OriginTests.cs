using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Shop;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Shop;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using InventoryItemType = Orvex.LocalServer.Messages.GameServer.InventoryItemType;
using ResourceSpecs = Orvex.LocalServer.Messages.GameServer.StaticSyncResourceSpecsResponse;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class OriginTests : IDisposable
{
    private const long KarskVouchers = 404;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Whoever can't pay reads where more of it comes from, and a shelf that the button beside that opens really has it.</summary>
    [Fact]
    public void WhateverIsAPriceCanBeFound()
    {
        _bench.ArriveAtHome();
        var (offers, chests) = (_bench.Server.Get<Offers>(), _bench.Server.Get<Chests>());
        var player = _bench.Server.Get<AccountBook>().People().Single();
        var specs = _bench.Server.Get<StaticTables>().Get<ResourceSpecs>().ResourceSpecs;
        var origins = PackagedResources.Load<NonConvertibleResourceOriginLookup>("Inventory/Origins")!;

        var lacking = offers.All.SelectMany(static offer => offer.Prices).Select(static price => price.Resource).Distinct().SelectMany(resource =>
        {
            var name = specs[resource].IdRefs.LocaId;
            var words = new LocaleTextContext(InventoryItemLocaleSettings.SharedSettings.GetMoreLocale) { IdentifierParameters = [name] };
            origins.GetDestinationSection(name, out var shelf, out var isStore);
            var isThere = !isStore || offers.All.Where(offer => offer.Category == shelf.Category.Key)
                .SelectMany(offer => offer.Goods.Concat(offer.Crate == 0 ? [] : chests.ContentOf(offer.Crate).Select(static line => line.Find)))
                .SelectMany(good => chests.Kinds(good, player))
                .Any(good => good.Type == InventoryItemType.InventoryResource && (good.Id == resource || specs[good.Id].BatchParams?.ResourceId == resource));
            return new[] { LocaleUtilities.HasTranslation(words) ? null : "words", isThere ? null : $"offer among {shelf.Category.Key}" }
                .Where(static what => what != null).Select(what => $"{specs[resource].Name}: no {what}");
        });
        Assert.Equal("", string.Join('\n', lacking));
    }

    /// <summary>Boundary Stones are won there.</summary>
    [Fact]
    public void AMemberWhoLacksWhatTerritoriesBringIsLedToThem()
    {
        const long boundaryStones = 457;
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => LocalPlayer.Alliance != null);
        _bench.Pass(1);
        AskFor(boundaryStones);
        _bench.ClickText("TERRITORIES");
        _bench.Await(SectionID.TerritoryCapture_HUB);
    }

    /// <summary>What factions pay with is earned among the stars.</summary>
    [Fact]
    public void WhoLacksTheMoneyOfAFactionIsLedToTheStars()
    {
        _bench.ArriveAtHome();
        AskFor(KarskVouchers);
        Assert.Contains(_bench.Texts, static text => text.StartsWith("The Dominion pays in them", StringComparison.Ordinal));
        _bench.ClickText("GALAXY");
        _bench.Await(SectionID.Navigation_Galaxy);
        _bench.StepUntil(static () => MapPlay.Map.NavigationInteractionUIViewController?.CanvasContext?.Poi is { } star && GalaxyNode.Galaxy.GetGalaxyNodeWithId(star.ID).FactionAlignmentID == 1);
    }

    /// <summary>Not to the few that are a gift once a day.</summary>
    [Fact]
    public void WhoLacksWhatIsSoldIsLedToItsOffer()
    {
        const long soldByTheHundred = 5;
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give module 0 10");
        _bench.Pass(3);
        AskFor(soldByTheHundred);
        _bench.ClickText("SHOP");
        _bench.Await(SectionID.Shop_Showcase);
        Assert.Contains("100×", _bench.Texts);
    }

    /// <summary>It is found or traded in in many ways.</summary>
    [Fact]
    public void WhoLacksLumeracSeesTheWholeShelf()
    {
        _bench.ArriveAtHome();
        AskInShop();
        _bench.Await(SectionID.Shop_List);
        SectionID.Shop_List.Enter(ShopCategory.Resources);
        _bench.Pass(1);
        AskInShop();
        Assert.Equal((SectionID.Shop_List, ShopCategory.Lumerac), (Hub.SectionManager.CurrentSection, ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.BundleGroup.Category));

        void AskInShop()
        {
            MessageUtility.ShowCannotAffordHardCost();
            _bench.Pass(1);
            _bench.ClickText("SHOP");
            _bench.Pass(2);
        }
    }

    private void AskFor(long resource)
    {
        var money = OrvexApp.Service<ResourcesService>().GetAllPlayerResources().Single(owned => owned.Spec.Id == resource);
        InventoryManager.Instance.ShowNonConvertibleResourcePopup(
            new ResourceCostData(new ResourceData(money.Spec, 5), money), null, null, InventoryManager.ButtonLayoutMode.CancelStore);
        _bench.StepUntil(static () => Scenes.FindAll<NonConvertibleResourceViewController>().Count > 0);
        _bench.Pass(1);
    }
}
