/*
 * Runs as a small state machine of Start, Stop and Reset over either a game clock or the system's
 * stopwatch, as the mode decides. The clock modes store two readings and subtract them; the other
 * mode leaves all of it to a Stopwatch object made on the first start.
 */
using System.Diagnostics;

namespace Vantro.Client.Core;

/// <summary>Measures one interval on the clock of its choice, in seconds.</summary>
public struct StopWatch
{
    public enum Mode
    {
        /// <summary>Game time, which may be slowed or stopped.</summary>
        Time,
        Realtime,
        UnscaledTime,

        /// <summary>The system's stopwatch; it also answers while it runs.</summary>
        DotNetStopwatch
    }

    Mode _mode;
    float _start;
    float _end;
    bool _running;
    Stopwatch _timer;

    public Mode WatchMode
    {
        readonly get => _mode;
        set
        {
            // The mode decides which fields hold the running state, so a change midway would lose
            // the interval.
            if (Running)
                Debug.LogError("StopWatch:Mode() cannot be changed while running");
            else
                _mode = value;
        }
    }

    public readonly bool Running => _mode == Mode.DotNetStopwatch ? _timer?.IsRunning == true : _running;

    /// <summary>
    /// The clock modes need a Stop first, since only that writes the end: started at 10 and stopped
    /// at 12.5 gives 2.5.
    /// </summary>
    public readonly float Duration => _mode == Mode.DotNetStopwatch ? (_timer?.ElapsedMilliseconds ?? 0) / 1000f : _end - _start;

    readonly float Now => (float)(_mode switch
    {
        Mode.UnscaledTime => Clock.UnscaledTime,
        Mode.Realtime => Clock.RealTime,
        _ => Clock.Time
    });

    public void Reset()
    {
        _running = false;
        // Equal ends make the duration 0.
        _start = _end = -1;
        _timer?.Reset();
    }

    public void Start()
    {
        if (_mode == Mode.DotNetStopwatch)
        {
            // A second start goes on adding to the earlier time here, while the clock modes begin
            // a new interval.
            _timer ??= new Stopwatch();
            _timer.Start();
        }
        else if (!_running)
        {
            _start = Now;
            _running = true;
        }
    }

    public void Stop()
    {
        if (_mode == Mode.DotNetStopwatch)
        {
            _timer?.Stop();
        }
        else if (_running)
        {
            _end = Now;
            _running = false;
        }
    }
}
