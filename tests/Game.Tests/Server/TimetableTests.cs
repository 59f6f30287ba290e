using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.Data.Sqlite;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What is to happen later happens once, in order, whatever the clock and the server did meanwhile.</summary>
public sealed class TimetableTests : IDisposable
{
    private readonly SteppedTime _time = new();
    private readonly Diary _diary = new();
    private readonly LocalServerOptions _options;

    public TimetableTests() => _options = new() { DataFolder = Directory.CreateTempSubdirectory("orvex-due-").FullName, Time = _time };

    [Fact]
    public void AThingDueInAnHourFallsDueOnceAfterTheClockMovedOrTheServerWasDown()
    {
        Run((timetable, clock, database) => database.InTransaction(() =>
        {
            timetable.Set<Diary>("second", clock.Now.AddMinutes(50));
            timetable.Set<Diary>("late", clock.Now.AddHours(1));
            timetable.Set<Diary>("never", clock.Now.AddHours(1));
            timetable.Drop<Diary>("never");
            timetable.Set<Diary>("first", clock.Now.AddHours(3));
            timetable.Set<Diary>("first", clock.Now.AddMinutes(40));
        }));
        Assert.Empty(_diary.Entries);

        _time.Advance(3000);
        Run((timetable, clock, database) =>
        {
            Assert.Equal(["first", "second"], _diary.Entries);
            database.InTransaction(() => clock.Move(TimeSpan.FromHours(1)));
            _time.Advance(0);
            Assert.Equal(["first", "second", "late"], _diary.Entries);
        });
        Run((_, _, _) => Assert.Equal(3, _diary.Entries.Count));
    }

    /// <summary>Also one that the tables refuse: it would come again with every request.</summary>
    [Theory]
    [InlineData("on purpose")]
    [InlineData("UNIQUE")]
    public void AFaultLeavesNothingBehindAndTheRestGoesOn(string fault)
    {
        Run((timetable, clock, database) =>
        {
            database.InTransaction(() => new[] { "a", "fault", "b" }.ToList().ForEach(name => timetable.Set<Diary>(name, clock.Now.AddSeconds(10))));
            _diary.Fail = () =>
            {
                database.Run($"delete from due");
                database.Run($"insert into table_change (name) values ({fault})");
                database.Run($"insert into table_change (name) values ({(fault == "UNIQUE" ? fault : "another")})");
                throw new InvalidOperationException(fault);
            };
            _time.Advance(10);
            Assert.Equal(["a", "b"], _diary.Entries);
        });
        Assert.Contains(fault, File.ReadAllText(Path.Combine(_options.DataFolder, "logs", "server.log")));
    }

    /// <summary>The task comes again when the store takes something; until then the time goes on for all others.</summary>
    [Fact]
    public void WhatAFullDiskStopsHoldsNoTimeBack() => Run((timetable, clock, database) =>
    {
        database.InTransaction(() => timetable.Set<Diary>("fault", clock.Now.AddSeconds(10)));
        _diary.Fail = static () => throw new SqliteException("full", 13);
        _time.Advance(12);
        Assert.Equal(clock.Now, clock.Moment);
        _diary.Fail = static () => { };
        _time.Advance(10);
        Assert.Equal(["fault"], _diary.Entries);
    });

    /// <summary>One bit is enough for it, and all requests wait for what is due.</summary>
    [Theory]
    [InlineData("0026")]
    [InlineData("2026-!")]
    public void ADamagedTimeHoldsNothingUp(string damaged) => Run((timetable, clock, database) =>
    {
        database.InTransaction(() =>
        {
            timetable.Set<Diary>("damaged", clock.Now.AddMinutes(1));
            database.Run($"update due set time = {damaged}");
            timetable.Set<Diary>("next", clock.Now.AddMinutes(2));
        });
        _time.Advance(121);
        timetable.CatchUp();
        Assert.Contains("next", _diary.Entries);
    });

    /// <summary>A fight that ends in 2830 would never end.</summary>
    [Theory]
    [InlineData("2830-01-01T00:10:00.000")]
    [InlineData("2:30-01-01T00:10:00.000")]
    public void WhatIsDueInHundredsOfYearsFallsDueAtTheNextStart(string damaged)
    {
        Run((timetable, clock, database) => database.InTransaction(() =>
        {
            timetable.Set<Diary>("damaged", clock.Now.AddMinutes(10));
            database.Run($"update due set time = {damaged}");
            timetable.Set<Diary>("in 200 days", clock.Now.AddDays(200));
        }));
        Run((_, _, _) => Assert.Equal(["damaged"], _diary.Entries));
    }

