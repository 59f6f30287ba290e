using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Threading;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Orvex.LocalServer.Storage;

/// <summary>
/// Everything the server remembers, in one SQLite file. Statements are interpolated strings whose values travel as parameters.
/// </summary>
internal sealed partial class Database : IDisposable
{
    // SQLite's codes.
    private const int Busy = 5;
    private const int ReadOnly = 8;
    private const int FailedWrite = 10;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int CannotOpen = 14;
    private const int Constraint = 19;
    private const int NotADatabase = 26;

    private const string WholeCheck = "integrity_check";

    /// <summary>Doesn't look whether the indexes fit their tables, by which players are found.</summary>
    private const string QuickCheck = "quick_check";

    private const UnixFileMode OwnersOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly SqliteConnection _connection;
    private readonly FairLock _turns = new();
    private readonly List<Action> _afterCommit = [];
    private readonly CancellationTokenSource _damaged = new();

    // Reading a statement takes longer than running it. One is in use twice when a row's reader asks again.
    private readonly Dictionary<string, Stack<SqliteCommand>> _commands = [];
    private SqliteTransaction? _transaction;

    public Database(LocalServerOptions options)
    {
        _file = FileIn(options.DataFolder);
        try
        {
            _connection = Open(_file);
            if (IsEmpty(_connection) && Array.Exists(Copies, File.Exists))
            {
                // A full or broken disk can leave a file whose content never reached it.
                _connection.Dispose();
                GoesOnFrom = GoBack(options.DataFolder, IsWhole) ?? GoBackAndMend(options.DataFolder);
                HasLostAll = GoesOnFrom == null;
                _connection = Open(_file);
            }
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode == Busy)
        {
            // Another game would have kept the folder from this one: a backup or a virus scanner holds the file.
            throw new IOException(ProgramTexts.DiskProtected(options.DataFolder), exception);
        }
        catch (SqliteException exception) when (IsDamage(exception) || Directory.Exists(_file))
        {
            GoesOnFrom = GoBack(options.DataFolder, IsWhole);
            if (GoesOnFrom == null && !TryMend(_file))
            {
                GoesOnFrom = GoBackAndMend(options.DataFolder)
                    ?? throw new IOException($"{_file} is damaged. All players of this server are in it: bring back a copy, or move it away to begin anew.", exception);
            }

            _connection = Open(_file);
        }

        catch (SqliteException exception) when (IsProtected(exception) && File.Exists(_file))
        {
            throw new IOException($"{_file} can't be opened. Give yourself the right to read and write it, or move it away to go on from its last copy.", exception);
        }

        if (!options.OutlivesPowerCuts)
        {
            Run($"pragma synchronous = off");
        }

        Run($"create table if not exists table_change (name text primary key, count int)");
    }

    public static bool IsProtected(Exception exception) => exception is UnauthorizedAccessException or SqliteException { SqliteErrorCode: ReadOnly or CannotOpen };

    /// <summary>Whether a start may have failed for what stands in the store, rather than for the disk, the port, another server or the game's data.</summary>
    public static bool MayHaveCaused(Exception exception) => exception switch
    {
        SqliteException { SqliteErrorCode: not Busy } or InvalidProtocolBufferException => !IsOutOfRoom(exception) && !IsProtected(exception),
        _ => exception is not (SqliteException or IOException or InvalidDataException or UnauthorizedAccessException),
    };

    /// <summary>SQLite calls it a failed write when a file beside the store can't grow. Other files say so by the code of Linux and macOS, or that of Windows.</summary>
    public static bool IsOutOfRoom(Exception exception) => exception is SqliteException { SqliteErrorCode: Full or FailedWrite } || exception is IOException && (exception.HResult & 0xFFFF) is 28 or 112;

    /// <summary>Runs <paramref name="work"/> alone and as a whole: when it throws, nothing of it stays.</summary>
    public T InTransaction<T>(Func<T> work) => _turns.Run(() =>
    {
        try
        {
            return RunWhole(work);
        }
        catch (SqliteException exception) when (IsDamage(exception))
        {
            FindDamage();
            throw;
        }
    });

    public void InTransaction(Action work) => InTransaction(() =>
    {
        work();
        return true;
    });

    /// <summary>
    /// Runs a piece of a transaction that may fail without the rest: then nothing of the piece stays, and its fault comes back. So does a row that the tables refuse; what is wrong
    /// with the store itself ends the whole transaction.
    /// </summary>
    public Exception? Try(Action piece)
    {
        var actions = _afterCommit.Count;
        Run($"savepoint piece");
        try
        {
            piece();
            Run($"release piece");
            return null;
        }
        catch (Exception exception) when (exception is not SqliteException { SqliteErrorCode: not Constraint })
        {
            _afterCommit.RemoveRange(actions, _afterCommit.Count - actions);
            Run($"rollback to piece");
            Run($"release piece");
            return exception;
        }
    }

