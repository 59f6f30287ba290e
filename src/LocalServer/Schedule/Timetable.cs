using System;
using System.Collections.Generic;
using System.Threading;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Schedule;

/// <summary>
/// All that is to happen later, in the order of its time. It is stored: what fell due while the server was down is made up for at its next start.
/// </summary>
internal sealed class Timetable : IDisposable
{
    // Requests get their turn between two rounds.
    private const int MostInARound = 500;

    private static readonly TimeSpan s_longestWait = TimeSpan.FromDays(1);
    private static readonly TimeSpan s_afterAFault = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan s_farthest = TimeSpan.FromDays(3 * 365);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly ServerLog _log;
    private readonly Dictionary<string, IDue> _kinds = [];
    private readonly Lock _gate = new();
    private readonly Lock _ringing = new();
    private DateTime _next = DateTime.MaxValue;
    private ITimer? _alarm;

    public Timetable(Database database, ServerClock clock, ServerLog log)
    {
        (_database, _clock, _log) = (database, clock, log);
        _database.Table("due (id integer primary key autoincrement, kind text, subject text, time text, unique (kind, subject))");
        _database.Run($"create index if not exists due_time on due (time, id)");
    }

    /// <summary>Plans something. The same thing for the same subject moves to the new time.</summary>
    public void Set<T>(Subject subject, DateTime time)
        where T : IDue
    {
        _database.Run($"insert or replace into due (kind, subject, time) values ({typeof(T).Name}, {subject.Text}, {WireTime.Write(time)})");
        _database.AfterCommit(() => WakeAt(time));
    }

    public bool IsPlanned<T>(Subject subject)
        where T : IDue =>
        _database.One($"select id from due where kind = {typeof(T).Name} and subject = {subject.Text}", row => row.GetInt64(0)) != 0;

    public void SetUnlessPlanned<T>(Subject subject, DateTime time)
        where T : IDue
    {
        if (!IsPlanned<T>(subject))
        {
            Set<T>(subject, time);
        }
    }

    public void Drop<T>(Subject subject)
        where T : IDue =>
        _database.Run($"delete from due where kind = {typeof(T).Name} and subject = {subject.Text}");

    /// <summary>Begins, and makes up for what fell due since the last run.</summary>
    public void Start(IEnumerable<IDue> kinds)
    {
        foreach (var kind in kinds)
        {
            _kinds.Add(kind.GetType().Name, kind);
        }

        lock (_gate)
        {
            _alarm = _clock.CreateTimer(_ => Ring(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }

        _clock.Moved += RingSoon;
        _database.InTransaction(() =>
        {
            // Such a time is mostly a damaged one, and what it holds up would never go on. Whoever does plan so far ahead looks when it falls due, and plans it again.
            // As text, so that also one is found that stands behind all times.
            _database.Run($"update due set time = {WireTime.Write(_clock.Now)} where time > {WireTime.Write(_clock.Now + s_farthest)}");
            LookAhead();
        });
        CatchUp();
    }

    /// <summary>Does all that is due by now. Every request comes after this, so nobody sees a world that lags behind its clock.</summary>
    public void CatchUp()
    {
        while (IsDue())
        {
            _database.InTransaction(() =>
            {
                var now = WireTime.Write(_clock.Now);
                for (var done = 0; done < MostInARound && DoNext(now); done++)
                {
                }

                LookAhead();
            });
        }
    }

    public void Dispose()
    {
        _clock.Moved -= RingSoon;

        // Waits for a round that is under way: the database ends next.
        lock (_ringing)
        {
            lock (_gate)
            {
                _alarm?.Dispose();
                _alarm = null;
            }
        }
    }

    private bool IsDue()
    {
        lock (_gate)
        {
            return _alarm != null && _next <= _clock.Now;
        }
    }

    private bool DoNext(string now)
    {
        var (id, kind, subject, time) = _database.One(
            $"select id, kind, subject, time from due where time <= {now} order by time, id limit 1",
            row => (row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3)));
        if (kind == null)
        {
            return false;
        }

        _database.Run($"delete from due where id = {id}");
        if (!_kinds.TryGetValue(kind, out var handler))
        {
            _log.Error($"Nobody knows what to do for {kind} {subject}, due at {time}");
        }
        else
        {
            var due = WireTime.TryRead(time) ?? _clock.Now;
            if (_clock.At(due, () => _database.Try(() => handler.FallDue(subject, due))) is { } fault)
            {
                _log.Error($"{kind} {subject}, due at {time}", fault);
            }
        }

        return true;
    }

    private void LookAhead()
    {
        var (id, first) = _database.One($"select id, time from due order by time limit 1", row => (row.GetInt64(0), row.GetString(1)));
        var time = first == null ? DateTime.MaxValue : WireTime.TryRead(first) ?? _clock.Now;
        if (first != null && WireTime.TryRead(first) == null)
        {
            // Or what has a damaged time would hold up all that comes after it.
            _log.Error($"\"{first}\" is no time for something to fall due: it does now");
            _database.Run($"update due set time = {WireTime.Write(time)} where id = {id}");
        }

        _database.AfterCommit(() =>
        {
            lock (_gate)
            {
                _next = DateTime.MaxValue;
            }

            if (first != null)
            {
                WakeAt(time);
            }
        });
    }

    private void WakeAt(DateTime time)
    {
        lock (_gate)
        {
            if (time < _next)
            {
                _next = time;
                SetAlarm(time - _clock.Now);
            }
        }
    }

    private void SetAlarm(TimeSpan wait) =>
        _alarm?.Change(wait < TimeSpan.Zero ? TimeSpan.Zero : wait > s_longestWait ? s_longestWait : wait, Timeout.InfiniteTimeSpan);

    private void RingSoon()
    {
        lock (_gate)
        {
            SetAlarm(TimeSpan.Zero);
        }
    }

    // Whatever woke it, the next alarm is set anew: a moved clock or a long wait left the old one wrong.
    private void Ring()
    {
        lock (_ringing)
        {
            TimeSpan? wait = null;
            try
            {
                CatchUp();
            }
            catch (SqliteException exception)
            {
                _log.Error("What fell due could not be stored", exception);
                wait = s_afterAFault;
            }

            lock (_gate)
            {
                if (_next != DateTime.MaxValue)
                {
                    SetAlarm(wait ?? _next - _clock.Now);
                }
            }
        }
    }
}
