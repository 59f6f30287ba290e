/*
 * Adds a bulk enqueue for queues and an ordinal search that collects the start of each match in a
 * text.
 */
using System;
using System.Collections.Generic;

public static class ValidationExtensions
{
    public static void AddRange<T>(this Queue<T> queue, IEnumerable<T> addedRange)
    {
        foreach (var item in addedRange)
            queue.Enqueue(item);
    }

    /// <summary>Where a text occurs in another, without overlaps.</summary>
    public static List<int> AllIndexesOf(this string str, string value)
    {
        var indexes = new List<int>();
        if (string.IsNullOrEmpty(value))
            return indexes;

        // The search resumes behind the match, not one character on: "aa" in "aaaa" gives 0 and 2,
        // without 1.
        for (var i = str.IndexOf(value, StringComparison.Ordinal); i >= 0; i = str.IndexOf(value, i + value.Length, StringComparison.Ordinal))
            indexes.Add(i);
        return indexes;
    }
}
