using System;
using System.Collections.Generic;
using System.Data;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;
using SQLitePCL;

namespace Orvex.LocalServer.Storage;

internal sealed partial class Database
{
    /// <summary>Where SQLite has nothing but its hold on the file, which Windows lets nobody read.</summary>
    private const long Hold = 1 << 30;
    private const int HoldLength = 512;

    private readonly string _file;
    private readonly Lock _copying = new();

    /// <summary>How many of the <see cref="Changes"/> the newest copy has; -1 before the first one since the start.</summary>
    private long _copied = -1;

    /// <summary>The store's own file, to read from; open since the first copy.</summary>
    private SafeFileHandle? _content;

    /// <summary>When the copy was made that the store goes on from; null for a store that was whole.</summary>
    public DateTime? GoesOnFrom { get; private set; }

    /// <summary>The store was empty, and there were copies, but none that was whole.</summary>
    public bool HasLostAll { get; }

    public bool HasChangedSinceCopy => Changes != _copied;

    private string[] Copies => CopiesOf(_file);

    /// <summary>Keeps the store as it is now, and the copy before. Not within a transaction.</summary>
    /// <param name="ending">Breaks it off: the copies that are there stay.</param>
    public void KeepCopy(CancellationToken ending = default)
    {
        lock (_copying)
        {
            try
            {
                var changes = _turns.Run(() => Changes);
                Keep(fresh => CopyFile(fresh, ending), ending);
                _copied = changes;
            }
            catch (SqliteException exception) when (IsDamage(exception))
            {
                // No request may ever meet the place. Each minute that the server goes on is lost at its next start.
                _turns.Run(() =>
                {
                    FindDamage();
                    return true;
                });
                throw;
            }
        }
    }

    /// <summary>
    /// What is written goes into a file beside the store, and from there into the store's own only now and then. In between that stands still and is whole: it can be copied while the game goes on,
    /// however long it is.
    /// </summary>
    private void CopyFile(string fresh, CancellationToken ending)
    {
        TakeRights(fresh);
        _turns.Run(StandStill);
        try
        {
            // Closed after SQLite's own: with any of its files a process gives up its hold on the store.
            _content ??= File.OpenHandle(_file, share: FileShare.ReadWrite | FileShare.Delete);
            using var copy = File.OpenHandle(fresh, FileMode.OpenOrCreate, FileAccess.Write);
            var block = new byte[4 * 1024 * 1024];
            int length;
            for (var place = 0L; ; place += length)
            {
                ending.ThrowIfCancellationRequested();
                if (place == Hold)
                {
                    place += HoldLength;
                }

                length = RandomAccess.Read(_content, place < Hold ? block.AsSpan(0, (int)Math.Min(block.Length, Hold - place)) : block, place);
                if (length == 0)
                {
                    break;
                }

                RandomAccess.Write(copy, block.AsSpan(0, length), place);
                // Piece by piece: behind gigabytes that go to the disk at once, all that players do would wait for a second.
                RandomAccess.FlushToDisk(copy);
            }
        }
        finally
        {
            _turns.Run(() => Run($"pragma wal_autocheckpoint = 1000"));
        }
    }

    private bool StandStill()
    {
        // Nobody else reads or writes now, so nothing is left behind.
        if (One($"pragma wal_checkpoint(full)", static row => row.GetInt32(1) != row.GetInt32(2)))
        {
            throw new SqliteException("The store can't be copied now.", Busy);
        }

        Run($"pragma wal_autocheckpoint = 0");
        return true;
    }

    private SqliteConnection CopyToMemory()
    {
        var memory = new SqliteConnection(Describe(":memory:"));
        try
        {
            memory.Open();
            _connection.BackupDatabase(memory);
            return memory;
        }
        catch
        {
            memory.Dispose();
            throw;
        }
    }

    /// <param name="copy">Writes the store into a new file.</param>
    /// <param name="ending">Breaks it off.</param>
    private void Keep(Action<string> copy, CancellationToken ending = default)
    {
        var fresh = _file + ".new-copy";
        File.Delete(fresh);
        try
        {
            copy(fresh);
            // Otherwise a store that was damaged while in use would take the place of its whole copies.
            using var written = new SqliteConnection(Describe(fresh));
            written.Open();
            using var end = ending.Register(() => raw.sqlite3_interrupt(written.Handle));
            Check(written);
        }
        catch (SqliteException) when (ending.IsCancellationRequested)
        {
            File.Delete(fresh);
            throw new OperationCanceledException(ending);
        }
        catch
        {
            // What is there of it may be half a copy.
            File.Delete(fresh);
            throw;
        }

        if (File.Exists(Copies[0]))
        {
            File.Move(Copies[0], Copies[1], overwrite: true);
        }

        File.Move(fresh, Copies[0], overwrite: true);
    }

