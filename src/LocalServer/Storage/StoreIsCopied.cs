using System;
using System.IO;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Storage;

/// <summary>What a damaged disk can cost: the minutes since the last copy. A store in which nobody plays yet never takes the place of one.</summary>
internal sealed class StoreIsCopied(Database database, Timetable timetable, ServerClock clock, ServerLog log) : IDue, INewPlayer
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(10);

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
            database.Afterwards(() => Try(database.KeepCopy));
        }
    }

    /// <summary>Copies it after the last request.</summary>
    public void End() => Try(() =>
    {
        if (People > 0)
        {
            database.KeepCopy();
        }
    });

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
