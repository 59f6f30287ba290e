/*
 * Asks for a reload of the app in two cases: too many losses in a short window, or one loss that
 * outlasts its timer. OnReport compares each report with a copy of the one before, queues the time
 * of a loss and keeps _wasConnected. OnUpdate reads that state, drops old times and counts the
 * timer down. Session events switch only the judging in OnUpdate; reports are recorded regardless.
 * Forget clears the rest at the start and before a reload, but leaves _trackDisconnection alone.
 */
using System.Collections.Generic;
using static Vantro.Client.Sections.Utils;
using static Vantro.OrvexServer.Services.ConnectivityService;

namespace Vantro.Client.Core;

/// <summary>Starts the client anew when its connection stays lost, or is lost again and again.</summary>
public class NetworkDisconnectionManager : MonoSingleton<NetworkDisconnectionManager>
{
    const string ReloadFeature = "bad_network_reset_dialog";

    [Stored(Optional = true)] ConnectivityThresholds _connectivityThresholds = SettingsAsset.Create<ConnectivityThresholds>();
    [Stored] LocaleTextContext _errorMessageBoxTitle = null!;
    [Stored] LocaleTextContext _errorMessageBoxDescription = null!;
    [Stored] LocaleTextContext _genericServerErrorContext = null!;

    /// <summary>The time of each recent disconnection.</summary>
    readonly Queue<double> _disconnectTimeQueue = new();

    CachedService<PlatformSettingsService> _settings;
    ConnectivityReport _latestReport = new();
    /// <summary>
    /// Falls with any noted loss and rises again only when IsConnected accepts a whole report.
    /// </summary>
    bool _wasConnected;
    bool _trackDisconnection;
    bool _errorMessageBoxDisplayed;
    float _singleDisconnectTimer;

    /// <summary>What screens say when a server fails in a way they don't know.</summary>
    public LocaleTextContext GenericServerErrorContext => _genericServerErrorContext;

    public void ResetSingleDisconnectTimer() => _singleDisconnectTimer = _connectivityThresholds.SingleDisconnectTimeout;

    protected override void Initialize() => Forget();

    protected override void OnApplicationPrepareReload() => Forget();

    protected override void OnUpdate()
    {
        if (!_trackDisconnection || !_latestReport.LoggedIn || _errorMessageBoxDisplayed)
            return;

        // Times are queued in order, so the first recent one ends the search. The age is cut to
        // whole seconds: with a limit of 5, a loss 5.9 seconds old still counts and goes at 6.
        while (_disconnectTimeQueue.TryPeek(out var oldest) && (int)(Clock.RealTime - oldest) > _connectivityThresholds.RecurringDisconnectSeconds)
            _disconnectTimeQueue.Dequeue();

        // The count has to exceed the limit: with 3, the fourth remembered loss asks for the
        // reload.
        if (_disconnectTimeQueue.Count > _connectivityThresholds.RecurringDisconnectCount)
        {
            AskForReload("We've disconnected repeatedly too many times in a small time window. Reloading the App.");
        }
        else if (!_wasConnected && !IsAppInitSection(SectionManager.Current))
        {
            // Time spent in the sections of the app's start doesn't count, and the timer keeps its
            // value there.
            _singleDisconnectTimer -= Clock.Delta;
            if (_singleDisconnectTimer <= 0)
                AskForReload("We've been disconnected for too long. Reloading the App.");
        }
    }

    protected override void Listen()
    {
        Hear(ref ConnectivityEvents.ConnectivityReportUpdatedEvent, OnReport);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, StartTracking);
        Hear(ref LifecycleManagerEvents.GameSessionEndedEvent, StopTracking);
    }

    void StartTracking() => _trackDisconnection = true;

    void StopTracking() => _trackDisconnection = false;

    /// <summary>A new session counts as connected until it is told otherwise: its channels take their time.</summary>
    void Forget()
    {
        _disconnectTimeQueue.Clear();
        _latestReport = new ConnectivityReport();
        _wasConnected = true;
        _errorMessageBoxDisplayed = false;
        ResetSingleDisconnectTimer();
    }

    void OnReport(ConnectivityReport report)
    {
        if (!_wasConnected && IsConnected(report))
        {
            _wasConnected = true;
            ResetSingleDisconnectTimer();
        }

        // Has to run before _latestReport is replaced below, because a loss is a change between
        // the two reports.
        if (HasDisconnected(report))
        {
            // One outage can count more than once. If reachability goes in one report and the RTC
            // in the next, two times are queued and the timer starts over at the second.
            ResetSingleDisconnectTimer();
            _disconnectTimeQueue.Enqueue(Clock.RealTime);
            _wasConnected = false;
        }

        // The service changes its one report in place.
        _latestReport = new ConnectivityReport
        {
            Reachability = report.Reachability, LoggedIn = report.LoggedIn, Status = report.Status, GameRTC = report.GameRTC
        };
    }

    /// <summary>
    /// Stricter than the opposite of a loss: the login and PlatformRTC are needed for the return,
    /// though HasDisconnected doesn't look at either.
    /// </summary>
    static bool IsConnected(ConnectivityReport report) =>
        report.LoggedIn && report.Reachability != NetworkReachability.NotReachable &&
        report.GameRTC.Connected && report.PlatformRTC.Connected &&
        report.Status is not (ConnectivityStatus.ConnectionFailure or ConnectivityStatus.ConnectionRepeatedFailure);

    bool HasDisconnected(ConnectivityReport report)
    {
        var before = _latestReport;
        // The single | lets each Note run, so every change leaves its breadcrumb. With || the
        // first would hide the others. Several changes in one report still make one loss.
        return Note(before.Reachability != NetworkReachability.NotReachable && report.Reachability == NetworkReachability.NotReachable,
                "Networking - Network Reachability has become Not Reachable.")
            | Note(before.GameRTC.Connected && !report.GameRTC.Connected, "Networking - RTC has disconnected.")
            | Note(Became(ConnectivityStatus.ConnectionFailure), "Networking - Status has disconnected (ConnectionFailure).")
            | Note(Became(ConnectivityStatus.ConnectionRepeatedFailure), "Networking - Status has disconnected (ConnectionRepeatedFailure).");

        bool Became(ConnectivityStatus status) => before.Status != status && report.Status == status;
    }

    static bool Note(bool happened, string breadcrumb)
    {
        if (happened)
            HalvanePlatform.LeaveErrorReportingBreadcrumb(breadcrumb);
        return happened;
    }

    void AskForReload(string reason)
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb(reason);
        // Set before the feature is checked, so OnUpdate asks once and then rests until Forget,
        // even where no reload follows.
        _errorMessageBoxDisplayed = true;
        // Only a config that is there and doesn't list the feature prevents the reload. Without a
        // config the reload goes ahead.
        if (_settings.Service?.PlatformConfig is { } config && config.FeaturesConfig?.EnabledFeatures?.Contains(ReloadFeature) != true)
            return;

        Hub.App.ReloadWithReason(MessageBoxContext.Message(_errorMessageBoxTitle, _errorMessageBoxDescription));
    }
}
