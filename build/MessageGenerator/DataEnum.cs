using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Google.Protobuf.Reflection;

namespace Orvex.Build.Messages;

/// <summary>
/// An enumeration that becomes a value type with a key and a position for each number. The compiler's own
/// enumeration goes on inside it as its wire form: there 0 is the invalid member, here it is no member.
/// </summary>
sealed class DataEnum
{
    const int Hashed = 2;

    readonly EnumDescriptorProto _schema;

    public FileDescriptorProto File { get; }

    /// <summary>The name that fields of messages use.</summary>
    public string SchemaName { get; }

    public string ClassName { get; }

    public DataEnum(FileDescriptorProto file, EnumDescriptorProto schema)
    {
        File = file;
        _schema = schema;
        SchemaName = (file.Package == "" ? "." : $".{file.Package}.") + schema.Name;
        ClassName = file.ClassName(schema.Name);
    }

    public static bool Is(EnumDescriptorProto schema) => schema.Options?.GetExtension(SchemaOptions.DataEnum) > 0;

    public void UseWireForm(SourceText code) =>
        code.Rename(new Regex($@"(?<!typeof\(){Regex.Escape(ClassName)}\b"), ClassName + ".Wire");

    public void Declare(SourceText code)
    {
        string wire = code.BlockAt($"public enum {_schema.Name} {{");
        code.Replace(wire, Write(wire, Members(wire)));
    }

    List<DataEnumMember> Members(string wire)
    {
        bool hashed = _schema.Options.GetExtension(SchemaOptions.DataEnum) == Hashed;
        return [.. _schema.Value.Select((value, position) => new DataEnumMember(
            Regex.Match(wire, $@"OriginalName\(""{value.Name}""\)\] (\w+) =").Groups[1].Value,
            value.Options.HasExtension(SchemaOptions.DataEnumHashValue) ? value.Options.GetExtension(SchemaOptions.DataEnumHashValue) : value.Number,
            value.Options.GetExtension(SchemaOptions.DataEnumStringValue).Replace("_", ""),
            hashed ? position - 1 : position))];
    }

    string Write(string wire, List<DataEnumMember> members)
    {
        string name = _schema.Name;
        bool hasMask = _schema.Options.GetExtension(SchemaOptions.DataEnumGenerateMask);
        bool hashed = _schema.Options.GetExtension(SchemaOptions.DataEnum) == Hashed;
        string before = wire.Replace($"public enum {name}", "enum Wire").Replace("\n", "\n  ").TrimEnd();
        return DataEnumText.Write(name, hashed, members, hasMask, $"    public {before}\n\n");
    }
}
