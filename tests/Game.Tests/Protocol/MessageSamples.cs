using System.Collections;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Orvex.Game.Tests.Protocol;

/// <summary>
/// Fills every field of a message with something that isn't its default. Only one field of a choice can be set,
/// so a variant decides which.
/// </summary>
sealed class MessageSamples(int variant)
{
    const int Depth = 3;

    public IMessage Make(MessageDescriptor type, int depth = Depth)
    {
        IMessage message = type.Parser.ParseFrom(ByteString.Empty);
        foreach (FieldDescriptor field in type.Fields.InDeclarationOrder())
        {
            if (field.ContainingOneof is { } choice && choice.Fields[variant % choice.Fields.Count] != field)
                continue;
            if (Element(field).FieldType == FieldType.Message && depth == 0)
                continue;

            if (field.IsMap)
                ((IDictionary)field.Accessor.GetValue(message)).Add(
                    Value(field.MessageType.Fields[1], depth), Value(field.MessageType.Fields[2], depth));
            else if (field.IsRepeated)
                for (int i = 0; i < 2; i++)
                    ((IList)field.Accessor.GetValue(message)).Add(Value(field, depth));
            else
                field.Accessor.SetValue(message, Value(field, depth));
        }

        return message;
    }

    static FieldDescriptor Element(FieldDescriptor field) => field.IsMap ? field.MessageType.Fields[2] : field;

    object Value(FieldDescriptor field, int depth)
    {
        int number = field.FieldNumber + variant;
        return field.FieldType switch
        {
            FieldType.Bool => true,
            FieldType.String => field.Name + number,
            FieldType.Bytes => ByteString.CopyFrom(1, 0, (byte)number),
            FieldType.Double => number + 0.1,
            FieldType.Float => number + 0.1f,
            FieldType.Enum => field.EnumType.Values.Last().Number is not 0 and var last ? last : number,
            FieldType.Int64 or FieldType.SInt64 or FieldType.SFixed64 => long.MinValue + number,
            FieldType.UInt64 or FieldType.Fixed64 => ulong.MaxValue - (ulong)number,
            FieldType.UInt32 or FieldType.Fixed32 => uint.MaxValue - (uint)number,
            FieldType.Message when field.MessageType.File.Package == "google.protobuf" => WellKnown(field.MessageType, number, depth),
            FieldType.Message => Make(field.MessageType, depth - 1),
            _ => -number,
        };
    }

    /// <summary>A time must be one that exists, and a wrapper is set by the value in it.</summary>
    object WellKnown(MessageDescriptor type, int number, int depth) => type.Name == "Timestamp"
        ? new Google.Protobuf.WellKnownTypes.Timestamp { Seconds = 1_900_000_000 + number, Nanos = 500_000_000 }
        : Value(type.Fields[1], depth);
}
