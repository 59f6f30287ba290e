using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HailingFrequencies;
using Vantro.Orvex.HUD;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HailTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AGreetingIsSeenAboveItsShipForAMoment()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        Assert.False(HailingFrequenciesManager.Instance.CanSendHailingFrequency(fleet));
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        ChooseFleet();
        _bench.Click("orders/locate/main");
        _bench.Await(SectionID.Navigation_System);
        _bench.Pass(1);

        ChooseFleet();
        Greet();
        Assert.Contains("Hello!", _bench.Texts);
        _bench.Pass(7);
        Assert.DoesNotContain("Hello!", _bench.Texts);

        // Too soon: the popup says how long it takes, and sends nothing.
        ChooseFleet();
        _bench.Click("orders/hail");
        _bench.Pass(1);
        Assert.True(_bench.Shows("head/rest"));
        Assert.Single(_bench.Requests, static request => request.Contains("hailing_frequencies/send", StringComparison.Ordinal));
    }

    private void ChooseFleet()
    {
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
        {
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null).UiTransform!.ScreenRect.Center);
            _bench.Pass(1);
        }
    }

    private void Greet()
    {
        _bench.Click("orders/hail");
        _bench.StepUntil(() => _bench.Texts.Contains("Hello!"));
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<HailingFrequencyItemWidget>().First(static item => item.Context != null).UiTransform!.ScreenRect.Center);
        _bench.Pass(1);
    }
}
