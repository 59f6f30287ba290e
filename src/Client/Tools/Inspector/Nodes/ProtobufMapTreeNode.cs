/*
 * Shows a map field of a protobuf message as a node of the tree: the label is made at
 * construction, the entries are read only when ParseChildren is called.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Vantro.Client.TrafficInspector;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufMapTreeNode(FieldDescriptor field, IMessage message) : LogTreeNode
{
    public override string Data { get; } = $"{field.FieldNumber} - (Map) {field.FullName}";

    /// <summary>
    /// An empty map is no leaf either.
    /// </summary>
    public override bool IsLeafNode => false;

    public override List<LogTreeNode>? ParseChildren() => field.Accessor.GetValue(message) is IDictionary map
        ? [.. map.Cast<DictionaryEntry>().Select(static entry => new ProtobufMapEntryTreeNode(entry.Key, entry.Value))]
        : null;
}