    /// <summary>Runs <paramref name="action"/> once the running transaction is stored, and never when that fails.</summary>
    public void AfterCommit(Action action) => _afterCommit.Add(action);

    /// <summary>Raised when the store turns out to be damaged while it is used. A new start goes back to a copy.</summary>
    public CancellationToken Damaged => _damaged.Token;

    /// <summary>Rows changed since the start. Tells whether a piece of work wrote anything.</summary>
    public long Changes => One($"select total_changes()", row => row.GetInt64(0));

    public int Run(FormattableString statement) => Use(statement, command => command.ExecuteNonQuery());

    public List<T> All<T>(FormattableString query, Func<SqliteDataReader, T> read) => Use(query, command =>
    {
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            try
            {
                rows.Add(read(reader));
            }
            catch (Exception fault) when (fault is FormatException or JsonException or InvalidProtocolBufferException or InvalidCastException)
            {
                throw new InvalidOperationException($"The row {reader[0]} can't be read: {query.Format}", fault);
            }
        }

        return rows;
    });

    /// <summary>The first row, or the type's default.</summary>
    public T? One<T>(FormattableString query, Func<SqliteDataReader, T> read) => All(query, read).FirstOrDefault();

    /// <summary>Waits for a transaction that is under way.</summary>
    public void Dispose() => _turns.Run(() =>
    {
        _connection.Dispose();
        _content?.Dispose();
        _damaged.Dispose();
        return true;
    });

    private T RunWhole<T>(Func<T> work)
    {
        using var transaction = _transaction = _connection.BeginTransaction(deferred: true);
        try
        {
            var result = work();
            transaction.Commit();
            _afterCommit.ForEach(action => action());
            return result;
        }
        finally
        {
            _afterCommit.Clear();
            _transaction = null;
        }
    }

    private static bool IsDamage(SqliteException exception) => exception.SqliteErrorCode is Corrupt or NotADatabase;

    /// <summary>
    /// Other users of the machine read nothing that players write to each other, and the owner isn't kept from his own file. SQLite gives the file beside it the same rights. For the files of
    /// others their owner has to do it.
    /// </summary>
    private static void TakeRights(string file)
    {
        try
        {
            if (OperatingSystem.IsWindows())
            {
                return;
            }

            if (File.Exists(file))
            {
                File.SetUnixFileMode(file, OwnersOnly);
            }
            else
            {
                new FileStream(file, new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnersOnly }).Dispose();
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }

    private static SqliteConnection Open(string file, string check = WholeCheck)
    {
        TakeRights(file);
        var connection = new SqliteConnection(Describe(file));
        try
        {
            connection.Open();
            // Exclusive: two servers on one folder would answer from different memories. Full: a commit is on the disk when the reply leaves.
            using var command = new SqliteCommand("pragma locking_mode = exclusive; pragma journal_mode = wal; pragma synchronous = full", connection);
            command.ExecuteNonQuery();
            Check(connection, check);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private static void Check(SqliteConnection connection, string check = WholeCheck)
    {
        using var command = new SqliteCommand($"pragma {check}(1)", connection);
        if (command.ExecuteScalar() is not "ok")
        {
            throw new SqliteException("The store is damaged.", Corrupt);
        }
    }

    private static bool IsEmpty(SqliteConnection connection)
    {
        using var command = new SqliteCommand("select count(*) from sqlite_schema", connection);
        return command.ExecuteScalar() is 0L;
    }

    private T Use<T>(FormattableString statement, Func<SqliteCommand, T> use)
    {
        if (!_commands.TryGetValue(statement.Format, out var idle))
        {
            _commands.Add(statement.Format, idle = new());
        }

        var command = idle.Count > 0 ? idle.Pop() : Prepare(statement);
        command.Transaction = _transaction;
        for (var i = 0; i < statement.ArgumentCount; i++)
        {
            command.Parameters[i].Value = statement.GetArgument(i) ?? DBNull.Value;
        }

        try
        {
            var result = use(command);
            idle.Push(command);
            return result;
        }
        catch
        {
            command.Dispose();
            throw;
        }
    }

    private SqliteCommand Prepare(FormattableString statement)
    {
        var command = _connection.CreateCommand();
        var names = new object[statement.ArgumentCount];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = "$" + i;
            command.Parameters.Add(new SqliteParameter { ParameterName = "$" + i });
        }

        command.CommandText = string.Format(statement.Format, names);
        return command;
    }
}
