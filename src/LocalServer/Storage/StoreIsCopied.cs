using System;
using System.IO;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Storage;

/// <summary>Copies the store every ten minutes: a damaged disk costs only what came since. A store in which nobody plays yet never takes the place of a copy.</summary>
internal sealed class StoreIsCopied(Database database, Timetable timetable, ServerClock clock, ServerLog log) : IDue, INewPlayer
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(10);

    private Task _copies = Task.CompletedTask;

    public void Begin() => timetable.SetUnlessPlanned<StoreIsCopied>("", clock.Now);

    /// <summary>Whoever comes first isn't left without a copy until the next one is due.</summary>
    public void Welcome(Player player)
    {
        if (People <= 1)
        {
            timetable.Set<StoreIsCopied>("", clock.Now);
        }
    }

    public void FallDue(string subject, DateTime due)
    {
        timetable.Set<StoreIsCopied>("", clock.Now + s_pause);
        if (People > 0)
        {
            // On its own: no request waits for the disk.
            database.AfterCommit(() => _copies = _copies.ContinueWith(_ => Try(database.KeepCopy), TaskScheduler.Default));
        }
    }

    /// <summary>Copies it after the last request, when nothing falls due any more.</summary>
    public void End()
    {
        _copies.Wait();
        Try(() =>
        {
            if (database.InTransaction(() => People) > 0)
            {
                database.KeepCopy();
            }
        });
    }

    private void Try(Action copy)
    {
        try
        {
            copy();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SqliteException)
        {
            log.Error("The store could not be copied", exception);
        }
    }

    // Neighbours need no way to sign in.
    private long People => database.One($"select count(distinct master) from sign_in", row => row.GetInt64(0));
}
