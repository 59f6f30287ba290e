/*
 * Deserializes a stream into plain objects, then rebuilds the tree so that MsgpackParsable can
 * look up its parts by text key.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using MessagePack;
using MessagePack.Resolvers;

namespace Vantro.Networking.Core;

/// <summary>Decodes MessagePack into maps with text keys, lists and plain values.</summary>
public static class MsgpackReader
{
    /// <summary>
    /// The resolver yields primitives, maps and arrays only; the security setting limits nesting
    /// depth and makes hashing resist collisions.
    /// </summary>
    static readonly MessagePackSerializerOptions Options =
        MessagePackSerializerOptions.Standard.WithResolver(PrimitiveObjectResolver.Instance).WithSecurity(MessagePackSecurity.UntrustedData);

    /// <summary>
    /// The root must be a map; another value makes the cast throw.
    /// </summary>
    public static MsgpackParsable Read(Stream stream) =>
        new((Dictionary<string, object>)WithTextKeys(MessagePackSerializer.Deserialize<object>(stream, Options)));

    /// <summary>
    /// Recurses through maps and arrays: {"a": [1, 2]} becomes a dictionary holding a list. A key
    /// that is not a string throws.
    /// </summary>
    static object WithTextKeys(object value) => value switch
    {
        IDictionary<object, object> map => map.ToDictionary(entry => (string)entry.Key, entry => WithTextKeys(entry.Value)),
        object[] list => list.Select(WithTextKeys).ToList(),
        _ => value,
    };
}
