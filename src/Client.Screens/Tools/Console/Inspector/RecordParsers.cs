using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.Client.TrafficInspector;

/// <summary>Reads records by a table that says which message each kind holds.</summary>
static class RecordParsers
{
    /// <summary>Null, and an error in the log, for records that nobody reads.</summary>
    public static IMessage? Parse<TKind>(this Dictionary<TKind, MessageParser> parsers, TKind kind, ByteString record) where TKind : struct, Enum
    {
        if (parsers.TryGetValue(kind, out var parser))
            return parser.ParseFrom(record);

        Debug.LogErrorFormat("No parser found for type: {0}", kind);
        return null;
    }
}
