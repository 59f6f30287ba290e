/*
 * Keeps a number for each key that is held; the first IncrementCount adds the key and the last
 * DecrementCount removes it, so Contains tells whether anyone still holds it.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>Counts the holders of each key.</summary>
public class ReferenceCounter<T> where T : notnull
{
    readonly Dictionary<T, int> _referenceCounts = new();

    public bool Contains(T key) => _referenceCounts.ContainsKey(key);

    public void IncrementCount(T key) => _referenceCounts[key] = _referenceCounts.GetValueOrDefault(key) + 1;

    /// <exception cref="ArgumentException">Nobody holds it.</exception>
    public void DecrementCount(T key)
    {
        if (!_referenceCounts.TryGetValue(key, out var count))
            throw new ArgumentException($"{GetType().Name}::DecrementCount - No references to {key} found");

        // From 2 the count goes to 1; from 1 the key goes, so none stays with 0.
        if (count > 1)
            _referenceCounts[key] = count - 1;
        else
            _referenceCounts.Remove(key);
    }

    public void Clear() => _referenceCounts.Clear();
}
