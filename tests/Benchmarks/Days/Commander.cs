/*
 * Starts a server in a temporary folder on a stepped clock and plays one player on it. Play goes
 * in rounds: it catches up with the timetable, marks the player as present, lets the first habit
 * that gets something done act, and rests for as long as a thought takes. Habits and rests run
 * inside Count, which books what they change in wealth and experience under a source of the
 * current Day, until EndDay hands that day over. Habits give their orders through Try, which turns
 * a refusal into false and lets other failures end the run.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.Benchmarks.Days;

/// <summary>Somebody who plays on a server of their own, by habits, on a clock that nobody else moves.</summary>
sealed class Commander : IDisposable
{
    /// <summary>What it takes to look, to decide and to click.</summary>
    static readonly TimeSpan s_thought = TimeSpan.FromSeconds(15);

    /// <summary>How much of the commonest material one of each is worth.</summary>
    static readonly Dictionary<long, double> s_worth = new() { [2] = 1, [3] = 2, [4] = 5, [5] = 1, [6] = 1 };

    readonly string _folder = Directory.CreateTempSubdirectory("orvex-days-").FullName;
    readonly SteppedTime _time = new();
    readonly LocalServerHost _server;
    readonly Database _database;
    readonly List<IHabit> _habits;
    /// <summary>
    /// Kept for the whole run and not just for a day, so that a piece of news counts only on the
    /// day it is first told.
    /// </summary>
    readonly HashSet<string> _known = [];

    public Commander()
    {
        _server = LocalServerHost.Start(new LocalServerOptions { DataFolder = _folder, Time = _time, Seed = 1 });
        _database = Get<Database>();
        // A class joins in by implementing IHabit and needs a constructor without parameters.
        // Sorting by name gives a fixed order to start from, since reflection promises none.
        _habits = [.. typeof(IHabit).Assembly.GetTypes().Where(static type => type.IsClass && typeof(IHabit).IsAssignableFrom(type))
            .OrderBy(static type => type.Name).Select(static type => (IHabit)Activator.CreateInstance(type)!)];
        Player = _database.InTransaction(() => Get<AccountBook>().NewPlayer("commander", Player.FirstInstance, "Commander", "en"));
    }

    public Player Player { get; }

    public Day Day { get; private set; } = new();

    public DateTime Now => Get<ServerClock>().Now;

    /// <summary>When the player stops for now.</summary>
    public DateTime Leaves { get; private set; }

    public int Level => Get<ProfileBook>().Of(Player).Level;

    public T Get<T>() => _server.Get<T>();

    public void Play(TimeSpan time)
    {
        // Set before the first round, because habits compare it with Now to tell whether the
        // player is about to leave.
        Leaves = Now + time;
        while (Now < Leaves)
        {
            Get<Timetable>().CatchUp();
            // Neighbours do something only for those who are here.
            _database.InTransaction(() => Get<Presence>().AddTo(new GameReply(), Player));
            foreach (var habit in _habits.ToList())
                if (Count(habit.Source, () => _database.InTransaction(() => Try(() => habit.Do(this)))))
                {
                    // Whoever got something done goes to the end, so that the others are asked
                    // first next time: when B acts in A, B, C, the next round asks A, C, B.
                    _habits.Remove(habit);
                    _habits.Add(habit);
                    break;
                }
            // Also when no habit found anything to do, or the loop would never reach Leaves. Half
            // an hour makes 120 rounds of 15 seconds.
            Rest(s_thought);
        }
    }

    /// <summary>Time passes. What comes home meanwhile has been flown for.</summary>
    public void Rest(TimeSpan time) => Count(Source.Flying, () =>
    {
        _time.Advance(time.TotalSeconds);
        Get<Timetable>().CatchUp();
        return true;
    });

    public Day EndDay()
    {
        var day = Day;
        Day = new();
        return day;
    }

    /// <returns>False when the server refused it; then nothing of it stays.</returns>
    public bool Try(Func<bool> order)
    {
        // The database returns only the failure, or null if there was none, so the order's own
        // answer has to be carried out of the lambda.
        bool isDone = false;
        return _database.Try(() => isDone = order()) switch
        {
            null => isDone,
            Refusal => false,
            var fault => throw new InvalidOperationException("The server has failed.", fault)
        };
    }

    public bool Try(Action order) => Try(() =>
    {
        order();
        return true;
    });

    public long Owned(long resource) => Get<ResourceStock>().Of(Player).GetValueOrDefault(resource);

    public void Tell(string news)
    {
        if (_known.Add(news))
            Day.News.Add(news);
    }

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Books the net change: work that spends 100 and brings 150 counts as 50, and work that only
    /// spends counts as 0. Experience is booked as it changes, without that floor.
    /// </summary>
    bool Count(Source source, Func<bool> work)
    {
        var (wealth, experience) = (Wealth, Experience);
        bool isDone = work();
        // What is spent is no income.
        Day.Income[source] = Day.Income.GetValueOrDefault(source) + Math.Max(0, Wealth - wealth);
        Day.Experience[source] = Day.Experience.GetValueOrDefault(source) + Experience - experience;
        return isDone;
    }

    /// <summary>
    /// Resources without an entry in s_worth count nothing. 10 of resource 3 and 4 of resource 4
    /// make 10 * 2 + 4 * 5 = 40.
    /// </summary>
    double Wealth => Get<ResourceStock>().Of(Player).Sum(static owned => owned.Value * s_worth.GetValueOrDefault(owned.Key));

    long Experience => _database.One($"select xp from profile where player = {Player.Id}", static row => row.GetInt64(0));
}
