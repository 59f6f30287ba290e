/*
 * Keeps used objects in one queue per key and makes a new one when that queue is empty. The lock
 * guards the dictionary and its queues alike, so Get and Restore may be called from different
 * threads.
 */
using System.Collections.Generic;
using System.Threading;

namespace Halvane;

/// <summary>Objects for another use, by kind. They come back as they were given.</summary>
public class GenericPool<T>(int initialCapacity) : IGenericPool<T> where T : new()
{
    readonly Lock _lockObj = new();
    readonly Dictionary<string, Queue<T>> _pool = new();

    public T Get(string key)
    {
        lock (_lockObj)
            return PutIfAbsent(key).TryDequeue(out var pooled) ? pooled : new T();
    }

    public void Restore(string key, T value)
    {
        // Without a key the object is not kept.
        if (string.IsNullOrEmpty(key))
            return;
        lock (_lockObj)
            PutIfAbsent(key).Enqueue(value);
    }

    /// <summary>
    /// Call it only with the lock held. The initial capacity is room in each new queue; no objects
    /// are made ahead.
    /// </summary>
    Queue<T> PutIfAbsent(string key)
    {
        if (!_pool.TryGetValue(key, out var queue))
            _pool.Add(key, queue = new Queue<T>(initialCapacity));
        return queue;
    }
}
