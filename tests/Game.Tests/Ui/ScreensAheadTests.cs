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
        var (pieces, born) = (0, 0);
        for (var hasMore = true; hasMore; pieces++)
        {
            // Nothing is done ahead while the player may wait for something else.
            _bench.StepUntil(static () => !Activity.IsRecent);
            var before = CountAll();
            hasMore = SpareTime.Use();
            born += CountAll() - before;
        }

        Assert.InRange(pieces, 50, int.MaxValue);
        Assert.Equal(0, born);
        _bench.Step();

        static int CountAll() => Scenes.FindAll<Transform>(includeInactive: true).Count;
    }
}
