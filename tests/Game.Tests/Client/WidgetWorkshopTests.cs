using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine.Ui;
using Vantro.Orvex.ManagerUtilities;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Actions with their prices, as a player meets them.</summary>
[Collection("one client")]
public class WidgetWorkshopTests
{
    [Fact]
    public void AnActionGoesFromItsPriceToItsFruits()
    {
        using var bench = new PlayBench("Widgets");
        bench.Pass(0.5f);
        Assert.True(bench.Shows("ready/costs"));
        Assert.False(bench.Shows("running/costs"));
        Assert.True(bench.Shows("lacking/message"));
        Assert.Contains("SPEED UP", LocaleUtilities.Localize(new LocaleTextContext("resource_description_303", "materials"), false, false));

        bench.Click("ready/orders/action");
        bench.Pass(0.5f);
        Assert.False(bench.Shows("ready/costs"));
        Assert.False(bench.Shows("ready/orders/action"));

        bench.Click("ready/orders/instant");
        bench.Pass(0.5f);
        Assert.True(bench.Shows("ready/orders/instant"));
        Assert.False(bench.Shows("ready/orders/action"));
    }

    [Fact]
    public void WordsBesideEachOtherShrinkTogether()
    {
        using var bench = new PlayBench("Widgets");
        bench.Pass(0.5f);
        var usual = SizeOf("hull");
        bench.Click("letters/longer");
        bench.Pass(0.5f);
        Assert.True(SizeOf("hull") < usual);
        Assert.Equal(SizeOf("shields"), SizeOf("hull"));
        bench.Click("letters/longer");
        bench.Pass(0.5f);
        Assert.Equal(usual, SizeOf("hull"));

        float SizeOf(string word) => bench.Find("group/" + word).GetComponent<Label>()!.Size;
    }

    /// <summary>Two prices in the same resource are one.</summary>
    [Fact]
    public void WhatCantBePaidIsDoneOnceTheRestIsBought()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.Control("give resource 1 1000");
        Assert.True(OrvexApp.Service<ResourcesService>().TryGetResourceByID(2, out var owned));

        var (deeds, price) = (0, new ResourceCostData(new ResourceData(owned), owned));
        Assert.True(CostHelperUtility.Pay([price], () => deeds++));
        Assert.False(CostHelperUtility.Pay([price, price], () => deeds++));
        bench.StepUntil(() => bench.Texts.Contains("BUY"));
        bench.Pass(1);
        Assert.Equal(1, deeds);
        bench.ClickText("BUY");
        bench.StepUntil(() => deeds == 2);
    }
}
