using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A record of the server as its bytes, in memory or in a file. Only the main thread uses it, but for what is said to run on the disk worker.
/// </summary>
public abstract class CachedModel : IEquatable<CachedModel>
{
    const int NoBytes = -1;

    static readonly ConditionalWeakTable<byte[], object> BufferNumbers = new();
    static int _buffers;

    readonly SemaphoreSlim _diskSemaphore = new(1);
    object? _keepAliveReference;

    public event Action<CachedModel>? DiskStateChangeEvent;

    public CachedModelDiskState CachedModelDiskState { get; private set; }

    /// <summary>Who asked for the model, as long as they live.</summary>
    public List<WeakReference<object>> ConsumerReferences { get; } = new();

    /// <summary>Held by the models that this one depends on, for as long as it is in memory.</summary>
    public object KeepAliveReference => _keepAliveReference ??= new object();

    /// <summary>Names the bytes, not what they say: it is the model's file name, and no two buffers of a process share it.</summary>
    protected int Hashcode { get; private set; } = NoBytes;

    protected byte[]? Bytes { get; set; }

    public virtual void Init(byte[]? data)
    {
        Bytes = data;
        Hashcode = data == null ? NoBytes : (int)BufferNumbers.GetValue(data, static _ => Interlocked.Increment(ref _buffers));
        (this as ICachedModelCollection)?.InitCollection();
        (this as ICachedModelKey)?.InitModelKeys();
        CachedModelDiskState = CachedModelDiskState.InMemory;
    }

    /// <summary>Somebody still holds the parsed value.</summary>
    public abstract bool IsInstanceActive();

    /// <summary>Runs on the disk worker, as the next one.</summary>
    public abstract void FlushToDiskAsync();

    public abstract void ReadFromDiskAsync();

    public void Flush() => CachedModelIndex.FlushToDisk(this);

    /// <summary>Forgets consumers that are gone.</summary>
    public bool IsReferenced()
    {
        ConsumerReferences.RemoveAll(static consumer => !consumer.TryGetTarget(out _));
        return ConsumerReferences.Count > 0;
    }

    /// <summary>Whatever the model depends on is held too.</summary>
    public virtual void AddReference(object? objectReference)
    {
        if (objectReference == null)
            return;

        Hold(objectReference);
        foreach (var dependency in CachedModelIndex.GatherAllDependencies(this))
            dependency.Hold(objectReference);
    }

    public virtual void SetDiskState(CachedModelDiskState state) => CachedModelDiskState = state;

    /// <summary>The completion of the operation before was announced.</summary>
    public virtual bool IsFreeForDiskOp => _diskSemaphore.CurrentCount > 0;

    /// <summary>Waits on the disk worker until the completion of the operation before was announced.</summary>
    public virtual void LockForDiskOp() => _diskSemaphore.Wait();

    public virtual void UnlockForDiskOp() => _diskSemaphore.Release();

    public virtual void OnDiskStateChange(CachedModelDiskState previousDiskState)
    {
        if (CachedModelDiskState == previousDiskState)
            return;

        if (CachedModelDiskState == CachedModelDiskState.OnDisk)
            (Bytes, _keepAliveReference) = (null, null);
        DiskStateChangeEvent?.Raise(this);
    }

    public bool Equals(CachedModel? other) => other?.Hashcode == Hashcode;
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((CachedModel)obj);
    public override int GetHashCode() => Hashcode;

    void Hold(object consumer)
    {
        if (!ConsumerReferences.Exists(known => known.TryGetTarget(out var alive) && ReferenceEquals(alive, consumer)))
            ConsumerReferences.Add(new WeakReference<object>(consumer));
    }
}
