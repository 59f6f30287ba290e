using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Client.Tests.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Xunit;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using Events = Vantro.OrvexPlatform.Models.Events;

namespace Vantro.Client.Tests.Model;

/// <summary>Events as the server sends them, one reply after the other.</summary>
public sealed class EventModelTests : EngineTest
{
    private static readonly DateTime s_now = DateTimeUtils.UtcNow;

    private readonly GSServiceRegistry _services = new();
    private readonly TournamentServiceDataContainer _container = new(evaluateRewards: false);
    private readonly TournamentsEventContainer _news = new();

    /// <summary>Announced, started, scored and shown until so many hours from now.</summary>
    [Theory]
    [InlineData(1, 2, 3, 4, true, false, "Waiting")]
    [InlineData(-1, 1, 2, 3, false, false, "Upcoming")]
    [InlineData(-1, 1, 2, 3, true, false, "Upcoming")]
    [InlineData(-2, -1, 1, 2, false, false, "Open")]
    [InlineData(-2, -1, 1, 2, true, false, "Joined")]
    [InlineData(-3, -2, -1, 1, true, false, "Closed")]
    [InlineData(-4, -3, -2, -1, true, false, "Expired")]
    [InlineData(-2, -1, 1, 2, true, true, "NotPermittedToJoin")]
    public void TheClockDecidesWhatItIsNow(int announced, int starts, int closes, int expires, bool takesPart, bool isForbidden, string state)
    {
        var model = Event("hunt", 1);
        model.Schedule = new EventSchedule { Announce = Stamp(announced), Start = Stamp(starts), Display = Stamp(closes), End = Stamp(expires) };
        model.EntryData = new EventEntryData { IsRegistered = takesPart, JoinForbidden = isForbidden ? JoinForbidden.EventInProgress : JoinForbidden.None };
        Take([0], model);
        Evaluate();
        Assert.Equal(state, Known("hunt").Schedule.CurrentState.ToString());
    }

    /// <summary>Screens hold the object. Nothing of an older reply stays, not even what isn't sent because it is empty.</summary>
    [Fact]
    public void TheSameObjectFollowsAllThatTheServerSays()
    {
        var older = Event("hunt", 1);
        (older.GroupName, older.CategoryGroupId) = ("lanes", "deeds");
        older.MetaData.MergeFrom(new EventMetadata { CanShowcase = true, Priority = 5, IconAssetId = "icon", ScoringInfo = { new EventScoringInfo { Id = 1 } } });
        older.EntryData = new EventEntryData { IsRegistered = true, CanClaim = true, LastClaimedRewardIndex = 1 };
        Take([0], older);
        var model = Known("hunt");
        Assert.Equal((true, true, 3, 1), (model.IsPromoted, model.IsRewardClaimable, model.Tiers.Count, model.ScoringObjectives.Count));

        var newer = Event("hunt", 1);
        newer.Segments[0].Rewards.RemoveAt(2);
        Take([0], newer);
        Assert.Same(model, Known("hunt"));
        Assert.Equal((false, false, 2, 0, 0), (model.IsPromoted, model.IsRewardClaimable, model.Tiers.Count, model.ScoringObjectives.Count, model.LastClaimedRewardIndex));
    }

    /// <summary>Three steps at 10, 50 and 100 points, the highest first on the screen: * claimed, ! to be claimed, + under way, - not yet.</summary>
    [Theory]
    [InlineData(0, -1, "--+")]
    [InlineData(10, -1, "-+!")]
    [InlineData(60, -1, "+!!")]
    [InlineData(60, 0, "+!*")]
    [InlineData(60, 1, "+**")]
    [InlineData(100, 1, "!**")]
    [InlineData(500, 2, "***")]
    public void PointsAndClaimsDecideWhatEachStepIs(int points, int claimed, string steps)
    {
        var model = Event("hunt", 1);
        model.Ranking = new EventRank { ScoreDouble = points };
        model.EntryData = new EventEntryData { IsRegistered = true, CanClaim = true, LastClaimedRewardIndex = claimed };
        Take([0], model);
        Evaluate();
        Assert.Equal(steps, string.Concat(Known("hunt").Tiers.Select(static tier => tier.CurrentState switch
        {
            TournamentTierState.Complete => '*',
            TournamentTierState.ReadyToCollect => '!',
            TournamentTierState.Active => '+',
            _ => '-'
        })));
    }

    [Fact]
    public void ANewRoundBeginsWithNothing()
    {
        var told = new List<ITournament>();
        TournamentStaticEvents.OnRoundStartedEvent += (_, rounds) => told.AddRange(rounds);
        var model = Event("hunt", 1);
        (model.Ranking, model.EntryData) = (new EventRank { ScoreDouble = 70 }, new EventEntryData { IsRegistered = true, LastClaimedRewardIndex = 1 });
        Take([0], model);
        Evaluate();
        _news.FireEvents();
        Assert.Empty(told);

        var next = Event("hunt", 2);
        next.EntryData.LastClaimedRewardIndex = -1;
        Take([0], next);
        Evaluate();
        _news.FireEvents();
        Assert.Equal([Known("hunt")], told);
        Assert.Equal((0, TournamentState.Open), (Known("hunt").PointsAccumulated, Known("hunt").Schedule.CurrentState));
        TournamentStaticEvents.OnRoundStartedEvent = default;
    }

