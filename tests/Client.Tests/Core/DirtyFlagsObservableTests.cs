/*
 * Checks an observable that gathers changes as bits and hands them to its listeners. In batch mode
 * SetFlag only collects bits until TriggerReactiveEvent delivers them; in immediate mode each
 * SetFlag delivers at once. The tests pin down the order of listeners, their masks, and what
 * happens when a listener sets flags, subscribes, unsubscribes or throws during a delivery.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class DirtyFlagsObservableTests
{
    readonly List<int> received = new();

    [Fact]
    public void MarksReachEachListenerOnceAndTogether()
    {
        var observable = new DirtyFlagsObservable(false);
        observable.Subscribe(received.Add);
        // Subscribing the same delegate twice makes one listener, so 5 arrives once.
        observable.Subscribe(received.Add);

        // With no flag set there is nothing to tell. Later 4 and 1 are joined to 5, and the
        // trigger after that delivery is silent again.
        observable.TriggerReactiveEvent();
        observable.SetFlag(4);
        observable.SetFlag(1);
        Assert.Empty(received);
        observable.TriggerReactiveEvent();
        observable.TriggerReactiveEvent();

        Assert.Equal([5], received);
    }

    [Fact]
    public void SwitchingToImmediateModeDeliversWhatWaits()
    {
        var observable = new DirtyFlagsObservable(false);
        observable.Subscribe(received.Add);
        observable.SetFlag(3);
        observable.EnableImmediateMode = true;
        // Only the switch itself delivers the waiting 3; setting the mode again must not repeat
        // it.
        observable.EnableImmediateMode = true;
        observable.SetFlag(8);

        Assert.Equal([3, 8], received);
    }

    [Fact]
    public void AListenersOwnMarksStartANewBatch()
    {
        var observable = new DirtyFlagsObservable(false);
        observable.Subscribe(flags =>
        {
            received.Add(flags);
            // The flags are cleared before the listeners are called. The 2 set here is therefore
            // not lost with the 1 but waits for the next trigger.
            if (flags == 1)
                observable.SetFlag(2);
        });
        observable.SetFlag(1);
        observable.TriggerReactiveEvent();
        Assert.Equal(2, observable.DirtyFlags);
        observable.TriggerReactiveEvent();

        Assert.Equal([1, 2], received);
    }

    [Fact]
    public void AListenerHearsOnlyOfItsFlagsAndInItsTurn()
    {
        var observable = new DirtyFlagsObservable(true);
        var calls = new List<string>();
        Action<int> first = flags => calls.Add($"first {flags}");
        // A mask decides whether a listener is called, not what it is given. The value 3 shares
        // bit 1 with the first mask and bit 2 with 6, and both receive the whole 3. The sign bit
        // reaches only the listener without a mask.
        observable.Subscribe(first, 1);
        observable.Subscribe(flags => calls.Add($"second {flags}"));
        observable.Subscribe(flags => calls.Add($"third {flags}"), 6);
        observable.SetFlag(1);
        observable.SetFlag(3);
        observable.SetFlag(int.MinValue);
        Assert.Equal(["first 1", "second 1", "first 3", "second 3", "third 3", $"second {int.MinValue}"], calls);

        calls.Clear();
        // Subscribing again replaces the old mask and moves the listener to the end: it no longer
        // hears 1, and it hears 4 after the third.
        observable.Subscribe(first, 4);
        observable.SetFlag(1);
        observable.SetFlag(4);
        Assert.Equal(["second 1", "second 4", "third 4", "first 4"], calls);
    }

    /// <summary>Screens open and close because of a change, and bind their widgets while others still hear of it.</summary>
    [Fact]
    public void WhoComesDuringACallCountsFromTheNextOneOnAndWhoGoesHearsNoMore()
    {
        var observable = new DirtyFlagsObservable(true);
        observable.Subscribe(Change);
        observable.Subscribe(received.Add);
        observable.Subscribe(flags => received.Add(-flags));
        // The first listener answers 1 by setting 2 inside the call. During that inner delivery it
        // removes itself and received.Add and adds a new listener. Only the negating one is left
        // to hear 2 and then, back in the outer delivery, 1. The new one hears neither and starts
        // with 4, as 40.
        observable.SetFlag(1);
        Assert.Equal([-2, -1], received);

        received.Clear();
        observable.SetFlag(4);
        Assert.Equal([-4, 40], received);

        void Change(int flags)
        {
            if (flags == 1)
                observable.SetFlag(2);
            if (flags != 2)
                return;
            observable.Unsubscribe(Change);
            // This creates a new delegate, but delegates with the same target and method are
            // equal, so it removes the earlier one.
            observable.Unsubscribe(received.Add);
            observable.Subscribe(later => received.Add(later * 10));
        }
    }

    [Fact]
    public void AListenerThatFailsKeepsTheNewsFromNobody()
    {
        using var log = new RecordedLog();
        var observable = new DirtyFlagsObservable(true);
        observable.Subscribe(static _ => throw new InvalidOperationException("a screen without its data"));
        observable.Subscribe(received.Add);
        observable.SetFlag(1);
        Assert.Equal([1], received);
    }
}
