using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>
/// A dictionary in the fields of an asset or a component. Content knows only lists, so the owner fills it from them in
/// its loading step, and writes them before it is stored.
/// </summary>
[Serializable]
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    [Stored] List<TKey> keys = new();
    [Stored] List<TValue> values = new();

    public List<TKey> InternalKeys => keys;
    public List<TValue> InternalValues => values;

    public void OnBeforeSerialize()
    {
        keys = Keys.ToList();
        values = Values.ToList();
    }

    public void OnAfterDeserialize()
    {
        Clear();
        if (keys.Count != values.Count)
            throw new Exception($"there are {keys.Count} keys and {values.Count} values after deserialization. Make sure that both key and value types are serializable.");
        for (var i = 0; i < keys.Count; i++)
            Add(keys[i], values[i]);
    }
}
