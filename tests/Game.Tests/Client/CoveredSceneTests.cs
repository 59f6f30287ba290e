using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class CoveredSceneTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheSceneIsNotDrawnBehindALargeScreen()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.True(IsDrawn());
        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.StepUntil(static () => !IsDrawn());

        // A window of another shape needs another picture of it.
        var (width, height) = (Screen.Width, Screen.Height);
        Screen.SetSize(height, height);
        Assert.True(IsDrawn());
        _bench.Pass(1);
        Assert.False(IsDrawn());
        Screen.SetSize(width, height);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && IsDrawn());

        // Whoever goes elsewhere from there sees that place, and home again on the way back.
        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.StepUntil(static () => !IsDrawn());
        FleetsManager.Instance.OnViewLocationInSpace(GameWorldManager.Instance.GetHomeGalaxyNode().Address, null, false, null, 0, false);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && IsDrawn());
        _bench.Click("controls/home");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && IsDrawn());
    }

    private static bool IsDrawn() => Camera.Main != null && Camera.All.All(static camera => !camera.IsCovered);
}
