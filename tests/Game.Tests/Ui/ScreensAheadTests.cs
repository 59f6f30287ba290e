using System;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Ui;

[Collection("one client")]
public sealed class ScreensAheadTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>A fault would stand in the log, and what came to life would stay in the scene.</summary>
    [Fact]
    public void AllScreensAreBuiltAheadAndNoneLives()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        var before = Scenes.FindAll<Transform>(includeInactive: true).Count;
        var pieces = 1;
        while (SpareTime.Use())
        {
            pieces++;
        }

        Assert.InRange(pieces, 50, int.MaxValue);
        Assert.Equal(before, Scenes.FindAll<Transform>(includeInactive: true).Count);
        _bench.Step();
    }
}
