/*
 * Tests time-driven code against a clock moved by hand. The scheduler tests move it through Tick
 * and compare the names that the tasks write into `started`. The others set the clock, step the
 * loop where a new time must show, and read DateTimeUtils or a RequestCache. xUnit builds a new
 * instance for each test, so the fields start fresh.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Xunit;

namespace Orvex.Client.Tests.Net;

public class SchedulerTests : IDisposable
{
    readonly ManualTime time = new();
    readonly Scheduler scheduler = new();
    readonly List<string> started = new();

    [Fact]
    public void Work_starts_when_due_and_not_again_before_it_is_finished()
    {
        Action finish = null!;
        // Keeps the callback without calling it, so this run stays open until the test calls
        // `finish`.
        scheduler.AddPeriodicTask("sync", 10, done => { started.Add("sync"); finish = done; }, true);
        // The periodic task already holds this name, so this one must not start, although 15 s is
        // passed below.
        scheduler.ScheduleTask("sync", time.Now.AddSeconds(15), _ => started.Add("dropped"));
        scheduler.ScheduleTask("news", time.Now.AddSeconds(12), _ => started.Add("news"));
        // A time that has already passed is not caught up on.
        scheduler.ScheduleTask("past", time.Now.AddSeconds(-1), _ => started.Add("past"));

        Tick(0.1);
        Assert.Equal(["sync"], started);
        Tick(11);
        // Now at 12.1 s: news is due, while sync, whose 10 s are over, is held back by its open
        // run.
        Tick(1);
        Tick(4);
        Assert.Equal(["sync", "news"], started);
        // The pause does not count from the start at 0.1 s: after this finish at 16.1 s nothing
        // runs at 17.1 s, but sync does at 27.1 s.
        finish();
        Tick(1);
        Assert.Equal(["sync", "news"], started);
        Tick(10);
        Assert.Equal(["sync", "news", "sync"], started);

        scheduler.CLearAllTasks();
        Tick(100);
        Assert.Equal(3, started.Count);
    }

    [Fact]
    public void Work_that_fails_stops_neither_others_nor_itself()
    {
        using var log = new RecordedLog();
        // Throws without calling its callback, yet must run again a period later and must not keep
        // sync from the same tick.
        scheduler.AddPeriodicTask("broken", 10, _ => { started.Add("broken"); throw new InvalidOperationException("broken"); }, true);
        scheduler.AddPeriodicTask("sync", 10, done => { started.Add("sync"); done(); }, true);
        Tick(1);
        Tick(11);
        Assert.Equal(["broken", "sync", "broken", "sync"], started);
        Assert.Equal(["broken", "broken"], log.Lines);
    }

    [Fact]
    public void A_clock_that_is_set_back_does_not_stop_the_heartbeat()
    {
        scheduler.AddPeriodicTask("heartbeat", 10, done => { started.Add("heartbeat"); done(); }, true);
        Tick(1);
        // A due time kept on the old clock would now lie an hour ahead.
        Tick(-3600);
        Tick(11);
        Assert.Equal(2, started.Count);
    }

    [Fact]
    public void The_servers_clock_is_that_of_the_shortest_round_trip()
    {
        DateTime now = time.Now;
        // The offset is the mean of both ways: (5 + (5 - 2)) / 2 = 4 s, over a round trip of 2 s.
        // The next call gives 5.5 s over 3 s and is ignored.
        DateTimeUtils.UpdateServerTime(now, now.AddSeconds(5), now.AddSeconds(5), now.AddSeconds(2));
        DateTimeUtils.UpdateServerTime(now, now.AddSeconds(7), now.AddSeconds(7), now.AddSeconds(3));
        Assert.Equal(now.AddSeconds(4), DateTimeUtils.UtcNow);
        DateTimeUtils.UpdateServerTime(now, now.AddSeconds(8), now.AddSeconds(8), now);
        // The better measurement, 8 s with no round trip, shows only once the loop has stepped.
        Assert.Equal(now.AddSeconds(4), DateTimeUtils.UtcNow);
        Loop.Step(0.1f);
        Assert.Equal(now.AddSeconds(8), DateTimeUtils.UtcNow);
        DateTimeUtils.ResetDelta();
        Assert.Equal(now, DateTimeUtils.UtcNow);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void After_a_clock_was_set_the_best_measurement_counts_no_more(int hoursOfTheDevice, int hoursOfTheServer)
    {
        DateTime now = time.Now;
        DateTimeUtils.UpdateServerTime(now, now, now, now);
        time.Now += TimeSpan.FromHours(hoursOfTheDevice);
        DateTime servers = now.AddHours(hoursOfTheServer);
        Loop.Step(0.1f);
        // This round trip of 1 s is worse than the earlier one of 0 s, but counts because a clock
        // has jumped. Half the trip explains the -0.5 below.
        DateTimeUtils.UpdateServerTime(time.Now, servers, servers, time.Now.AddSeconds(1));
        Loop.Step(0.1f);
        Assert.Equal(servers.AddSeconds(-0.5), DateTimeUtils.UtcNow);
    }

    /// <summary>
    /// Day 3 is Wednesday. On Thursday the 3rd this week's time is over, so onlyFuture moves it on
    /// by seven days.
    /// </summary>
    [Theory]
    [InlineData("2030-01-03T19:00", true, "2030-01-09T18:30")]
    [InlineData("2030-01-03T19:00", false, "2030-01-02T18:30")]
    [InlineData("2030-01-01T01:00", true, "2030-01-02T18:30")]
    public void A_weekly_time_lies_in_this_week_or_the_next(string now, bool onlyFuture, string expected)
    {
        time.Now = DateTime.Parse(now);
        Assert.Equal(DateTime.Parse(expected), DateTimeUtils.GetUTCDateTimeForSchedule(3, 18, 30, onlyFuture));
    }

    [Fact]
    public void Answers_are_good_for_a_while()
    {
        var cache = new RequestCache<int, string>(TimeSpan.FromSeconds(15), 3);
        cache.CacheValue(1, "one");
        time.Now = time.Now.AddSeconds(14.9);
        Loop.Step(0.1f);
        Assert.True(cache.TryGetValue(1, out _));
        cache.CacheValue(2, "two");
        time.Now = time.Now.AddSeconds(0.1);
        Loop.Step(0.1f);
        // At 15 s the entry no longer counts, but its old value is still handed out.
        Assert.False(cache.TryGetValue(1, out string? old));
        Assert.Equal("one", old);
        // One expired key is enough to get no dictionary at all.
        Assert.False(cache.TryGetValues([1, 2], out Dictionary<int, string>? none));
        Assert.Null(none);
        // Makes the old value count again without storing it anew; the doubled key below gives one
        // entry.
        cache.SetCacheValid(1);
        Assert.True(cache.TryGetValues([1, 2, 1], out Dictionary<int, string>? both));
        Assert.Equal(2, both.Count);
    }

    public void Dispose() => time.Dispose();

    void Tick(double seconds)
    {
        // The clock moves first, so that loop and scheduler see the new time. Negative seconds set
        // it back.
        time.Now = time.Now.AddSeconds(seconds);
        Loop.Step(0.1f);
        scheduler.Tick();
    }
}
