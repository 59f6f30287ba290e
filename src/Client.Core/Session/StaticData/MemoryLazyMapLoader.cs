/*
 * Writes all entries into one byte array and parses an entry from its slice when the base class
 * asks for it.
 */
using System.Collections.Generic;
using System.IO;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

/// <summary>Keeps the entries' encodings, one behind the other.</summary>
public class MemoryLazyMapLoader<U, V> : LazyMapLoader<U, V> where U : notnull where V : class, IMessage<V>
{
    readonly Dictionary<U, (int Position, int Length)> _places = new();
    readonly byte[] _data;

    public MemoryLazyMapLoader(IDictionary<U, V> values, MessageParser<V> messageParser, bool allowEnumeration)
        : base(messageParser, allowEnumeration)
    {
        using var stream = new MemoryStream();
        foreach (var (key, value) in values)
        {
            var position = (int)stream.Position;
            value.WriteTo(stream);
            // Entries of 5 and 3 bytes get the places (0, 5) and (5, 3).
            _places[key] = (position, (int)stream.Position - position);
            _keys.Add(key);
        }

        _data = stream.ToArray();
    }

    protected override V GetValue(U key)
    {
        // The base class asks only for keys in _keys, so the place exists.
        var (position, length) = _places[key];
        return _messageParser.ParseFrom(_data, position, length);
    }
}