    /// <summary>Everything would fall due at once, and all sessions end. One letter that is none would even send the store back to its copy.</summary>
    [Theory]
    [InlineData("2830-01-01T00:00:00.000")]
    [InlineData("2:30-01-01T00:00:00.000")]
    public void OneDamagedTimeOfAReplyMovesNoClock(string damaged)
    {
        Run((_, clock, database) => database.InTransaction(() =>
        {
            var answers = new Answers(database, clock);
            answers.Keep("damaged", Reply.Empty);
            database.Run($"update first_reply set given = {damaged}");
            answers.Keep("second", Reply.Empty);
            answers.Keep("third", Reply.Empty);
        }));
        Run((_, clock, database) =>
        {
            new Answers(database, clock).Find("");
            Assert.Equal(2030, clock.Now.Year);
        });
    }

    [Fact]
    public void AMachineWhoseClockIsSetBackHoldsNothingUp()
    {
        Run((timetable, clock, database) =>
        {
            database.InTransaction(() => timetable.Set<Diary>("soon", clock.Now.AddMinutes(10)));
            _time.SetClock(-TimeSpan.FromDays(1));
            _time.Advance(601);
            timetable.CatchUp();
            Assert.Equal(["soon"], _diary.Entries);

            // The next start goes on from what was answered last.
            database.InTransaction(() =>
            {
                timetable.Set<Diary>("later", clock.Now.AddMinutes(10));
                new Answers(database, clock).Keep("request", Reply.Empty);
            });
        });
        Run((timetable, clock, database) =>
        {
            _ = new Answers(database, clock);
            _time.Advance(601);
            timetable.CatchUp();
            Assert.Equal(["soon", "later"], _diary.Entries);
        });
    }

    /// <summary>It takes a month to catch up.</summary>
    [Fact]
    public void WhatIsDueDoesntWaitForAMachineWhoseClockWasLongAhead()
    {
        Keep("ahead", TimeSpan.FromDays(30));
        Keep("right again", TimeSpan.Zero);
        _time.Advance(3600);
        Run((timetable, clock, database) =>
        {
            _ = new Answers(database, clock);
            timetable.CatchUp();
            Assert.Equal(["ahead", "right again"], _diary.Entries);

            // The machine sleeps with the game open: for an hour, and until it has nearly caught up.
            foreach (var sleep in new[] { TimeSpan.FromHours(1), TimeSpan.FromDays(29.5) })
            {
                var before = clock.Now;
                _time.SetClock(sleep);
                Assert.Equal(before + sleep, clock.Now);
            }
        });

        // Some machines begin in the past, until the network tells them the time. That is no time that went by.
        Keep("in 2020", -TimeSpan.FromDays(3650));
        Run((_, clock, database) =>
        {
            new Answers(database, clock).Find("");
            Assert.InRange(clock.Now, _time.GetUtcNow().UtcDateTime, _time.GetUtcNow().UtcDateTime.AddDays(31));
        });

        void Keep(string name, TimeSpan off)
        {
            _time.SetClock(off);
            Run((timetable, clock, database) => database.InTransaction(() =>
            {
                var answers = new Answers(database, clock);
                _time.Advance(1);
                answers.Keep(name, Reply.Empty);
                timetable.Set<Diary>(name, clock.Now.AddMinutes(10));
            }));
            _time.SetClock(-off);
        }
    }

    /// <summary>Whoever came back when the machine had just caught up found nothing done.</summary>
    [Theory, InlineData(2.9), InlineData(3.1), InlineData(10)]
    public void AnAbsenceCountsAlsoWhereTheClockWasAheadOnceForLess(double days)
    {
        var left = DateTime.MinValue;
        foreach (var lead in new[] { TimeSpan.FromDays(3), TimeSpan.Zero })
        {
            _time.SetClock(lead);
            Run((_, clock, database) => database.InTransaction(() =>
            {
                var answers = new Answers(database, clock);
                _time.Advance(1);
                answers.Keep($"{lead}", Reply.Empty);
                left = clock.Now;
            }));
            _time.SetClock(-lead);
        }

        _time.Advance(days * 24 * 3600);
        Run((_, clock, database) =>
        {
            new Answers(database, clock).Find("");
            Assert.InRange((clock.Now - left).TotalDays, days - 0.001, days + 0.001);

            // The machine sleeps as long with the game open.
            _time.SetClock(TimeSpan.FromDays(days));
            Assert.InRange((clock.Now - left).TotalDays, 2 * days - 0.001, 2 * days + 0.001);
        });
    }

