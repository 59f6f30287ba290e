/*
 * Serves entries straight from the given map, behind the same read-only face as the lazy tables.
 */
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

/// <summary>Keeps the entries as they came.</summary>
public class NotLazyMapLoader<U, V> : LazyMapLoader<U, V> where U : notnull where V : class, IMessage<V>
{
    readonly IDictionary<U, V> _values;

    public NotLazyMapLoader(IDictionary<U, V> values, MessageParser<V> messageParser, bool allowEnumeration)
        : base(messageParser, allowEnumeration)
    {
        _values = values;
        // The keys are copied once, so a key added to the map later isn't found.
        _keys.UnionWith(values.Keys);
    }

    protected override V GetValue(U key) => _values[key];
}
