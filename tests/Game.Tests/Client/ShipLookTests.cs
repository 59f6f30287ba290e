using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.ActivatedAbilities;
using Vantro.Orvex.Cosmetics;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>How ships look by the choice of their owner, by clicks.</summary>
[Collection("one client")]
public sealed class ShipLookTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static Ship Ship => FleetsManager.Instance.GetAllPlayerFleets()[0].Ship!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ALookIsResearchedOncePutOnAndStillWornTheNextDay()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 16 2");
        _bench.Control("give resource 2 100000");
        _bench.Pass(2);
        _bench.Go(SectionID.ShipCosmetics_Research);
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.RefitsShipHull) > 0);
        var offered = Hub.PipManager.GetPipCount(PipType.RefitsShipHull);
        _bench.ClickText("Ember");
        _bench.Await(SectionID.ShipCosmetics_Preview);
        _bench.ClickTwice("research/order");
        _bench.StepUntil(() => _bench.Texts.Contains("Yours"));
        _bench.Click("soft/chip");
        _bench.StepUntil(() => _bench.Texts.Contains("GET MORE"));
        Assert.Equal(1, _bench.Asked("research/"));
        _bench.StepUntil(() => Hub.PipManager.GetPipCount(PipType.RefitsShipHull) < offered);

        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        _bench.Click("facts/looks");
        _bench.Await(SectionID.ShipCosmetics_Management);
        _bench.ClickText("Ember");
        _bench.Pass(1);
        _bench.ClickTwice("panel/apply");
        _bench.StepUntil(static () => Wears(1101));
        Assert.Equal(1, _bench.Asked("apply_cosmetic"));

        // Under the other tabs the ship wears it, too.
        var ember = Livery();
        Assert.NotEqual("", ember);
        _bench.ClickText("Refits");
        _bench.Pass(2);
        Assert.Equal(ember, Livery());

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.True(Wears(1101));
    }

    [Fact]
    public void TheArmouryLeadsToTheRefitsAndALookOfAnUnknownShipSaysWhatLooksAre()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 16 4");
        _bench.Pass(2);
        _bench.Go(SectionID.ShipCosmetics_Research, ShipCosmeticsResearchContext.RefitsTab);
        _bench.StepUntil(() => _bench.Shows("looks/viewport/content"));
        var refits = Scenes.FindAll<ShipCosmeticsResearchListViewController>().Single().CanvasContext;
        Assert.Equal(ShipCosmeticsResearchContext.RefitsTab, refits.SelectedTabIndex);

        var look = refits.GetSelectedTabResearchContexts().First(static look => look.Cosmetic is { Slot: Cosmetic.CosmeticSlot.Ship_Ability_Refit });
        _bench.ExpectAnyErrors();
        look.Cosmetic!.Data[Cosmetic.HullIdDataKey] = 4711;
        _bench.Go(SectionID.ShipCosmetics_Preview, look);
        _bench.StepUntil(() => _bench.Texts.Contains("About this skin"));
    }

    /// <summary>The ship can more than that, which whoever hasn't got it was told instead.</summary>
    [Fact]
    public void WhoResearchesACloakReadsOfTheCloak()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 16 7", "resource 2 100000", "resource 3 100000", "resource 4 1000" })
            _bench.Control($"give {gift}");
        _bench.Pass(2);
        _bench.Go(SectionID.ShipCosmetics_Research);
        _bench.ClickText("Cloaks");
        _bench.ClickText("Deep Water");
        _bench.Await(SectionID.ShipCosmetics_Preview);
        _bench.Click("research/order");
        _bench.Await(SectionID.SlideShowDialog);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("The Prospector can hide", StringComparison.Ordinal)), 3);
    }

    [Fact]
    public void ACloakIsWornAtOnceAndWhatItTeachesIsExplained()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 16 4", "module 18 1", "ship 2", "resource 2 100000", "resource 3 100000" })
            _bench.Control($"give {gift}");
        _bench.Pass(2);
        var talon = FleetsManager.Instance.GetAllPlayerFleets().Single(static fleet => fleet.HullID == 2);
        Assert.False(ActivatedAbilityManager.Instance.IsAbilityUnlocked(talon, ActivatedAbilityType.Cloaking));

        _bench.Go(SectionID.ShipCosmetics_Research);
        _bench.ClickText("Cloaks");
        _bench.ClickText("Dusk Veil");
        _bench.Await(SectionID.ShipCosmetics_Preview);
        _bench.ClickTwice("research/order");
        _bench.Await(SectionID.SlideShowDialog);
        Assert.Equal(1, _bench.Asked("research/"));
        Assert.True(ActivatedAbilityManager.Instance.IsAbilityUnlocked(talon, ActivatedAbilityType.Cloaking));
        Assert.True(talon.Ship!.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Cloaking, out var worn));
        Assert.Equal(1301, worn);

        // The way to more looks leads to those of the same kind.
        _bench.Go(SectionID.ShipManagement_Details, talon);
        _bench.Click("facts/looks");
        _bench.Await(SectionID.ShipCosmetics_Management);

        // The wheel brings the ship nearer.
        var ship = ShipStage.Newest!.Parts.Holder.Transform.Parent!;
        var far = ship.LocalPosition.Z;
        _bench.Click(Screen.Size / 3);
        _bench.Scroll(3);
        _bench.Pass(1);
        Assert.InRange(ship.LocalPosition.Z, far - 12, far - 4);

        _bench.ClickText("Cloaks");
        _bench.ClickText("More skins");
        _bench.Await(SectionID.ShipCosmetics_Research);
        _bench.StepUntil(() => _bench.Texts.Contains("Dusk Veil"));
    }

    [Fact]
    public void WhoLooksForSkinsFindsThemAlsoAfterALookAtTheRefits()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 16 4");
        _bench.Pass(2);
        foreach (var tab in new[] { ShipCosmeticsResearchContext.RefitsTab, 0 })
        {
            _bench.Go(SectionID.ShipCosmetics_Research, tab == 0 ? null : tab);
            _bench.StepUntil(() => _bench.Shows("looks/viewport/content"));
            Assert.Equal(tab, Scenes.FindAll<ShipCosmeticsResearchListViewController>().Single().CanvasContext.SelectedTabIndex);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Starbase_Exterior);
        }
    }

    /// <summary>The stage of the one page goes only after that of the next has come.</summary>
    [Fact]
    public void TheStationIsAsBrightAfterALookAtTheSkinsOfAShipThatIsAwayAsBefore()
    {
        _bench.ArriveAtHome();
        var (light, fleet) = (Surroundings.AmbientLight, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.IsDeployed);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Go(SectionID.ShipCosmetics_Management, fleet);
        Assert.NotEqual(light, Surroundings.AmbientLight);
        _bench.Go(SectionID.Starbase_Exterior);
        Assert.Equal(light, Surroundings.AmbientLight);
    }

    /// <summary>The colours in which the stage shows the ship.</summary>
    private static string Livery() => (string)typeof(HullModel).GetField("_livery", BindingFlags.Instance | BindingFlags.NonPublic)!
        .GetValue(ShipStage.Newest!.Parts.Holder.Transform.Parent!.SceneObject.GetComponentInChildren<HullModel>())!;

    private static bool Wears(long look) => Ship.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var worn) && worn == look;
}
