using System;
using Vantro.Orvex.MaintenanceMode;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class MaintenanceTests : StartBench
{
    [Theory]
    [InlineData("maintenance all", false)]
    [InlineData("maintenance instance 600", true)]
    public void TheClientNoticesThatTheServersCloseAndOpen(string closing, bool hasEnd)
    {
        Launch();
        SignIn();
        var manager = MaintenanceModeManager.Instance;
        Assert.True(manager.StartPoll());
        Step(1, 5);
        Assert.False(manager.InMaintenanceMode);

        Control(closing).Wait();
        StepUntil(() => manager.InMaintenanceMode, "the maintenance", 1);
        Assert.Equal(hasEnd, manager.ExpectedEndTime != DateTime.MinValue);

        Control("maintenance off").Wait();
        StepUntil(() => !manager.InMaintenanceMode, "its end", 1);
        Assert.Empty(ClientLog);
    }
}
