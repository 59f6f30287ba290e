using System;
using System.Collections;
using static Vantro.OrvexServer.Services.ConnectivityService;

namespace Vantro.Client.Core;

/// <summary>A badge that says how bad the connection is, and hides while it is good.</summary>
public class BadNetworkConnectionWidget : Behaviour
{
    static readonly int _stateAnimatorHash = NameHash.Of("State");

    [Stored] VisibilityController _visibilityController;
    [Stored(Optional = true)] ConnectivityThresholds _connectivityThresholds = SettingsAsset.Create<ConnectivityThresholds>();
    [Stored] Animator _stateAnimator;

    /// <summary>Seconds after a pause in which nothing is shown: the connections have to come back first.</summary>
    [Stored] float _upPauseCooldown = 1;

    Routine? _cooldown;
    bool _allowUpdates = true;

    /// <summary>The values are those of the animator.</summary>
    enum Look
    {
        None = -1, Warning, Error, Disconnected
    }

    public void Hide() => _visibilityController.Hide();

    protected override void OnStarted()
    {
        ConnectivityEvents.ConnectivityReportUpdatedEvent += OnReport;
        SectionManager.Entering += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        Hub.SafeGetCoroutine()?.SafeCheckStopCoroutine(ref _cooldown);
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused)
        {
            Hub.Coroutine.SafeCheckStartCoroutine(AllowUpdatesAgain(), ref _cooldown);
            return;
        }

        Hub.Coroutine.SafeCheckStopCoroutine(ref _cooldown);
        _allowUpdates = false;
        Hide();
    }

    IEnumerator AllowUpdatesAgain()
    {
        yield return _upPauseCooldown;
        _allowUpdates = true;
        _cooldown = null;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (status.NextSection is SectionID.PrepareForReentry or SectionID.Reentry)
            Hide();
        return CheckFeedback.Ignore;
    }

    void OnReport(ConnectivityReport report)
    {
        var look = report.LoggedIn && _allowUpdates ? LookOf(report) : Look.None;
        if (look == Look.None)
        {
            Hide();
            return;
        }

        _visibilityController.Show();
        _stateAnimator.SetIntegerWrapper(_stateAnimatorHash, (int)look);
    }

    Look LookOf(ConnectivityReport report)
    {
        if (report.Reachability == NetworkReachability.NotReachable ||
            report.Status is ConnectivityStatus.ConnectionFailure or ConnectivityStatus.ConnectionRepeatedFailure ||
            IsLost(report.GameRTC) || IsLost(report.PlatformRTC))
            return Look.Disconnected;

        // One long answer would spoil the average for minutes after all works again.
        var ping = MathF.Min(report.GameServer.CurrentAveragePing, report.RoundTripTimeSeconds * 2000);
        return ping >= _connectivityThresholds.ErrorConnectionPing ? Look.Error
            : ping >= _connectivityThresholds.WarningConnectionPing || report.GameRTC.IsSilent || report.PlatformRTC.IsSilent ? Look.Warning
            : Look.None;
    }

    /// <summary>A channel that was never heard of isn't lost.</summary>
    static bool IsLost(ConnectionInfo channel) => channel.HasUpdated && !channel.Connected;
}
