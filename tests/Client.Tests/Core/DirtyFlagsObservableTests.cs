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
        observable.Subscribe(received.Add);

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
            if (flags == 1)
                observable.SetFlag(2);
        });
        observable.SetFlag(1);
        observable.TriggerReactiveEvent();
        Assert.Equal(2, observable.DirtyFlags);
        observable.TriggerReactiveEvent();

        Assert.Equal([1, 2], received);
    }
}
