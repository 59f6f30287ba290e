using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

public abstract class LazyMapLoader
{
    /// <summary>The folder of the entries that wait on disk.</summary>
    public static string PersistentPath { get; private set; } = "";

    public static void Setup(string persistentPath) => PersistentPath = persistentPath;
}

/// <summary>
/// A read-only table that reads an entry only when it is asked for. As long as somebody holds an entry, all get the same
/// object; afterwards a new one, so keep nothing in it.
/// </summary>
public abstract class LazyMapLoader<U, V> : LazyMapLoader, IDictionary<U, V> where U : notnull where V : class, IMessage<V>
{
    protected readonly HashSet<U> _keys = new();
    protected readonly MessageParser<V> _messageParser;
    readonly Dictionary<U, WeakReference<V>> _cache = new();
    readonly bool _allowEnumeration;

    protected LazyMapLoader(MessageParser<V> messageParser, bool allowEnumeration)
    {
        if (string.IsNullOrEmpty(PersistentPath))
            throw new InvalidOperationException(
                "Persistent path not setup, please call LazyMapLoader.Setup before creating instances of LazyMapLoader");

        _messageParser = messageParser;
        _allowEnumeration = allowEnumeration;
    }

    /// <summary>Null when there is no such entry, which tables can't say.</summary>
    public V this[U key]
    {
        get => TryGetValue(key, out var value) ? value : null!;
        set => throw new NotImplementedException();
    }

    public ICollection<U> Keys => _keys;
    public ICollection<V> Values => throw new NotImplementedException();
    public int Count => _keys.Count;
    public bool IsReadOnly => true;

    public bool ContainsKey(U key) => _keys.Contains(key);

    public bool TryGetValue(U key, [MaybeNullWhen(false)] out V value)
    {
        value = null;
        if (_cache.TryGetValue(key, out var held) && held.TryGetTarget(out value))
            return true;
        if (!_keys.Contains(key))
            return false;

        value = GetValue(key);
        _cache[key] = new WeakReference<V>(value);
        return true;
    }

    public void Clear()
    {
        _cache.Clear();
        _keys.Clear();
    }

    /// <summary>Reads every entry, so only small tables allow it. Walk <see cref="Keys"/> where they are enough.</summary>
    public IEnumerator<KeyValuePair<U, V>> GetEnumerator()
    {
        if (!_allowEnumeration)
            throw new NotSupportedException(
                "Enumeration not allowed. If enumeration is required please see " + nameof(LazyMapLoaderUtils) + "." + nameof(LazyMapLoaderUtils.CreateMap));

        foreach (var key in _keys)
            yield return new KeyValuePair<U, V>(key, this[key]);
    }

    IEnumerator IEnumerable.GetEnumerator() => throw new NotImplementedException();

    public void Add(U key, V value) => throw new NotImplementedException();
    public void Add(KeyValuePair<U, V> item) => throw new NotImplementedException();
    public bool Remove(U key) => throw new NotImplementedException();
    public bool Remove(KeyValuePair<U, V> item) => throw new NotImplementedException();
    public bool Contains(KeyValuePair<U, V> item) => throw new NotImplementedException();
    public void CopyTo(KeyValuePair<U, V>[] array, int arrayIndex) => throw new NotImplementedException();

    /// <summary>Reads an entry that exists.</summary>
    protected abstract V GetValue(U key);
}
