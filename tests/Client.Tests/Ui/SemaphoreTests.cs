using System;
using System.Collections.Generic;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;
using static Vantro.Client.UI.SemaphoreManager;

namespace Vantro.Client.Tests.Ui;

public class SemaphoreTests : EngineTest
{
    readonly List<string> events = new();

    public SemaphoreTests()
    {
        SemaphoreActivatedEvent += (category, id) => events.Add($"+{category}/{id}");
        SemaphoreReleasedEvent += (category, id) => events.Add($"-{category}/{id}");
        SemaphoreTimeoutEvent += (category, id) => events.Add($"!{category}/{id}");
    }

    public override void Dispose()
    {
        (SemaphoreActivatedEvent, SemaphoreReleasedEvent, SemaphoreTimeoutEvent) = (default, default, default);
        base.Dispose();
    }

    [Fact]
    public void ALockIsRaisedOnceAndTheLastOfACategoryReleasesIt()
    {
        Assert.True(RaiseSemaphore(7, 5, -1));
        Assert.False(RaiseSemaphore(7, 5, -1));
        Assert.False(RaiseSemaphore(7));
        Assert.True(RaiseSemaphore(7, 6, -1));

        ClearSemaphore(7, 5, Reason.Success);
        Assert.False(RaiseSemaphore(7, 5, -1));
        Step();
        ClearSemaphore(7, Reason.Success);
        Step();
        Assert.Equal(["+7/5", "+7/6", "-7/5", "-7/6", "-7/0"], events);
    }

    [Fact]
    public void ALockThatNobodyClearsEndsByItself()
    {
        RaiseSemaphore(7, 5, 1);
        Step(20, 0.05f);
        Assert.True(IsActive(7, 5));
        Step(2, 0.05f);
        Assert.Equal(["+7/5", "!7/5"], events);
        Assert.False(IsActive(7));
    }

    [Fact]
    public void ALockOfARequestEndsAlsoWhenItsFeatureFailsAtTheAnswer()
    {
        var request = new SemaphoreCallbackContainer<int>(static _ => throw new InvalidOperationException(), null, 7, 5);
        Assert.Throws<InvalidOperationException>(() => request.OnSuccess!(1));
        Step();
        Assert.False(IsActive(7, 5));
    }

    [Fact]
    public void AButtonTakesOverWhatTheFeatureWantsWhenItsLockIsGone()
    {
        var holder = new SceneObject("button", ui: true);
        var button = holder.AddComponent<Button>();
        var listener = holder.AddComponent<SemaphoreButtonListener>();
        var clicks = 0;
        listener.SubscribeToEvent(() => clicks++);
        listener.SetSemaphoreIdentifiers(7, 5);
        button.Clicked.Invoke();

        RaiseSemaphore(7, 5, -1);
        Assert.False(button.Interactable);
        button.Clicked.Invoke();
        Assert.Equal(1, clicks);

        listener.Interactable = false;
        ClearSemaphore(listener);
        Step();
        Assert.False(button.Interactable);
        listener.Interactable = true;
        Assert.True(button.Interactable);
    }
}
