using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Session;

public class EventHubTests : EngineTest
{
    readonly List<string> heard = new();

    void First(long id) => heard.Add($"first {id}");
    void Second(long id) => heard.Add($"second {id}");
    void Fail(long id) => throw new InvalidOperationException("broken");

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void AListenerIsHeldOnceAndMovesToTheEndWhenItJoinsAgain(int others)
    {
        for (var i = 0; i < others; i++)
            SystemEvents.ActiveSystemChangedEvent += new List<long>().Add;
        SystemEvents.ActiveSystemChangedEvent += First;
        SystemEvents.ActiveSystemChangedEvent += Second;
        SystemEvents.ActiveSystemChangedEvent += First;
        SystemEvents.TriggerActiveSystemChangedEvent(7);
        SystemEvents.ActiveSystemChangedEvent -= Second;
        SystemEvents.TriggerActiveSystemChangedEvent(8);
        SystemEvents.ActiveSystemChangedEvent = default;
        SystemEvents.TriggerActiveSystemChangedEvent(9);

        Assert.Equal(["second 7", "first 7", "first 8"], heard);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void NewsReachWhoListensAndNobodyElse(int others)
    {
        var news = new HubEvent<long>();
        for (var i = 0; i < others; i++)
            news += new List<long>().Add;
        var leaving = new SceneObject("leaving").AddComponent<Ear>();
        leaving.Heard = heard;
        news += Fail;
        news += _ => news -= Second;
        news += Second;
        news += _ => EngineObject.DestroyNow(leaving);
        news += leaving.Hear;
        news += _ => news += Late;
        news += First;

        news.Raise(1);
        news.Raise(2);

        Assert.Equal(["first 1", "first 2", "late 2"], heard);
        Assert.Equal(["broken", "broken"], Log.Lines);

        void Late(long id) => heard.Add($"late {id}");
    }

    [Fact]
    public void WhatIsHeardForAWhileEndsWithIt()
    {
        var source = new Source();
        var component = new SceneObject("component").AddComponent<WhileEnabled>();
        (component.Source, component.Heard) = (source, heard);
        component.Enabled = false;
        source.News.Raise(1);
        component.Enabled = true;
        source.News.Raise(2);
        component.Enabled = false;

        var part = new SceneObject("part").AddComponent<WhileHanded>();
        part.Heard = heard;
        part.BindDataContext(null, source);
        source.News.Raise(3);
        var next = new Source();
        part.BindDataContext(null, next);
        source.News.Raise(4);
        next.News.Raise(5);
        part.ReleaseDataContext();
        next.News.Raise(6);

        // A scene ends with its screens open.
        var model = new DirtyFlagsObservable(enableImmediateMode: true);
        var screen = new SceneObject("screen").AddComponent<CanvasController>();
        var controller = screen.SceneObject.AddComponent<WhileShown>();
        (controller.Model, controller.Heard) = (model, heard);
        screen.Show();
        model.SetFlag(7);
        EngineObject.DestroyNow(screen.SceneObject);
        model.SetFlag(8);

        Assert.Equal(["enabled 2", "handed 3", "handed 5", "shown 7"], heard);
        Assert.Equal((0, 0), (source.News.Count, next.News.Count));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void AnEventThatNobodyJoinsAnyMoreLetsGoOfTheDestroyed(int others)
    {
        var source = new Source();
        for (var i = 0; i < others; i++)
            source.News += new List<long>().Add;
        var leaving = new SceneObject("leaving").AddComponent<Ear>();
        source.News += leaving.Hear;
        EngineObject.DestroyNow(leaving);
        JoinedNews.ForgetDestroyed();
        Assert.Equal(others, source.News.Count);
    }

    [Fact]
    public void WhoeverClearsAnEventWhileItIsRaisedIsTheLastToHear()
    {
        SystemEvents.ActiveSystemChangedEvent += _ => SystemEvents.ActiveSystemChangedEvent = default;
        SystemEvents.ActiveSystemChangedEvent += First;
        SystemEvents.TriggerActiveSystemChangedEvent(1);
        Assert.Empty(heard);
        Assert.Empty(Log.Lines);
    }

    /// <summary>It is told to the game's log, which hides secrets, and not to the engine's.</summary>
    [Fact]
    public void AListenerOfATypeOfItsOwnThatFailsKeepsTheNewsFromNobody()
    {
        var news = new News<Predicate<long>>();
        Predicate<long> leaving = id => throw new InvalidOperationException("never told");
        news += _ =>
        {
            news -= leaving;
            throw new InvalidOperationException("broken");
        };
        news += leaving;
        var last = 0L;
        news += id => (last = id) > 0;
        news.RaiseBy(static listener => listener(7));
        Assert.Equal(7, last);
        Assert.Equal(["broken"], Log.Lines);
    }

    [Fact]
    public void ARaiseCostsNoMemory()
    {
        var sum = 0L;
        var news = new HubEvent<long>();
        for (var i = 0; i < 10; i++)
        {
            var factor = i;
            news += id => sum += id * factor;
        }

        news.Raise(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            news.Raise(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(45 * 101, sum);
    }

    [Fact]
    public void WhoJoinsTheNewsOfJobsWhileTheyAreToldHearsThemToo()
    {
        JobEvents.UserJobsStateChangedEvent += _ => throw new InvalidOperationException("broken");
        JobEvents.UserJobsStateChangedEvent += _ => JobEvents.UserJobsStateChangedEvent += Late;
        JobEvents.TriggerUserJobsStateChangedEvent([]);
        JobEvents.UserJobsStateChangedEvent = default;

        Assert.Equal(["late"], heard);
        Assert.Equal("broken", Assert.Single(Log.Lines));

        void Late(List<IJob> jobs) => heard.Add("late");
    }

    [Fact]
    public void AListenerOfJobsThatLeavesHidesTheNewsFromNobody()
    {
        JobEvents.UserJobsStateChangedEvent += Once;
        JobEvents.UserJobsStateChangedEvent += Always;
        JobEvents.TriggerUserJobsStateChangedEvent([]);
        JobEvents.TriggerUserJobsStateChangedEvent([]);
        JobEvents.UserJobsStateChangedEvent = default;
        Assert.Equal(["once", "always", "always"], heard);

        void Always(List<IJob> jobs) => heard.Add("always");

        void Once(List<IJob> jobs)
        {
            heard.Add("once");
            JobEvents.UserJobsStateChangedEvent -= Once;
        }
    }

    [Fact]
    public void ABatchThatAListenerFailsOnIsNotAnnouncedAgain()
    {
        var container = new ConsumableEventsContainer();
        ConsumableEvents.ConsumableActivatedEvent += First;
        ConsumableEvents.ConsumableActivatedEvent += Fail;
        container.AddToConsumableActivated(1);
        container.AddToConsumableActivated(1);

        container.FireEvents();
        ConsumableEvents.ConsumableActivatedEvent -= Fail;
        container.FireEvents();
        container.AddToConsumableActivated(2);
        container.FireEvents();
        ConsumableEvents.ConsumableActivatedEvent -= First;

        Assert.Equal(["first 1", "first 2"], heard);
        Assert.Equal("broken", Assert.Single(Log.Lines));
    }

    [Fact]
    public void AnArmadaThatComesAndGoesIsAnnouncedAsWhatItWasLast()
    {
        var container = new ArmadaEventContainer { SkipRemovedAnimation = true };
        ArmadaEvents.SystemArmadasAddedEvent += Added;
        ArmadaEvents.SystemArmadasRemovedEvent += Removed;

        container.AddToSystemArmadasAdded(new ArmadaAttack { Id = 1 });
        container.AddToSystemArmadasRemoved(new ArmadaAttack { Id = 1 });
        container.AddToSystemArmadasAdded(new ArmadaAttack { Id = 2 });
        container.FireEvents();
        ArmadaEvents.SystemArmadasAddedEvent -= Added;
        ArmadaEvents.SystemArmadasRemovedEvent -= Removed;

        Assert.Equal(["removed 1 True", "added 2"], heard);

        void Added(ICollection<ArmadaAttack> armadas) => heard.Add($"added {armadas.Single().Id}");
        void Removed(ICollection<ArmadaAttack> armadas, bool skipAnimation) => heard.Add($"removed {armadas.Single().Id} {skipAnimation}");
    }

    [Fact]
    public void TheLastWinnerOfATerritoryHoldsAndNewsThatIsToldTwiceIsAnnouncedOnce()
    {
        var container = new TerritoryCaptureEventsContainer();
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent += Updated;
        TerritoryCaptureEvents.AlliancesJoinedTakeover += Joined;
        TerritoryCaptureEvents.TakeoverWinnerEvent += Won;

        container.AddToTakeoverWinnerData(new TakeoverWinner(1, 20, null));
        container.AddToTakeoverWinnerData(new TakeoverWinner(1, 30, null));
        container.AddToAllianceJoinedTakeoverData(1, 20);
        container.AddToAllianceJoinedTakeoverData(1, 30);
        container.AddToTerritoryTakeoversUpdated(new TerritoryTakeover { TerritoryId = 1 });
        container.AddToTerritoryTakeoversUpdated(new TerritoryTakeover { TerritoryId = 1 });
        container.FireEvents();
        container.FireEvents();
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent -= Updated;
        TerritoryCaptureEvents.AlliancesJoinedTakeover -= Joined;
        TerritoryCaptureEvents.TakeoverWinnerEvent -= Won;

        Assert.Equal(["takeover 1", "joined 1: 20, 30", "won 1: 30"], heard);

        void Updated(TerritoryTakeover takeover) => heard.Add($"takeover {takeover.TerritoryId}");
        void Joined(long territory, List<long> alliances) => heard.Add($"joined {territory}: {string.Join(", ", alliances)}");
        void Won(TakeoverWinner winner) => heard.Add($"won {winner.TerritoryId}: {winner.WinnerId}");
    }

    sealed class Source
    {
        public HubEvent<long> News;
    }

    sealed class WhileEnabled : Behaviour
    {
        public Source? Source;
        public List<string> Heard = [];

        protected override void OnEnabled()
        {
            if (Source != null)
                Hear(ref Source.News, OnNews);
        }

        void OnNews(long id) => Heard.Add($"enabled {id}");
    }

    sealed class WhileHanded : LocalViewController<object, Source>
    {
        public List<string> Heard = [];

        public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
        {
            base.BindDataContext(provider, dataContext);
            Hear(ref localContext.News, OnNews);
        }

        void OnNews(long id) => Heard.Add($"handed {id}");
    }

    sealed class WhileShown : ViewController<object>
    {
        public DirtyFlagsObservable? Model;
        public List<string> Heard = [];

        protected override void AboutToShow() => Hear(Model, OnChanged);

        void OnChanged(int flags) => Heard.Add($"shown {flags}");
    }

    sealed class Ear : Behaviour
    {
        public List<string> Heard = [];

        public void Hear(long id) => Heard.Add($"ear {id}");
    }
}
