using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufRepeatingTreeNode(FieldDescriptor? field, IMessage message) : LogTreeNode
{
    public override string Data { get; } = field == null ? "List is null" : $"{field.FieldNumber} - ({field.FieldType} List) {field.FullName}";

    public override bool IsLeafNode => false;

    public override List<LogTreeNode>? ParseChildren() => field?.Accessor.GetValue(message) is not IList { Count: > 0 } list ? null
        : field.FieldType is FieldType.Message or FieldType.Group ? [.. list.Cast<IMessage>().Select(static (item, index) => new ProtobufMessageTreeNode(item, index))]
        : [.. list.Cast<object>().Select(item => new ProtobufNativeTypeTreeNode(field, item))];
}
