/*
 * Checks the static event that tells of a new game session: its order, its handling of failures
 * and the dropping of its listeners. Since subscriptions outlive a test, each test has to leave
 * none behind.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class LifecycleEventTests
{
    [Fact]
    public void ASessionStartReachesTheNewestFirstAndSurvivesAFailure()
    {
        using var log = new RecordedLog();
        var heard = new List<string>();
        Action first = () => heard.Add("first");
        Action failing = () => throw new InvalidOperationException("broken");
        Action last = () => heard.Add("last");
        // Adding first again moves it to the end instead of doubling it. Called from the newest
        // back, the order is first, last, failing.
        Action[] handlers = [first, failing, last, first];
        try
        {
            foreach (var handler in handlers)
                LifecycleManagerEvents.GameSessionStartedEvent += handler;
            LifecycleManagerEvents.TriggerGameSessionStartedEvent();
        }
        finally
        {
            // This has to happen even if the trigger throws, or the handlers would be called in
            // other tests.
            foreach (var handler in handlers)
                LifecycleManagerEvents.GameSessionStartedEvent -= handler;
        }

        Assert.Equal(["first", "last"], heard);
        Assert.Equal(["broken"], log.Lines);
    }

    [Fact]
    public void WhoBelongsToAGameThatHasEndedHearsNothingOfTheNextOne()
    {
        var heard = 0;
        LifecycleManagerEvents.GameSessionStartedEvent += () => heard++;
        // The lambda above is kept nowhere and so cannot be removed with -=; Forget drops it.
        LifecycleManagerEvents.Forget();
        LifecycleManagerEvents.TriggerGameSessionStartedEvent();
        Assert.Equal(0, heard);
    }
}
