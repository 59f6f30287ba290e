using System;
using System.Globalization;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

/// <summary>An element of a list of plain values.</summary>
public class ProtobufNativeTypeTreeNode(FieldDescriptor field, object element) : LogTreeNode
{
    public override string Data { get; } = SecretMask.IsSecret(field.Name) ? "***" : Describe(field, element);

    static string Describe(FieldDescriptor field, object element) => field.FieldType switch
    {
        FieldType.Bytes => "bytes not handled at this level",
        FieldType.Enum => DescribeEnum(field.EnumType, Convert.ToInt32(element, CultureInfo.InvariantCulture)),
        FieldType.Group or FieldType.Message => $"Could not cast to FieldType {field.FieldType}.",
        _ => ProtobufText.Of(element)
    };

    static string DescribeEnum(EnumDescriptor type, int number) => $"{type.FindValueByNumber(number)?.Name ?? "unknown"} ({number})";
}
