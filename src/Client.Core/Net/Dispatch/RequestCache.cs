using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using LRUCache;

namespace Vantro.Networking.Core;

/// <summary>Answers of a server that are good for a while. The ones used last are kept.</summary>
public class RequestCache<K, V> : IDictionary<K, V> where K : notnull
{
    readonly TimeSpan _cacheTimeout;
    readonly LRUCache<K, V> _cachedValues;
    readonly LRUCache<K, DateTime> _cacheTimeouts;

    public RequestCache(TimeSpan cacheTimeout, int cacheSize)
    {
        _cacheTimeout = cacheTimeout;
        _cachedValues = new LRUCache<K, V>(cacheSize);
        _cacheTimeouts = new LRUCache<K, DateTime>(cacheSize);
    }

    public ICollection<K> Keys => _cachedValues.Keys;
    public ICollection<V> Values => _cachedValues.Values;
    public int Count => _cachedValues.Count;
    public bool IsReadOnly => _cachedValues.IsReadOnly;

    /// <summary>Writing changes the value and not how long it is good for.</summary>
    public V this[K key]
    {
        get => _cachedValues[key];
        set => _cachedValues[key] = value;
    }

    public void CacheValue(K key, V value)
    {
        _cachedValues.Add(key, value);
        SetCacheValid(key);
    }

    public void CacheValues(Dictionary<K, V> values)
    {
        foreach (KeyValuePair<K, V> entry in values)
            CacheValue(entry.Key, entry.Value);
    }

    public void SetCacheValid(K key) => _cacheTimeouts.Add(key, DateTimeUtils.UtcNow + _cacheTimeout);

    public bool CacheValid(K id) => DateTimeUtils.UtcNow < _cacheTimeouts.Get(id);

    public bool CacheValid([NotNullWhen(true)] IEnumerable<K>? ids)
    {
        if (ids == null)
            return false;
        foreach (K id in ids)
            if (!CacheValid(id))
                return false;
        return true;
    }

    /// <summary>False with a value means that the value is old.</summary>
    public bool TryGetValue(K id, [MaybeNullWhen(false)] out V value)
    {
        value = _cachedValues.Get(id);
        return value != null && CacheValid(id);
    }

    /// <summary>All of them or none.</summary>
    public bool TryGetValues(IEnumerable<K>? ids, [NotNullWhen(true)] out Dictionary<K, V>? values)
    {
        values = null;
        if (!CacheValid(ids))
            return false;
        var found = new Dictionary<K, V>();
        foreach (K id in ids)
        {
            if (_cachedValues.Get(id) is not { } value)
                return false;
            found.TryAdd(id, value);
        }
        values = found;
        return true;
    }

    public void Clear()
    {
        _cachedValues.Clear();
        _cacheTimeouts.Clear();
    }

    public bool Remove(K key)
    {
        _cacheTimeouts.Remove(key);
        return _cachedValues.Remove(key);
    }

    public void Add(K key, V value) => CacheValue(key, value);
    public void Add(KeyValuePair<K, V> item) => CacheValue(item.Key, item.Value);
    public bool ContainsKey(K key) => _cachedValues.ContainsKey(key);
    public bool Contains(KeyValuePair<K, V> item) => Entries.Contains(item);
    public void CopyTo(KeyValuePair<K, V>[] array, int arrayIndex) => Entries.CopyTo(array, arrayIndex);
    public bool Remove(KeyValuePair<K, V> item) => Entries.Remove(item);
    public IEnumerator<KeyValuePair<K, V>> GetEnumerator() => _cachedValues.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    ICollection<KeyValuePair<K, V>> Entries => _cachedValues;
}