    [Fact]
    public void AMachineWhoseClockIsPutRightAgainTellsTheTrueTime()
    {
        var reached = DateTime.MinValue;
        Run((_, clock, database) => database.InTransaction(() =>
        {
            new Answers(database, clock).Keep("request", Reply.Empty);
            reached = clock.Now;
        }));
        _time.SetClock(-TimeSpan.FromHours(1));
        Run((_, clock, database) =>
        {
            new Answers(database, clock).Find("");
            Assert.Equal(reached, clock.Now);
            _time.SetClock(TimeSpan.FromHours(1));
            Assert.Equal(reached, clock.Now);
        });
        Run((_, clock, database) =>
        {
            new Answers(database, clock).Find("");
            Assert.Equal(reached, clock.Now);
        });
    }

    /// <summary>Who has asked little isn't made to pay for it.</summary>
    [Fact]
    public void WhoGivesOrdersWithoutAPauseLosesHisOwnOldestReplies() => Run((_, clock, database) => database.InTransaction(() =>
    {
        var answers = new Answers(database, clock);
        answers.Keep("first", Reply.Empty, "A");
        var reply = Reply.Text(new string('x', 100_000));
        for (var i = 0; i < 400; i++)
        {
            _time.Advance(0.1);
            answers.Keep($"{i}", reply, "B");
        }

        Assert.NotNull(answers.Find("first"));
        Assert.NotNull(answers.Find("399"));
        Assert.Null(answers.Find("0"));
        Assert.InRange(database.One($"select sum(length(body)) from first_reply", static row => row.GetInt64(0)), Answers.Most / 2, Answers.Most);
    }));

    [Fact]
    public void RepliesThatGrewOldMakeRoomForNewOnes() => Run((_, clock, database) => database.InTransaction(() =>
    {
        var (answers, reply) = (new Answers(database, clock), Reply.Text(new string('x', 1024 * 1024)));
        Keep(0, 15);
        _time.Advance(TimeSpan.FromHours(23).TotalSeconds);
        Keep(15, 31);
        _time.Advance(TimeSpan.FromHours(2).TotalSeconds);
        Keep(31, 34);
        Assert.All(Enumerable.Range(15, 19), i => Assert.NotNull(answers.Find($"{i}")));

        void Keep(int first, int end)
        {
            for (var i = first; i < end; i++)
            {
                answers.Keep($"{i}", reply, "lark");
            }
        }
    }));

    /// <summary>Or a guest with many accounts would make a player pay twice for an order whose reply was lost.</summary>
    [Fact]
    public void WhereVeryManyHaveALittleEachKeepsHisLastReplies() => Run((_, clock, database) => database.InTransaction(() =>
    {
        var (answers, reply) = (new Answers(database, clock), Reply.Text(new string('x', 4000)));
        for (var i = 0; i < 3; i++)
        {
            answers.Keep($"mine {i}", reply, "lark");
        }

        for (var i = 0; i < 12_000; i++)
        {
            _time.Advance(0.001);
            answers.Keep($"{i}", reply, $"{i % 6000}");
        }

        Assert.All(Enumerable.Range(0, 3), i => Assert.NotNull(answers.Find($"mine {i}")));
    }));

    public void Dispose() => Directory.Delete(_options.DataFolder, recursive: true);

    private void Run(Action<Timetable, ServerClock, Database> play)
    {
        using var database = new Database(_options);
        var clock = new ServerClock(_options, database);
        using var log = new ServerLog(_options, clock);
        using var timetable = new Timetable(database, clock, log);
        timetable.Start([_diary]);
        play(timetable, clock, database);
    }

    private sealed class Diary : IDue
    {
        public List<string> Entries { get; } = [];

        public Action Fail { get; set; } = () => { };

        public void FallDue(Subject subject, DateTime due)
        {
            if (subject.Text == "fault")
            {
                Fail();
            }

            Entries.Add(subject);
        }
    }
}
