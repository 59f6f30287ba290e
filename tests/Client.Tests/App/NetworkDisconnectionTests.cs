using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.OrvexServer.Events;
using Xunit;
using static Vantro.OrvexServer.Services.ConnectivityService;

namespace Vantro.Client.Tests.App;

public class NetworkDisconnectionTests : HubTest
{
    readonly ConnectivityReport report = new() { LoggedIn = true, Reachability = NetworkReachability.ReachableViaLocalAreaNetwork };

    public NetworkDisconnectionTests()
    {
        _ = LifecycleManager.Instance;
        _ = NetworkDisconnectionManager.Instance;
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        Report(connected: true);
    }

    static bool HasReloaded => Hub.SectionManager.CurrentSection == SectionID.PrepareForReentry;

    [Fact]
    public void ALastingLossReloadsAndAShortOneDoesNot()
    {
        Report(connected: false);
        Step(80);
        Report(connected: true);
        Step(80);
        Assert.False(HasReloaded);

        Report(connected: false);
        Step(102);
        Assert.True(HasReloaded);
    }

    [Fact]
    public void ManyShortLossesReload()
    {
        for (var loss = 1; loss <= 4; loss++)
        {
            Assert.False(HasReloaded);
            Report(connected: false);
            Report(connected: true);
            Step();
        }

        Assert.True(HasReloaded);
    }

    void Report(bool connected)
    {
        report.GameRTC.Connected = report.PlatformRTC.Connected = connected;
        ConnectivityEvents.TriggerConnectivityReportUpdatedEvent(report);
    }
}
