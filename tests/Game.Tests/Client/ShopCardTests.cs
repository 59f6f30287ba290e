/*
 * These tests open the shop's screens on a client bench and check what a player would see and how
 * often the server is asked. One turns each card into a short text and compares the whole list;
 * the other clicks through shelves and counts requests. Both find their cards through Cards, which
 * searches the scene anew on each call.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Shop;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>One sees what an offer is before one reads it.</summary>
[Collection("one client")]
public sealed class ShopCardTests : IDisposable
{
    /// <summary>
    /// The order here is the order of words in Describe's text, so moving an entry changes the
    /// expected strings. Each path must exist on every card, shown or not.
    /// </summary>
    private static readonly string[] s_signs = ["stage/ends", "stage/left", "stage/times", "stage/gone", "stage/locked", "stage/waits", "middle/prices", "corner/new", "buy"];

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachKindOfOfferLooksDifferent()
    {
        _bench.ArriveAtHome();
        var sheet = _bench.LoadAll("screens").Single(static template => template.Name == nameof(ShopCards));
        ScreenManager.Show(sheet, null, UIPriority.Dialog, false, 0, UIFrame.Main);
        _bench.StepUntil(static () => Cards().Any());
        _bench.Pass(1);

        Assert.Equal(
            [
                "Help: buy", "Primary: buy", "Primary: middle/prices buy", "Primary: stage/left middle/prices buy", "Gold: stage/ends buy",
                "stage/gone stage/waits", "stage/locked", "Help: stage/times buy", "stage/gone", "Primary: corner/new buy"
            ], Cards().Select(Describe));
    }

    /// <summary>Prices are true at the first look of a visit, and later looks cost nobody anything.</summary>
    [Fact]
    public void EachShelfIsAskedForOnceInAVisit()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Go(SectionID.Shop_List);
        _bench.Pass(1);
        // Requests made while opening the shop are left out by counting from here.
        var before = _bench.Asked("bundles/store");
        // The numbers are running totals: Resources asks once, Chests and the return to Resources
        // add nothing, and Gacha brings the total to 2.
        foreach (var (shelf, asked) in new[] { (ShopCategory.Resources, 1), (ShopCategory.Chests, 1), (ShopCategory.Resources, 1), (ShopCategory.Gacha, 2) })
        {
            _bench.Click(Scenes.FindAll<BundleGroupConfigWidget>().Single(tab => tab.Context.Category == shelf).SceneObject);
            _bench.Pass(1);
            Assert.Equal(before + asked, _bench.Asked("bundles/store"));
            Assert.All(Cards().Where(static card => card.SceneObject.ActiveInHierarchy), card => Assert.Equal(shelf.Key, card.Context.Category));
        }
    }

    /// <summary>
    /// Cards without a context have no offer to describe and are dropped; sibling order makes the
    /// list comparable position by position.
    /// </summary>
    private static IEnumerable<BundleDataWidget> Cards() => Scenes.FindAll<BundleDataWidget>().Where(static card => card.Context != null).OrderBy(static card => card.Transform.SiblingIndex);

    /// <summary>The colour of its button, and the signs that it shows.</summary>
    private static string Describe(BundleDataWidget card)
    {
        // A sign under a hidden parent counts as hidden, even if it is switched on itself.
        var shown = s_signs.Where(sign => card.SceneObject.Find(sign)!.ActiveInHierarchy).ToList();
        var button = card.SceneObject.Find("buy")!.GetComponent<GenericButtonWidget>()!;
        // The colour is given only when the button shows, so a locked card reads "stage/locked"
        // and a buyable one "Primary: buy".
        return (shown.Contains("buy") ? button.AppearanceType + ": " : "") + string.Join(' ', shown);
    }
}
