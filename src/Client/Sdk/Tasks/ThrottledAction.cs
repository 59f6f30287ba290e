/*
 * Lets an action through only when more than the cooldown has passed since the last run, or when
 * forced. Both overloads share one last run, so an action passed in also delays the stored one.
 * The clock is fetched anew each time, so an exchanged provider counts at once.
 */
using System;

namespace Halvane;

/// <summary>Runs an action at most once in a while.</summary>
public class ThrottledAction
{
    readonly Action _action;
    readonly IAtomicReference<IClockProvider> _clockProvider;
    DateTime _lastRun = DateTime.MinValue;
    TimeSpan _cooldown;

    /// <param name="initializeLastRun">The first run waits too.</param>
    public ThrottledAction(Action action, TimeSpan cooldown, IAtomicReference<IClockProvider> clockProvider, bool initializeLastRun)
    {
        (_action, _cooldown, _clockProvider) = (action, cooldown, clockProvider);
        if (initializeLastRun)
            _lastRun = Now;
    }

    DateTime Now => _clockProvider.Get().GetDeviceTime();

    public bool UpdateIfNeeded(bool forceUpdate) => UpdateIfNeeded(_action, forceUpdate);

    /// <summary>Tells whether it ran.</summary>
    public bool UpdateIfNeeded(Action action, bool forceUpdate)
    {
        // Exactly the cooldown is still too early: with 10 seconds, a call after 10.0 is refused
        // and one after 10.1 runs.
        if (!forceUpdate && Now - _lastRun <= _cooldown)
            return false;

        // Set before the action, so a run that throws still starts the cooldown, as a forced one
        // does.
        _lastRun = Now;
        action();
        return true;
    }

    public void SetCooldown(TimeSpan timeSpan) => _cooldown = timeSpan;
}
