using System;
using System.IO;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Storage;

/// <summary>What a damaged disk can cost: the minutes since the last copy.</summary>
internal sealed class StoreIsCopied(Database database, Timetable timetable, ServerClock clock, ServerLog log) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(10);

    public void Begin() => timetable.SetUnlessPlanned<StoreIsCopied>("", clock.Now);

    public void FallDue(string subject, DateTime due)
    {
        timetable.Set<StoreIsCopied>("", clock.Now + s_pause);
        database.AfterCommit(() =>
        {
            try
            {
                database.KeepCopy();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SqliteException)
            {
                log.Error("The store could not be copied", exception);
            }
        });
    }
}
