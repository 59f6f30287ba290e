/*
 * Gives a decoded map the same interface as the JSON views and fills records from it by
 * reflection. ToObject hands the map to Parse, which creates the record and looks up each
 * property's declared key; Convert fits the value to the property's type and calls Parse again for
 * a nested record. A type must carry DataContract, and each property to be filled a DataMember
 * with a name.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Runtime.Serialization;

namespace Vantro.Networking.Core;

/// <summary>A decoded MessagePack map. Records are filled by the keys that their members declare.</summary>
public sealed class MsgpackParsable : IParsable
{
    public MsgpackParsable(Dictionary<string, object> data)
    {
        Data = data;
        // Copied once from the constructor's map; assigning another map to Data later does not
        // change this list.
        Keys = data.Keys.ToList();
    }

    public Dictionary<string, object> Data { get; set; }

    public List<string> Keys { get; }

    /// <summary>
    /// Only a nested map can be opened this way; a list or plain value under the key makes the cast
    /// throw.
    /// </summary>
    public IParsable this[string key] => new MsgpackParsable((Dictionary<string, object>)Data[key]);

    /// <summary>
    /// A map has no elements in order, so a loop over this view runs zero times.
    /// </summary>
    public IEnumerator<IParsable> GetEnumerator() => Enumerable.Empty<IParsable>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public string? GetString() => ToObject<string>();

    public T? ToObject<T>() => (T?)Parse(typeof(T), Data);

    public void Dispose()
    {
    }

    static object? Parse(Type type, Dictionary<string, object> data)
    {
        if (!IsDataContract(type))
            throw new InvalidOperationException(
                $"Cannot parse data model to object '{type.FullName}' as it does not have the required DataContract attribute");
        // Needs a public constructor without parameters on the record type.
        object? record = Activator.CreateInstance(type);
        foreach (PropertyInfo property in type.GetProperties())
        {
            string? key = property.GetCustomAttribute<DataMemberAttribute>()?.Name;
            // A property without a DataMember name is not filled and keeps what the constructor
            // gave it.
            if (key == null)
                continue;
            // Each declared key is required: one absent key stops the whole record instead of
            // leaving a default.
            if (!data.TryGetValue(key, out object? value))
                throw new KeyNotFoundException($"No value under '{key}' for {type.Name}.{property.Name}");
            property.SetValue(record, Convert(value, property.PropertyType));
        }
        return record;
    }

    /// <summary>
    /// Matches the exact property type, so long, bool or a nullable int ends in the exception
    /// below. A new field type needs its own branch here.
    /// </summary>
    static object? Convert(object value, Type type)
    {
        CultureInfo culture = CultureInfo.InvariantCulture;
        // MessagePack decodes an integer in the width it was sent with, and a boxed byte cannot be
        // unboxed as an int. Convert accepts each width, and throws when the number does not fit.
        if (type == typeof(int))
            return System.Convert.ToInt32(value, culture);
        if (type == typeof(double))
            return System.Convert.ToDouble(value, culture);
        if (type == typeof(string))
            return System.Convert.ToString(value, culture) ?? "";
        if (type == typeof(long[]))
            return ((IEnumerable)value).Cast<object>().Select(element => System.Convert.ToInt64(element, culture)).ToArray();
        if (IsDataContract(type))
            return Parse(type, (Dictionary<string, object>)value);
        throw new InvalidOperationException("Unknown field type: " + type.FullName);
    }

    static bool IsDataContract(Type type) => type.IsDefined(typeof(DataContractAttribute), false);
}
