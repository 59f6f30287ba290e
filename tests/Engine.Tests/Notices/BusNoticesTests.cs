using System.Threading.Tasks;
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Xunit;

namespace Orvex.Engine.Tests.Notices;

/// <summary>Notifications of the desktop, with a message bus that the test plays.</summary>
[Collection("engine")]
public sealed class BusNoticesTests
{
    [Fact]
    public async Task APlayerReadsClicksAndNoLongerFindsThem()
    {
        using var bus = new FakeBus();
        var clicked = new TaskCompletionSource();
        using var notices = new BusNotices("Game", bus.Address, () => { });

        Assert.Equal(NoticeOutcome.Shown, await notices.ShowAsync(null, "<b>Tom & Ann</b> wait", () => { }));
        Assert.Equal("Game|Game|&lt;b&gt;Tom &amp; Ann&lt;/b&gt; wait", await bus.Next());
        Assert.Equal(NoticeOutcome.Shown, await notices.ShowAsync("Title", "second", clicked.SetResult));
        Assert.Equal("Game|Title|second", await bus.Next());

        bus.Click(2);
        while (!clicked.Task.IsCompleted)
        {
            await Task.Delay(1);
            Loop.Step(0.01f);
        }

        Assert.Equal("closed 2", await bus.Next());
        notices.Withdraw();
        Assert.Equal("closed 1", await bus.Next());
    }

    /// <summary>The line to the desktop outlives the game in which it was opened.</summary>
    [Fact]
    public async Task AClickIsHeardInTheNextGameToo()
    {
        using var bus = new FakeBus();
        var clicked = new TaskCompletionSource();
        var raised = 0;
        using var notices = new BusNotices("Game", bus.Address, () => raised++);
        Loop.Begin();
        await notices.ShowAsync(null, "first", () => { });
        notices.Withdraw();
        Loop.End();
        Loop.Begin();
        await notices.ShowAsync(null, "second", clicked.SetResult);

        bus.Click(2);
        for (var left = 1000; !clicked.Task.IsCompleted && left > 0; left--)
        {
            await Task.Delay(1);
            Loop.Step(0.01f);
        }

        Loop.End();
        Assert.Equal((true, 1), (clicked.Task.IsCompleted, raised));
    }

    [Theory]
    [InlineData("org.freedesktop.DBus.Error.ServiceUnknown", NoticeOutcome.NoService)]
    [InlineData("org.freedesktop.DBus.Error.LimitsExceeded", NoticeOutcome.Refused)]
    public async Task ARefusalIsNotAMissingService(string error, NoticeOutcome outcome)
    {
        using var bus = new FakeBus(error);
        using var notices = new BusNotices("Game", bus.Address, () => { });
        Assert.Equal(outcome, await notices.ShowAsync(null, "text", () => { }));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("unix:path=/nowhere/bus")]
    [InlineData("nonsense")]
    public async Task ASessionWithoutABusHasNoService(string? address)
    {
        using var notices = new BusNotices("Game", address, () => { });
        Assert.Equal(NoticeOutcome.NoService, await notices.ShowAsync(null, "text", () => { }));
    }
}
