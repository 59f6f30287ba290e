/*
 * Holds a table's entries as a typed array, which lets the lookup manager cast Entries back to T[]
 * and search it.
 */
using System;

namespace Vantro.Client.AssetLookup;

public abstract class AssetIndex<T> : AssetIndex where T : AssetDefinition
{
    [Stored] protected T[] _entries = [];

    public override Array Entries => _entries;
    public override Type EntryType => typeof(T);

    public override void ReleaseAll()
    {
        for (var i = _entries.Length - 1; i >= 0; i--)
            _entries[i].Release();
    }
}