    /// <summary>Looks whether the file is damaged. A small store is still whole in memory then: it becomes the copy from which the next start goes on, and nothing is lost.</summary>
    private void FindDamage()
    {
        SqliteConnection? read = null;
        try
        {
            read = CopyToMemory();
            Run($"pragma shrink_memory");
            Check(_connection);
        }
        catch (SqliteException)
        {
            // Whoever copies just now waits for us.
            if (read != null && _copying.TryEnter())
            {
                TryKeep(read);
                _copying.Exit();
            }

            _damaged.Cancel();
        }
        finally
        {
            read?.Dispose();
        }
    }

    private void TryKeep(SqliteConnection store)
    {
        try
        {
            Check(store);
            Keep(fresh =>
            {
                TakeRights(fresh);
                using var copy = new SqliteConnection(Describe(fresh));
                copy.Open();
                store.BackupDatabase(copy);
            });
        }
        catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
        {
            // The copies that are there have to do.
        }
    }

    public static string FileIn(string dataFolder) => Path.Combine(dataFolder, "server.db");

    private static string[] CopiesOf(string file) => [file + ".copy", file + ".older-copy"];

    private static bool IsWhole(string file)
    {
        try
        {
            using var store = Open(file);
            return !IsEmpty(store);
        }
        catch (SqliteException exception) when (IsDamage(exception))
        {
            return false;
        }
    }

    /// <summary>For players of earlier versions, whose copies may have the fault of their store: it had gone unnoticed, and they played on.</summary>
    private DateTime? GoBackAndMend(string dataFolder)
    {
        var time = GoBack(dataFolder, TryMend);
        return time != null && TryMend(_file) ? time : null;
    }

    /// <summary>Writes each table anew, and with it its indexes. Some rows may be there twice.</summary>
    /// <returns>False for a store that is empty, or has another fault.</returns>
    private static bool TryMend(string file)
    {
        try
        {
            using var store = Open(file, QuickCheck);
            if (IsEmpty(store))
            {
                return false;
            }

            using var names = new SqliteCommand("select name from sqlite_schema where type = 'table' and name not like 'sqlite_%'", store);
            List<string> tables;
            using (var rows = names.ExecuteReader())
            {
                tables = [.. rows.Cast<IDataRecord>().Select(static row => row.GetString(0))];
            }

            Run("begin");
            foreach (var table in tables)
            {
                Run($"""
                    create temp table mended as select * from main."{table}" not indexed;
                    delete from main."{table}";
                    insert or ignore into main."{table}" select * from mended;
                    drop table temp.mended
                    """);
            }

            Check(store);
            Run("commit");
            return true;

            void Run(string statements)
            {
                using var command = new SqliteCommand(statements, store);
                command.ExecuteNonQuery();
            }
        }
        catch (SqliteException exception) when (!IsOutOfRoom(exception))
        {
            return false;
        }
    }

    private static string Describe(string file) => new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 2 }.ToString();

    /// <summary>
    /// Puts the newest copy that serves in the place of the store, which is kept beside it. At each moment one of both is there, also when the disk
    /// is full or the game is killed meanwhile.
    /// </summary>
    /// <param name="dataFolder">Nobody may use the store that is in it.</param>
    /// <param name="serves">Is asked about each copy, the newest first. It may change the file.</param>
    /// <returns>When the copy was made. Null when none serves; then nothing has changed.</returns>
    public static DateTime? GoBack(string dataFolder, Predicate<string> serves)
    {
        var file = FileIn(dataFolder);
        var fresh = file + ".new-copy";
        try
        {
            foreach (var copy in CopiesOf(file).Where(File.Exists))
            {
                try
                {
                    File.Copy(copy, fresh, overwrite: true);
                }
                catch (UnauthorizedAccessException)
                {
                    // The one before it may be open to us.
                    continue;
                }

                if (!serves(fresh))
                {
                    continue;
                }

                File.Copy(copy, fresh, overwrite: true);
                var aside = string.Create(CultureInfo.InvariantCulture, $"{file}.damaged-{File.GetLastWriteTimeUtc(file):yyyyMMdd-HHmmss}");
                // What was written last lies in the second file.
                foreach (var part in new[] { "", "-wal" }.Where(part => File.Exists(file + part)))
                {
                    File.Move(file + part, aside + part, overwrite: true);
                }

                if (Directory.Exists(file))
                {
                    Directory.Move(file, aside);
                }

                File.Move(fresh, file);
                return File.GetLastWriteTime(copy);
            }

            return null;
        }
        finally
        {
            File.Delete(fresh);
        }
    }
}