    /// <summary>Of the categories that a reply covers, what it doesn't list is over. What makes no sense stands in nobody's way.</summary>
    [Fact]
    public void ABrokenEventIsLeftOutAndOneThatIsGoneIsForgotten()
    {
        Take([0, 5], Event("hunt", 1), Event("race", 1), Event("season", 1, EventCategories.BattlePassSeason));
        var broken = Event("broken", 1);
        broken.Schedule = null;
        Take([0], broken, Event("hunt", 1));
        Assert.Equal(["hunt"], Keys(EventCategories.Standard));
        Assert.Equal(["season"], Keys(EventCategories.BattlePassSeason));
        Assert.Contains("broken", Assert.Single(Log.Lines));
    }

    /// <summary>Pushes and replies overtake each other.</summary>
    [Fact]
    public void OnlyLaterWordOfPointsCounts()
    {
        Take([0], Event("hunt", 1));
        Tell("hunt", 60, 2);
        Tell("hunt", 20, 1);
        Tell("race", 99, 3);
        Assert.Equal((60, true), (Known("hunt").PointsAccumulated, Known("hunt").IsRewardClaimable));
    }

    /// <summary>Whoever has joined an alliance stands in its row.</summary>
    [Fact]
    public void PointsOfAnotherRowAreNoGain()
    {
        Take([0], Event("hunt", 1));
        Tell("hunt", 2020, 1, "11");
        Assert.Equal(0, Known("hunt").LocalPlayer!.ScoreDelta);
        Tell("hunt", 2025, 2, "11");
        Assert.Equal(5, Known("hunt").LocalPlayer!.ScoreDelta);
    }

    [Fact]
    public void APrizeIsToldAlsoWhileAnotherWaits()
    {
        var told = new List<int>();
        TournamentStaticEvents.OnClaimableTournamentRewardEvent += hunt => told.Add((int)hunt.LocalPlayer!.ScoreDouble);
        Take([0], Event("hunt", 1));
        foreach (var (points, hour) in (ReadOnlySpan<(int, int)>)[(10, 1), (40, 2), (60, 3), (70, 4)])
        {
            Tell("hunt", points, hour);
            Evaluate();
            _news.FireEvents();
        }

        Assert.Equal([10, 60], told);
        TournamentStaticEvents.OnClaimableTournamentRewardEvent = default;
    }

    private static EventModel Event(string key, int round, EventCategories? category = null) => new()
    {
        ConfigId = key,
        Category = category ?? EventCategories.Standard,
        Source = "generic::player",
        PlacementType = PlacementType.Milestone,
        Schedule = new EventSchedule { RoundNumber = round, Announce = Stamp(-2), Start = Stamp(-1), Display = Stamp(1), End = Stamp(2) },
        MetaData = new EventMetadata(),
        EntryData = new EventEntryData(),
        Segments = { new EventSegment { Rewards = { Step(10), Step(50), Step(100) } } }
    };

    private static EventReward Step(long at) => new() { Position = { 0, at }, Type = "resource_2", Amount = 1 };

    private static Timestamp Stamp(int hours) => Timestamp.FromDateTime(s_now.AddHours(hours));

    private EventModel Known(string key) => _container.TryGetCategory(EventCategories.Standard, out var events) ? events.Single(model => model.ConfigId == key) : throw new KeyNotFoundException(key);

    private List<string> Keys(EventCategories category) => _container.TryGetCategory(category, out var events) ? [.. events.Select(static model => model.ConfigId)] : [];

    private void Evaluate() => _container.EvaluateInternalCache(EventCategories.Standard, _news, _services, 0.3f, out _);

    private void Take(int[] categories, params EventModel[] events)
    {
        Receive(EntityGroup.Types.Type.EventsModel, new Events { Categories = { categories }, Tournaments = { events } });
        Assert.True(_container.UpdateInternalCache(_services, _news, out var covered));
        Assert.Equal(categories.Sum(static category => 1L << category), (long)covered.Value);
    }

    private void Tell(string key, double points, int hour, string row = "") => Receive(EntityGroup.Types.Type.EventNotification, new Notifications
    {
        TournamentNotifications =
        {
            new EventNotification { ConfigId = key, Modified = Stamp(hour), PlayerRank = new EventRank { Id = row, ScoreDouble = points },
                EntryData = new EventEntryData { IsRegistered = true, CanClaim = true } }
        }
    });

    private void Receive(EntityGroup.Types.Type type, IMessage record) => _container.ParseBinaryObject(new EntityGroup { Type = type, Group = record.ToByteString() }, true);
}
