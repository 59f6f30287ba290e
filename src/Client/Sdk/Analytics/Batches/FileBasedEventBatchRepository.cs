/*
 * Stores a batch under an id, with the file's suffix telling its state: being written, partial or
 * whole. Persist creates a file, UpdatePartialBatch turns a partial one into a whole one under the
 * same id, and Delete removes it. The public methods and the id lists take _lockObj, which the
 * same thread may enter again. Disk errors are logged and come back as null or false; if the
 * folder can't be prepared, _canPersist stays false and the calls find and keep nothing.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;
using System.Threading;

namespace Halvane;

/// <summary>Keeps each batch in a file.</summary>
public class FileBasedEventBatchRepository : IEventBatchRepository
{
    const string Whole = ".batch";
    const string Partial = ".batchPartial";
    const string Unfinished = ".batchNew";

    readonly IIdGenerator _idGenerator;
    readonly int _maximumPersistedBatches;
    readonly string _storePath;
    readonly bool _canPersist;
    readonly Lock _lockObj = new();
    /// <summary>
    /// Counts whole and partial batches together, so that Persist needn't list the folder.
    /// Completing a partial batch leaves it as it is.
    /// </summary>
    int _numberOfBatches;

    public FileBasedEventBatchRepository(IIdGenerator idGenerator, ErrorReporterManager errorReporter, int maximumPersistedBatches, string? storePath = null)
    {
        (_idGenerator, _maximumPersistedBatches, _storePath) = (idGenerator, maximumPersistedBatches, storePath ?? AppInfo.DataFolder);
        try
        {
            Directory.CreateDirectory(_storePath);
            // Left by a write that was interrupted; such a file may hold half a batch and is not
            // listed under either kind.
            foreach (var unfinished in Directory.GetFiles(_storePath, "*" + Unfinished))
                File.Delete(unfinished);
            // Has to come before the count, because Ids gives an empty list while this is false.
            _canPersist = true;
            _numberOfBatches = Ids(Whole).Count + Ids(Partial).Count;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogError($"Unable to create persistence folder at {_storePath}: {e.Message}");
            errorReporter.Log("[HALVANE-SDK] Unable to create persistence folder for analytics.");
        }
    }

    public List<string> PersistedBatches => Ids(Whole);
    public List<string> PersistedPartialBatches => Ids(Partial);

    public string? Persist(byte[] batchPayload, bool isPartial)
    {
        lock (_lockObj)
        {
            // When the store is full the new batch is refused and the older ones stay: with a
            // maximum of 2 and two files, Persist returns null until one is deleted.
            if (!_canPersist || batchPayload is not { Length: > 0 } || _numberOfBatches >= _maximumPersistedBatches)
                return null;

            var id = _idGenerator.GetUniqueId();
            if (!Write(id, isPartial ? Partial : Whole, batchPayload))
                return null;
            _numberOfBatches++;
            return id;
        }
    }

    public bool UpdatePartialBatch(string id, byte[] batchPayload)
    {
        // The order matters: the partial file goes only after the whole one is in place, so a
        // failed write leaves it for another try.
        lock (_lockObj)
            return IsKnown(id) && Write(id, Whole, batchPayload) && Remove(id, Partial);
    }

    public bool Delete(string? id)
    {
        lock (_lockObj)
        {
            // The count falls only when a file was really removed, so deleting the same id twice
            // doesn't lower it twice.
            if (!IsKnown(id) || !Remove(id, File.Exists(PathOf(id, Whole)) ? Whole : Partial))
                return false;
            _numberOfBatches--;
            return true;
        }
    }

    public byte[]? Get(string id)
    {
        lock (_lockObj)
        {
            if (!IsKnown(id))
                return null;
            try
            {
                var kind = File.Exists(PathOf(id, Partial)) ? Partial : Whole;
                return File.Exists(PathOf(id, kind)) ? File.ReadAllBytes(PathOf(id, kind)) : null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                ZRLogger.LogError($"Failed to load raw saved batch id [{id}]: {e.Message}");
                return null;
            }
        }
    }

    bool IsKnown([NotNullWhen(true)] string? id) => _canPersist && !string.IsNullOrEmpty(id);

    string PathOf(string id, string kind) => Path.Combine(_storePath, id + kind);

    List<string> Ids(string kind)
    {
        // The list is made in full under the lock, so a caller may delete or complete batches
        // while going through it.
        lock (_lockObj)
            return _canPersist ? Directory.EnumerateFiles(_storePath, "*" + kind).Select(static path => Path.GetFileNameWithoutExtension(path)).ToList() : [];
    }

    bool Write(string id, string kind, byte[] payload)
    {
        try
        {
            // Written beside it first: a full disk or a crash must not leave half a batch.
            File.WriteAllBytes(PathOf(id, Unfinished), payload);
            File.Move(PathOf(id, Unfinished), PathOf(id, kind), overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Remove catches its own disk errors, so the caller gets false here even when the
            // cleanup fails too.
            Remove(id, Unfinished);
            ZRLogger.LogError($"Unable to persist event batch because the disk is full or no longer writable: {e.Message}");
            return false;
        }
    }

    bool Remove(string id, string kind)
    {
        try
        {
            // File.Delete says nothing about a missing file, so this check is what lets callers
            // tell whether something was removed.
            if (!File.Exists(PathOf(id, kind)))
                return false;
            File.Delete(PathOf(id, kind));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogError($"Could not delete batch with id: {id} {e.Message}");
            return false;
        }
    }
}
