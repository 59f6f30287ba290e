/*
 * Describes custom options to the protobuf runtime as typed extensions and gathers them in one
 * registry. SchemaSet parses descriptors with that registry; an extension missing from it would
 * stay among the unknown fields and read as unset.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Orvex.Build.Messages;

/// <summary>The options that extensions.proto declares.</summary>
static class SchemaOptions
{
    public static readonly Extension<MessageOptions, int> ReactiveType = new(50000, Number(50000));

    public static readonly Extension<FieldOptions, int> ReactiveBit = new(50001, Number(50001));
    public static readonly Extension<FieldOptions, bool> PrivateSetter = new(50003, Switch(50003));
    public static readonly Extension<FieldOptions, bool> NoProperty = new(50004, Switch(50004));
    public static readonly Extension<FieldOptions, string> IntIsBitmask = new(50005, Text(50005));

    /// <summary>
    /// Numbers may repeat between the groups, as each extended options message counts its own.
    /// </summary>
    public static readonly Extension<EnumOptions, int> DataEnum = new(50000, Number(50000));
    public static readonly Extension<EnumOptions, bool> DataEnumGenerateMask = new(50001, Switch(50001));

    public static readonly Extension<EnumValueOptions, int> DataEnumHashValue = new(50000, Number(50000));
    public static readonly Extension<EnumValueOptions, string> DataEnumStringValue = new(50001, Text(50001));

    /// <summary>
    /// Must stand below the extensions: static initializers run in textual order, so higher up it
    /// would collect nulls.
    /// </summary>
    public static readonly ExtensionRegistry Registry =
    [
        ReactiveType, ReactiveBit, PrivateSetter, NoProperty, IntIsBitmask,
        DataEnum, DataEnumGenerateMask, DataEnumHashValue, DataEnumStringValue,
    ];

    /// <summary>
    /// The tag is the number shifted left by three bits plus the wire type: 50000 as varint gives
    /// 400000.
    /// </summary>
    static FieldCodec<int> Number(int field) =>
        FieldCodec.ForInt32(WireFormat.MakeTag(field, WireFormat.WireType.Varint), 0);

    static FieldCodec<bool> Switch(int field) =>
        FieldCodec.ForBool(WireFormat.MakeTag(field, WireFormat.WireType.Varint), false);

    static FieldCodec<string> Text(int field) =>
        FieldCodec.ForString(WireFormat.MakeTag(field, WireFormat.WireType.LengthDelimited), "");
}
