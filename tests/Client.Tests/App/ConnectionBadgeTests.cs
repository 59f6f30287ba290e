/*
 * Feeds a connectivity report to the bad-connection widget and checks whether its
 * VisibilityController shows it. The screen is built from markup, then the report is raised as an
 * event, and two steps let the widget react.
 */
using Vantro.Client.Core;
using Vantro.Client.Tests.Ui;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Events;
using Xunit;
using static Vantro.OrvexServer.Services.ConnectivityService;

namespace Vantro.Client.Tests.App;

public sealed class ConnectionBadgeTests : HubTest
{
    /// <summary>One answer that took a minute spoils the average for long after all works again.</summary>
    [Theory]
    [InlineData(0.01f, false)]
    [InlineData(2, true)]
    public void ItWarnsAsLongAsAnswersAreSlow(float lastAnswer, bool warns)
    {
        var badge = AuthoredScreen.Make("""
            <Object><VisibilityController /><BadNetworkConnectionWidget visibilityController="." stateAnimator="." />
              <Animator><VisibilityLayer><VisibilityMotion Motion="Fade" Time="0.1" /></VisibilityLayer><SwitchLayer Parameter="State"><SwitchCase Value="0" /></SwitchLayer></Animator>
            </Object>
            """).GetComponent<VisibilityController>()!;
        // The widget gets a step to start before the report is raised.
        Step();
        var report = new ConnectivityReport { LoggedIn = true, Reachability = NetworkReachability.ReachableViaLocalAreaNetwork, RoundTripTimeSeconds = lastAnswer };
        // The average is bad in both cases, so only the last round trip can decide: 0.01 seconds
        // hides the badge, 2 seconds show it.
        report.GameServer.CurrentAveragePing = 5000;
        ConnectivityEvents.TriggerConnectivityReportUpdatedEvent(report);
        Step(2);
        Assert.Equal(warns, badge.IsShownOrShowing);
    }
}
