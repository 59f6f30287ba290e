using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Text;

/// <summary>What every list of the client needs. Loops go by index where they can: an enumerator costs memory.</summary>
public static class CollectionExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this IList? list) => list == null || list.Count == 0;
    public static bool IsNullOrEmptyGeneric<T>([NotNullWhen(false)] this IList<T>? list) => list == null || list.Count == 0;
    public static bool IsInRange([NotNullWhen(true)] this IList? list, int index) => list != null && index >= 0 && index < list.Count;
    public static bool IsInRangeGeneric<T>([NotNullWhen(true)] this IList<T>? list, int index) => list != null && index >= 0 && index < list.Count;
    public static bool Contains<T>([NotNullWhen(true)] this T[]? array, T item) => array != null && Array.IndexOf(array, item) >= 0;

    public static bool AnyTrue<T>(this IList<T>? list, Predicate<T> predicate)
    {
        for (var i = 0; i < list?.Count; i++)
            if (predicate(list[i]))
                return true;
        return false;
    }

    /// <summary>Asks every element, also after one has said no.</summary>
    public static bool TrueForAll<T>(this IList<T>? list, Predicate<T> predicate)
    {
        var result = true;
        for (var i = 0; i < list?.Count; i++)
            result &= predicate(list[i]);
        return result;
    }

    /// <summary>Order counts.</summary>
    public static bool AreContentsEqual<T>(this IList<T>? lhs, IList<T>? rhs)
    {
        if (lhs == null || rhs == null)
            return lhs == rhs;
        if (lhs.Count != rhs.Count)
            return false;

        for (var i = 0; i < lhs.Count; i++)
            if (!EqualityComparer<T>.Default.Equals(lhs[i], rhs[i]))
                return false;
        return true;
    }

    public static void AddRange<T>(this HashSet<T> list, IList<T> items)
    {
        for (var i = 0; i < items.Count; i++)
            list.Add(items[i]);
    }

    public static void AddRange<T>(this ICollection<T> set, IEnumerable<T> data)
    {
        foreach (var item in data)
            set.Add(item);
    }

    public static void AddWhere<T>(this ICollection<T> set, ICollection<T> toAdd, Predicate<T> match)
    {
        foreach (var item in toAdd)
            if (match(item))
                set.Add(item);
    }

    /// <summary>An element that is listed twice is removed twice.</summary>
    public static void RemoveRange<T>(this ICollection<T> set, IEnumerable<T> data)
    {
        foreach (var item in data)
            set.Remove(item);
    }

    /// <summary>What A and B share, in A's order. B is asked while the result is read.</summary>
    public static IEnumerable<T> Intersection<T>(this IEnumerable<T> collectionA, ICollection<T> collectionB)
    {
        foreach (var item in collectionA)
            if (collectionB.Contains(item))
                yield return item;
    }

    /// <summary>What A has and B doesn't, in A's order. B is asked while the result is read.</summary>
    public static IEnumerable<T> Exception<T>(this IEnumerable<T> collectionA, ICollection<T> collectionB)
    {
        foreach (var item in collectionA)
            if (!collectionB.Contains(item))
                yield return item;
    }

    public static List<T> ToList<T>(this IList<T> list) => new(list);

    public static List<TResult> ConvertAll<T, TResult>(this ICollection<T> list, Func<T, TResult> convertFunc)
    {
        var result = new List<TResult>(list.Count);
        foreach (var item in list)
            result.Add(convertFunc(item));
        return result;
    }

    public static List<TKey> ToListOfKeys<TKey, TValue>(this IDictionary<TKey, TValue> dict) => new(dict.Keys);
    public static List<TValue> ToListOfValues<TKey, TValue>(this IDictionary<TKey, TValue> dict) => new(dict.Values);

    public static List<T>? Flatten<T>(this List<List<T>>? list)
    {
        if (list.IsNullOrEmpty())
            return null;

        var result = new List<T>();
        for (var i = 0; i < list.Count; i++)
            result.AddRange(list[i]);
        return result;
    }

    public static T? Peek<T>(this List<T>? list) => list.IsNullOrEmpty() ? default : list[^1];

    public static T? Pop<T>(this List<T>? list, bool trimExcess)
    {
        if (list.IsNullOrEmpty())
            return default;

        var last = list[^1];
        list.RemoveAt(list.Count - 1);
        if (trimExcess)
            list.Capacity = list.Count;
        return last;
    }

    public static T? Find<T>(this HashSet<T> list, Predicate<T> match)
    {
        foreach (var item in list)
            if (match(item))
                return item;
        return default;
    }

    /// <summary>Writes a line for each element, for debugging.</summary>
    public static string? LogList<T>(this IList<T>? list)
    {
        if (list.IsNullOrEmptyGeneric())
            return null;

        var text = new StringBuilder();
        for (var i = 0; i < list.Count; i++)
            text.Append($"{i}: {list[i]}\n");
        return text.ToString();
    }

    /// <summary>Writes a line for each pair, for debugging.</summary>
    public static string PrintDictionary(this IDictionary<string, string> dict)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in dict)
            text.Append($"\n{key}, {value}");
        return text.ToString();
    }
}
