using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class FleetBarTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheChosenFleetOpensItsPanelAndLeadsToItsPlace()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var item = Assert.Single(Scenes.FindAll<FleetBarItem>(), static item => item.Context != null);
        Assert.Equal(FleetsManager.Instance.GetSelectedFleetID(), item.Context.ID);

        _bench.Click(item.UiTransform.ScreenRect.Center);
        _bench.Pass(1);
        Assert.Equal(PanelState.Expanded, Hub.HudManager.GetPanelState(HUDElements.FleetBar));

        _bench.Click("locate/main");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
        Assert.Contains("Fleet 1", _bench.Texts.ToList());
    }
}
