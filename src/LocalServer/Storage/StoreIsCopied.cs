using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Storage;

/// <summary>Copies the store every ten minutes: a damaged disk costs only what came since. A store in which nobody plays yet never takes the place of a copy.</summary>
internal sealed class StoreIsCopied(Database database, Timetable timetable, ServerClock clock, ServerLog log) : IDue, INewPlayer
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(10);

    /// <summary>Who closes the game doesn't wait for longer: a store of gigabytes keeps the copy that it has, which is no older than <see cref="s_pause"/>.</summary>
    private static readonly TimeSpan s_patienceAtTheEnd = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource _ending = new();
    private Task _copies = Task.CompletedTask;
    private TimeSpan _took;

    public void Begin() => timetable.SetUnlessPlanned<StoreIsCopied>("", clock.Now);

    /// <summary>Whoever comes first isn't left without a copy until the next one is due.</summary>
    public void Welcome(Player player)
    {
        if (People <= 1)
        {
            timetable.Set<StoreIsCopied>("", clock.Now);
        }
    }

    public void FallDue(Subject subject, DateTime due)
    {
        timetable.Set<StoreIsCopied>("", clock.Now + s_pause);
        if (People > 0)
        {
            // On its own: no request waits for the disk.
            database.AfterCommit(() => _copies = _copies.ContinueWith(_ => Try(KeepCopy), TaskScheduler.Default));
        }
    }

    /// <summary>Copies it after the last request, when nothing falls due any more.</summary>
    public void End()
    {
        using var patience = clock.CreateTimer(_ => _ending.Cancel(), null, s_patienceAtTheEnd, Timeout.InfiniteTimeSpan);
        _copies.Wait();
        Try(() =>
        {
            if (_took < s_patienceAtTheEnd && database.InTransaction(() => People > 0 && database.HasChangedSinceCopy))
            {
                KeepCopy();
            }
        });
    }

    private void KeepCopy()
    {
        var start = clock.GetTimestamp();
        database.KeepCopy(_ending.Token);
        _took = clock.GetElapsedTime(start);
    }

    private void Try(Action copy)
    {
        try
        {
            copy();
        }
        catch (OperationCanceledException)
        {
            log.Note("the store was not copied once more: the game ended");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SqliteException)
        {
            log.Error("The store could not be copied", exception);
        }
    }

    // Neighbours need no way to sign in.
    private long People => database.One($"select count(distinct master) from sign_in", row => row.GetInt64(0));
}
