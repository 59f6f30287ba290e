using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

/// <summary>A message with all of its fields, also those that nobody has set.</summary>
public class ProtobufMessageTreeNode : LogTreeNode
{
    readonly IMessage? _message;

    /// <param name="index">Its place in a list.</param>
    public ProtobufMessageTreeNode(IMessage? message, int index)
    {
        _message = message;
        Data = $"{index} - (Message) {message?.Descriptor.Name ?? "null"}";
    }

    /// <param name="field">Of the message that holds it.</param>
    public ProtobufMessageTreeNode(IMessage? message, FieldDescriptor field)
    {
        _message = message;
        Data = $"{field.FieldNumber} - (Message) {field.FullName}{(message == null ? " null" : "")}";
    }

    public override string Data { get; }

    public override bool IsLeafNode => _message == null;

    public override List<LogTreeNode>? ParseChildren() => _message?.Descriptor.Fields.InFieldNumberOrder().Select(field => Child(field, _message)).ToList();

    static LogTreeNode Child(FieldDescriptor field, IMessage message) => field switch
    {
        { IsMap: true } => new ProtobufMapTreeNode(field, message),
        { IsRepeated: true } => new ProtobufRepeatingTreeNode(field, message),
        { FieldType: FieldType.Message } => new ProtobufMessageTreeNode((IMessage?)field.Accessor.GetValue(message), field),
        _ => new ProtobufPlainFieldTreeNode(field, message)
    };
}
