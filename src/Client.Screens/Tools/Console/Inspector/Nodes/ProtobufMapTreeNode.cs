using System.Collections;
using System.Collections.Generic;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufMapTreeNode(FieldDescriptor field, IMessage message) : LogTreeNode
{
    public override string Data { get; } = $"{field.FieldNumber} - (Map) {field.FullName}";

    public override bool IsLeafNode => false;

    public override List<LogTreeNode>? ParseChildren()
    {
        if (field.Accessor.GetValue(message) is not IDictionary map)
            return null;

        var children = new List<LogTreeNode>(map.Count);
        foreach (DictionaryEntry entry in map)
            children.Add(new ProtobufMapEntryTreeNode(entry.Key, entry.Value));
        return children;
    }
}
