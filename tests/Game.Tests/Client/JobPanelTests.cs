using System;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Orvex.HUD;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class JobPanelTests : IDisposable
{
    private const int Operations = 0;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WorkOpensThePanelAndIsCollectedThere()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.Equal(PanelState.Collapsed, Hub.HudManager.GetPanelState(HUDElements.Jobs));
        _bench.Click("handle");
        _bench.StepUntil(() => _bench.Shows("long/job/begin"), 3);
        _bench.Click("handle");
        _bench.StepUntil(() => !_bench.Shows("long/job"), 3);

        _bench.Control($"give upgrade {Operations}");
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        _bench.StepUntil(() => _bench.TextOf("short/job/order") == "COLLECT");
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(static () => Hub.App.Services.GetService<StarbaseService>().GetCurrentLevel(Operations) == 2);
        _bench.StepUntil(() => !_bench.Shows("short/job/order"), 3);
    }
}
