using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufPlainFieldTreeNode(FieldDescriptor field, IMessage message) : LogTreeNode
{
    public override string Data { get; } = $"{field.FieldNumber} - ({field.FieldType}) {field.FullName} : {ProtobufText.Of(field, message)}";
}
