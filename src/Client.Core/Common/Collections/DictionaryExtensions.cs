using System;
using System.Collections.Generic;
using System.Numerics;

public static class DictionaryExtensions
{
    /// <summary>Adds the other's counts to ours.</summary>
    public static void Add<TKey, TNumber>(this IDictionary<TKey, TNumber> source, IDictionary<TKey, TNumber> other)
        where TNumber : IBinaryInteger<TNumber>
    {
        foreach (var (key, value) in other)
            source[key] = source.TryGetValue(key, out var present) ? unchecked(present + value) : value;
    }

    /// <summary>Takes over what we lack; a key that we have keeps its value.</summary>
    public static void Merge<TKey, TValue>(this IDictionary<TKey, TValue>? first, IDictionary<TKey, TValue>? second)
    {
        if (first == null || second == null || ReferenceEquals(first, second))
            return;

        foreach (var pair in second)
            if (!first.ContainsKey(pair.Key))
                first.Add(pair);
    }

    public static bool ContentEquals<TKey, TValue>(this IDictionary<TKey, TValue>? source, IDictionary<TKey, TValue>? other)
    {
        if (source == null || other == null)
            return source == other;
        if (source.Count != other.Count)
            return false;

        foreach (var (key, value) in other)
            if (!source.TryGetValue(key, out var ours) || !EqualityComparer<TValue>.Default.Equals(ours, value))
                return false;
        return true;
    }

    public static Dictionary<TKey, TValue> ToDict<T, TKey, TValue>(
        this IEnumerable<T> items, Func<T, TKey> keySelector, Func<T, TValue> valueSelector) where TKey : notnull
    {
        var result = new Dictionary<TKey, TValue>();
        foreach (var item in items)
            result.Add(keySelector(item), valueSelector(item));
        return result;
    }
}
