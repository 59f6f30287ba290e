using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Microsoft.Data.Sqlite;

namespace Orvex.LocalServer.Storage;

internal sealed partial class Database
{
    private readonly string _file;

    /// <summary>When the copy was made that the store goes on from; null for a store that was whole.</summary>
    public DateTime? GoesOnFrom { get; private set; }

    private string[] Copies => [_file + ".copy", _file + ".older-copy"];

    /// <summary>Keeps the store as it is now, and the copy before. Not within a transaction.</summary>
    public void KeepCopy()
    {
        var fresh = _file + ".new-copy";
        File.Delete(fresh);
        using (var copy = new SqliteConnection(Describe(fresh)))
        {
            copy.Open();
            _connection.BackupDatabase(copy);
        }

        if (File.Exists(Copies[0]))
        {
            File.Move(Copies[0], Copies[1], overwrite: true);
        }

        File.Move(fresh, Copies[0], overwrite: true);
    }

    private static string Describe(string file) => new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 2 }.ToString();

    /// <summary>The store is damaged: it is put aside, and the newest whole copy takes its place.</summary>
    private SqliteConnection GoBack(SqliteException damage)
    {
        var aside = string.Create(CultureInfo.InvariantCulture, $"{_file}.damaged-{File.GetLastWriteTimeUtc(_file):yyyyMMdd-HHmmss}");
        foreach (var copy in Copies.Where(File.Exists))
        {
            if (!File.Exists(aside))
            {
                File.Move(_file, aside);
            }

            File.Delete(_file + "-wal");
            File.Copy(copy, _file, overwrite: true);
            try
            {
                var connection = Open();
                GoesOnFrom = File.GetLastWriteTime(copy);
                return connection;
            }
            catch (SqliteException worse) when (IsDamage(worse))
            {
                // The one before it may be whole.
            }
        }

        if (File.Exists(aside))
        {
            File.Move(aside, _file, overwrite: true);
        }

        throw new IOException($"{_file} is damaged. All players of this server are in it: bring back a copy, or move it away to begin anew.", damage);
    }
}
