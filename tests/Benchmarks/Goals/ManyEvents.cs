/*
 * Fills the client's own event containers with made-up events and rankings and measures what one
 * look at them costs in time and memory. Take feeds in messages as bytes, the two update calls
 * work them into the cache, and Look evaluates each category and fires what is new. The three
 * fields carry this state through all steps. Events have to come before rankings, whose ids are
 * looked up among them.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using Events = Vantro.OrvexPlatform.Models.Events;

namespace Orvex.Benchmarks.Goals;

/// <summary>Three times a second the game looks whether an event has begun, ended or has a prize.</summary>
public sealed class ManyEvents : IGoals
{
    const int Running = 60, Ranked = 10, Looks = 10000;
    const float Elapsed = 0.33f;

    readonly GSServiceRegistry _services = new();
    readonly TournamentServiceDataContainer _events = new(evaluateRewards: false);
    readonly TournamentsEventContainer _news = new();

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int looks = extent.Of(Looks);
        Take(EntityGroup.Types.Type.EventsModel, new Events { Tournaments = { Enumerable.Range(0, Running).Select(Make) }, Categories = { 0 } });
        _events.UpdateInternalCache(_services, _news, out _);
        for (var i = 0; i < Ranked; i++)
        {
            // Places 1 to 100 have scores from 999 down to 900, so the order by place is also that
            // by score.
            Take(EntityGroup.Types.Type.EventRanking,
                new EventRanking
                {
                    ConfigId = NameOf(i),
                    Ranks = { Enumerable.Range(1, 100).Select(static place => new EventRank { Id = $"{place}", Position = place, ScoreDouble = 1000 - place }) }
                });
            // The ranking goes to the event at the same index in the standard category, which must
            // therefore hold at least as many events as are ranked.
            _events.UpdateInternalRankings(_events.TryGetCategory(EventCategories.Standard, out var known) ? known[i].Id : 0, _news, _services, RankingFetchType.TopPlayers);
        }

        // As many looks again as are measured, but uncounted: they take the first-time work, such
        // as compiling methods and firing the news of the events just loaded.
        for (var i = 0; i < looks; i++)
            Look();
        // Counts this thread's bytes only, so what other threads allocate meanwhile doesn't show.
        long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < looks; i++)
            Look();
        var (time, allocated) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds / looks, GC.GetAllocatedBytesForCurrentThread() - bytes);
        yield return new($"Looking at {Running} events, {Ranked} of them with a list of 100", time, "ms", 0.1);
        // Divided as a double, since the limit is zero: 24 bytes over 10,000 looks are 0.0024,
        // which whole numbers would round down to none.
        yield return new("... while nothing happens", allocated / (double)looks, "bytes", 0);
    }

    void Look()
    {
        // Each look reports the same time as passed, whatever the clock says, so all of them ask
        // for the same work.
        for (var category = 0; category < EventCategories.Length; category++)
            _events.EvaluateInternalCache(category, _news, _services, Elapsed, out _);
        _news.FireEvents();
    }

    static string NameOf(int number) => $"event_{number}";

    /// <summary>
    /// Began an hour ago and ends in two days, so no event begins or ends while it is measured. The
    /// score of 120 lies in the second of five reward steps, which go from 0 to 100, 100 to 200 and
    /// on to 500.
    /// </summary>
    static EventModel Make(int number) => new()
    {
        ConfigId = NameOf(number),
        Source = "generic::player",
        PlacementType = PlacementType.Milestone,
        Schedule = new EventSchedule { Announce = At(-2), Start = At(-1), Display = At(24), End = At(48), RoundNumber = 1 },
        MetaData = new EventMetadata { IsAutoRegister = true },
        EntryData = new EventEntryData { IsRegistered = true, LastClaimedRewardIndex = -1 },
        Ranking = new EventRank { ScoreDouble = 120 },
        Segments = { new EventSegment { Rewards = { Enumerable.Range(1, 5).Select(static step => new EventReward { Position = { step * 100 - 100, step * 100 } }) } } }
    };

    static Timestamp At(int hours) => Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddHours(hours));

    /// <summary>
    /// Turns the message into bytes and has the container parse it, so the events go through its
    /// own reading instead of being set directly.
    /// </summary>
    void Take(EntityGroup.Types.Type type, IMessage message) => _events.ParseBinaryObject(new EntityGroup { Type = type, Group = message.ToByteString() }, false);
}
