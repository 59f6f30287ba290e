using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>At some hours of the day the server has other tasks. They are fetched then, not by all players in the same moment.</summary>
public partial class AwayTeamsManager
{
    const float LongestPause = 60;

    /// <summary>Seconds; each player waits for a part of them.</summary>
    [Stored] float _maximumAutoRefreshDelay = 2;

    TimerDataContext? _autoRefreshTimer;
    TimeSpan _largestAutoRefreshTimeSpan;
    bool _autoRefreshTimeValid;
    Routine? _autoRefreshRoutine;
    int _failedFetches;

    /// <summary>Counts until there are other tasks. Tells of each change at once.</summary>
    TimerDataContext AutoRefreshTimer
    {
        get
        {
            if (_autoRefreshTimer == null)
            {
                _autoRefreshTimer = new TimerDataContext(0);
                _autoRefreshTimer.DirtyFlagsObservable.EnableImmediateMode = true;
            }

            return _autoRefreshTimer;
        }
    }

    /// <summary>Finds out between which two of the server's hours it is now.</summary>
    public void ReloadRefreshTimer()
    {
        (_autoRefreshTimeValid, _largestAutoRefreshTimeSpan) = (false, TimeSpan.Zero);
        if (Specs.GetAwayAssignmentRefreshTimes() is not { Count: > 0 } times)
        {
            Debug.LogErrorFormat(LogGroup, "AwayTeamsManager - No AwayAssignment Refresh Periods!");
            AutoRefreshTimer.SetNewData(0);
            return;
        }

        // The last hour of yesterday counts until the first one of today.
        var now = DateTimeUtils.UtcNow;
        var hours = Enumerable.Range(-1, 3).SelectMany(day => times.Order().Select(time => now.Date.AddDays(day).AddSeconds(time))).ToList();
        var next = hours.FindIndex(hour => hour > now);
        _largestAutoRefreshTimeSpan = hours.Zip(hours.Skip(1), static (from, to) => to - from).Max();
        AutoRefreshTimer.SetNewData(hours[next - 1], hours[next]);
        _autoRefreshTimeValid = true;
    }

    /// <summary>Fetches the list a little later, unless that is planned already.</summary>
    public void AutoRefreshAssignments() => _autoRefreshRoutine ??= StartRoutine(AutoRefreshAssignmentsCoroutine());

    void UpdateRefresh()
    {
        if (!_autoRefreshTimeValid)
            return;
        if (_autoRefreshRoutine == null && AutoRefreshTimer.IsAboutToExpire)
            AutoRefreshAssignments();
        else
            AutoRefreshTimer.Tick(Clock.Delta);
    }

    void ForgetRefresh()
    {
        if (_autoRefreshRoutine != null)
            StopRoutine(_autoRefreshRoutine);
        (_autoRefreshRoutine, _autoRefreshTimer, _autoRefreshTimeValid, _largestAutoRefreshTimeSpan, _failedFetches) = (null, null, false, TimeSpan.Zero, 0);
    }

    IEnumerator AutoRefreshAssignmentsCoroutine()
    {
        // A server in trouble isn't asked faster and faster.
        yield return MathF.Min(LongestPause, Chance.Source.NextSingle() * _maximumAutoRefreshDelay + MathF.Pow(2, _failedFetches) - 1);
        RequestAssignmentsList(new CallbackContainer<ReactiveList<AwayAssignmentInstance>>(_ =>
        {
            Service?.TriggerDailyRefreshEvent();
            ReloadRefreshTimer();
            (_autoRefreshRoutine, _failedFetches) = (null, 0);
        }, error =>
        {
            Debug.LogErrorFormat(LogGroup, "AwayTeamsManager:AutoRefreshAssignmentsCoroutine() Fetch failed: {0}", error);
            (_autoRefreshRoutine, _failedFetches) = (null, _failedFetches + 1);
        }, CallbackErrorHandling.HandleError));
    }
}
