using System;
using System.Collections.Generic;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

/// <summary>A list of records in an envelope.</summary>
/// <typeparam name="T">The server's record.</typeparam>
public abstract class ProtobufServiceResponseTreeNode<T>(FieldDescriptor field, IMessage envelope) : LogTreeNode
{
    public override string Data { get; } = $"{field.FieldNumber} - (ServiceResponse) {field.FullName}";

    public override bool IsLeafNode => false;

    public override List<LogTreeNode>? ParseChildren()
    {
        if (field.Accessor.GetValue(envelope) is not IList<T> records)
            return null;

        var children = new List<LogTreeNode>(records.Count);
        for (var i = 0; i < records.Count; i++)
            if (ParseCarrierObject(records[i], i) is { } child)
                children.Add(child);
        return children;
    }

    public abstract LogTreeNode? ParseCarrierObject(T carrierObject, int index);

    protected static LogTreeNode Json(ByteString text, int index) => new JsonTreeNode(text.ToStringUtf8(), $"{index} - JSON");

    /// <summary>Reads one record; if it is damaged, the others stay readable.</summary>
    protected static LogTreeNode Message(Func<IMessage?> parse, int index)
    {
        try
        {
            return new ProtobufMessageTreeNode(parse(), index);
        }
        catch (InvalidProtocolBufferException exception)
        {
            return new JsonTreeNode(exception.Message, null, $"{index} - Damaged");
        }
    }
}
