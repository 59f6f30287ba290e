using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace LRUCache;

/// <summary>
/// A dictionary of fixed capacity that gives up the entry used least recently. Only Get and Add count as a use.
/// </summary>
public class LRUCache<K, V> : IDictionary<K, V> where K : notnull
{
    readonly int capacity;
    readonly Dictionary<K, LinkedListNode<LRUCacheItem>> cacheMap = new();
    readonly LinkedList<LRUCacheItem> lruList = new();

    public LRUCache(int capacity) => this.capacity = capacity;

    public int Count => cacheMap.Count;
    public bool IsReadOnly => false;
    public ICollection<K> Keys => cacheMap.Keys;
    public ICollection<V> Values => cacheMap.Values.Select(node => node.Value.Value).ToArray();

    public V this[K key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"No value found for key {key}");
        set
        {
            if (cacheMap.TryGetValue(key, out var node))
                node.Value.Value = value;
            else
                Add(key, value);
        }
    }

    public V? Get(K key)
    {
        if (!cacheMap.TryGetValue(key, out var node))
            return default;

        lruList.Remove(node);
        lruList.AddLast(node);
        return node.Value.Value;
    }

    /// <summary>A full cache gives up its oldest entry first, even when the key is present and only replaced.</summary>
    public void Add(K key, V val)
    {
        if (Count >= capacity)
            RemoveFirst();

        Remove(key);
        cacheMap.Add(key, lruList.AddLast(new LRUCacheItem { Key = key, Value = val }));
    }

    public void Add(KeyValuePair<K, V> item)
    {
        if (ContainsKey(item.Key))
            throw new ArgumentException($"An item with the same key has already been added. Key: {item.Key}");
        Add(item.Key, item.Value);
    }

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value)
    {
        if (cacheMap.TryGetValue(key, out var node))
        {
            value = node.Value.Value;
            return true;
        }

        value = default;
        return false;
    }

    public bool ContainsKey(K key) => cacheMap.ContainsKey(key);

    public bool Contains(KeyValuePair<K, V> item) =>
        TryGetValue(item.Key, out var value) && EqualityComparer<V>.Default.Equals(value, item.Value);

    public bool Remove(K key)
    {
        if (!cacheMap.Remove(key, out var node))
            return false;
        lruList.Remove(node);
        return true;
    }

    public void RemoveFirst()
    {
        var oldest = lruList.First ?? throw new InvalidOperationException("The cache is empty.");
        Remove(oldest.Value.Key);
    }

    public void Clear()
    {
        cacheMap.Clear();
        lruList.Clear();
    }

    public IEnumerator<KeyValuePair<K, V>> GetEnumerator()
    {
        foreach (var (key, node) in cacheMap)
            yield return new KeyValuePair<K, V>(key, node.Value.Value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool ICollection<KeyValuePair<K, V>>.Remove(KeyValuePair<K, V> item) => throw new NotImplementedException();
    void ICollection<KeyValuePair<K, V>>.CopyTo(KeyValuePair<K, V>[] array, int arrayIndex) => throw new NotImplementedException();

    sealed class LRUCacheItem
    {
        public required K Key;
        public required V Value;
    }
}
