/*
 * Turns connection reports into a message box for the player. Reports arrive through the event and
 * from a test that is run after a pause, and both ways end in OnReport. There _showingUserAlert
 * keeps later reports from opening a second box until the player answers or a new session starts.
 */
using static Vantro.OrvexServer.Services.ConnectivityService;

namespace Vantro.Client.Core;

/// <summary>Tells the player that there is no network, or that the server doesn't answer for a while.</summary>
public class ConnectivityDetection : Behaviour
{
    const string TextCategory = "utility";

    bool _showingUserAlert;

    static ConnectivityManager Connectivity => ConnectivityManager.Instance;

    protected override void OnEnabled()
    {
        Hear(ref ConnectivityEvents.ConnectivityReportUpdatedEvent, OnReport);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, ForgetAlert);
    }

    protected override void OnPaused(bool paused)
    {
        if (paused || !Hub.App.GameServerInitialized)
            return;

        // What was true before the pause says nothing about now.
        Connectivity.ResetReportStatus();
        Connectivity.ConnectionTest(new CallbackContainer<ConnectivityReport>(
            OnReport, static error => Debug.LogErrorFormat("ConnectivtyError Error {0}", error), CallbackErrorHandling.HandleError));
    }

    /// <summary>A reload closes it without an answer.</summary>
    void ForgetAlert() => _showingUserAlert = false;

    void OnReport(ConnectivityReport report)
    {
        var statistics = Hub.Reporting.PerformanceStats;
        // Sampled before the return below, so round trips are measured even while a box is open.
        if (statistics.IsTracking)
            statistics.AddOneShotSample(PerformanceStats.MetricValueRequestTime, report.RoundTripTimeSeconds);

        var isReachable = report.Reachability != NetworkReachability.NotReachable;
        // A missing network is reported at once, whatever the status. With a network, a single
        // ConnectionFailure stays quiet and only ConnectionRepeatedFailure opens the box.
        if (_showingUserAlert || isReachable && report.Status != ConnectivityStatus.ConnectionRepeatedFailure)
            return;

        _showingUserAlert = true;
        var context = MessageBoxContext.Message(new LocaleTextContext("connection_check_title", TextCategory),
            new LocaleTextContext(isReachable ? "connection_failure" : "connection_not_reachable", TextCategory));
        // Only the answer, whichever it is, lets the next bad report open a box again.
        context.OnSelection = _ =>
        {
            Connectivity.ResetReportStatus();
            ForgetAlert();
        };
        context.ButtonColorMode = MessageBox.ButtonColorMode.Green;
        context.ShowInTurn();
    }
}
