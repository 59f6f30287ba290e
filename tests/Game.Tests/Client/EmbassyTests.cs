using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class EmbassyTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ABoostThatAllMembersHaveAlreadySaysSoInTheNextTerritory()
    {
        HoldFirstSilence();
        _bench.Control("territory sleepers_bay owner OWLS");
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(() => _bench.Shows("orders/abandon") && Scenes.FindAll<ServicesWidget>().Any(static service => service.Interactable));
        foreach (var service in Offers().ConvertAll(static offer => offer.Context.TerritoryCaptureServiceData.Id))
            TerritoryCaptureManager.Instance.RequestActivateTerritoryService(9001, service, null);
        _bench.StepUntil(static () => Offers().Count == 0);

        SectionID.TerritoryCapture_Embassy.Enter(9002L);
        _bench.StepUntil(() => _bench.Shows("orders/abandon") && Offers().Count > 0);
        _bench.Pass(1);
        foreach (var offer in Offers())
        {
            _bench.Click(offer);
            _bench.StepUntil(() => _bench.Shows("box/state"));
            _bench.Pass(1);
            if (_bench.TextOf("box/state") == "All members have this boost already, from another territory.")
                return;
            _bench.Click("answers/close");
            _bench.Pass(1);
        }

        Assert.Fail("Nothing there is known to be on already.");

        static System.Collections.Generic.List<ServicesWidget> Offers() =>
            Scenes.FindAll<ServicesWidget>().FindAll(static service => service is { IsActiveAndEnabled: true, Context.TerritoryCaptureServiceData.TerritoryServiceStatus: TerritoryServiceStatus.Available });
    }

    [Fact]
    public void TheListOfBoostsSaysHowMuchEachBrings()
    {
        HoldFirstSilence();
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(() => _bench.Texts.Contains("All members: construction discount +10%"));
    }

    [Fact]
    public void TheStarsOfATerritoryAreListedWithTheirLevels()
    {
        HoldFirstSilence();
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.ClickText("SHOW ITS STARS");
        _bench.StepUntil(() => _bench.Shows("a/1/level"));
        Assert.Equal(("Tacet", "Lv. 11"), (_bench.TextOf("a/1/words"), _bench.TextOf("a/1/level")));
    }

    [Fact]
    public void WhoeverIsInAFightIsLedToItsStars()
    {
        HoldFirstSilence();
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(() => Stars() == ButtonAppearanceType.Secondary);
        _bench.Control("territory first_silence begin 1 60");
        _bench.StepUntil(() => Stars() == ButtonAppearanceType.Gold);

        ButtonAppearanceType Stars() => _bench.Find("orders/stars").GetComponent<GenericButtonWidget>()!.AppearanceType;
    }

    [Fact]
    public void WhatOnlyTheOwnerMayDoEndsWithTheRankAndWithTheTerritory()
    {
        HoldFirstSilence();
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(() => _bench.Shows("orders/abandon") && Scenes.FindAll<ServicesWidget>().Any(static service => service.Interactable));
        _bench.Pass(1);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !_bench.Shows("orders/abandon"), 5);
        _bench.Control("alliance lead");
        _bench.StepUntil(() => _bench.Shows("orders/abandon"), 5);

        _bench.Click(Scenes.FindAll<ServicesWidget>().First());
        _bench.StepUntil(() => _bench.Shows("box/state") && _bench.TextOf("box/state").StartsWith("The bank pays", StringComparison.Ordinal));
        Assert.True(CanBuy());
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !CanBuy(), 5);
        _bench.Control("alliance lead");
        _bench.StepUntil(CanBuy, 5);
        _bench.Control("territory first_silence owner IRON");
        _bench.StepUntil(() => !CanBuy());
        Assert.Equal("Only the alliance that holds the territory can buy it.", _bench.TextOf("box/state"));
        _bench.Click("answers/buy");
        _bench.PassWithout(() => _bench.Texts.Contains("The fleet can’t do that now."), 1);
        _bench.Click("everywhere");
        _bench.Control("territory first_silence owner nobody");
        _bench.StepUntil(() => _bench.TextOf("box/state") == "Nobody holds this territory yet. Win it to buy its boosts.");
        _bench.Click("answers/close");

        _bench.Control("territory first_silence owner OWLS");
        _bench.StepUntil(() => _bench.Shows("orders/abandon"));
        _bench.Pass(1);
        _bench.Click("orders/abandon");
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Control("territory first_silence owner IRON");
        _bench.StepUntil(static () => !MessageBox.IsMessageBoxVisible);
    }

    /// <summary>The territory stays with the others.</summary>
    [Fact]
    public void WhoIsPutOutOfTheAllianceCanBuyNoBoostAnyMore()
    {
        HoldFirstSilence();
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var (alliances, accounts) = (server.Get<AllianceBook>(), server.Get<AccountBook>());
            var loner = accounts.All().First(player => player.IsPlayedByServer && alliances.MemberAt(player.Id) == null);
            alliances.Enter(loner, alliances.Of(accounts.People().Single().Id)!, server.Get<AllianceRules>().Newcomer);
        });
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(static () => Scenes.FindAll<ServicesWidget>().Any(static service => service.Interactable));
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<ServicesWidget>().First());
        _bench.StepUntil(() => _bench.Shows("box/state") && _bench.TextOf("box/state") != "" && CanBuy());
        _bench.Control("alliance kick");
        _bench.StepUntil(() => _bench.TextOf("box/state") == "Join an alliance to fight for territories and their boosts.", 5);
        Assert.False(CanBuy());
    }

    private bool CanBuy() => _bench.Find("answers/buy").GetComponent<GenericButtonWidget>()!.Interactable;

    private void HoldFirstSilence()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give resource 1 100000");
        _bench.Control("give resource 2 1000");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.HasPermissionToPerformAction(AlliancePermission.AbandonZones) && TerritoryCaptureManager.Instance.TerritoriesLoaded);
        _bench.Control("yard bank");
        _bench.Control("territory first_silence owner OWLS");
    }
}
