using System;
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

    /// <summary>As fields name it.</summary>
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
        string after = hasMask ? $"    public static {name}Mask operator +({name} a, {name} b) {{ return new {name}Mask() + a + b; }}\n" : "";
        return DataEnumText.Write(name, hashed, members, $"    public {before}\n\n", after) + (hasMask ? WriteMask(name) : "");
    }

    /// <summary>Bit 31 stands for a value without a position where a single value becomes a bit.</summary>
    static string WriteMask(string name) => $$"""
          public partial struct {{name}}Mask : global::Vantro.Client.Core.IDataEnumMask<{{name}}>, global::System.IParsable<{{name}}Mask> {
            public int Value { get; set; }

            public bool Contains({{name}}Mask other) { return (Value & other.Value) != 0; }
            public bool Contains({{name}} value) { return Contains(({{name}}Mask) value); }

            public static bool TryParse(string keys, global::System.IFormatProvider provider, out {{name}}Mask result) {
              result = keys == "all" ? (1 << {{name}}.Length) - 1 : 0;
              if (keys == "all")
                return true;
              foreach (string key in keys.Split(' ', global::System.StringSplitOptions.RemoveEmptyEntries)) {
                if (!{{name}}.TryParse(key, provider, out var value))
                  return false;
                result += value;
              }
              return true;
            }
            public static {{name}}Mask Parse(string keys, global::System.IFormatProvider provider) {
              return TryParse(keys, provider, out var result) ? result : throw new global::System.FormatException("\"" + keys + "\" names something else than {{name}}.");
            }

            public override string ToString() {
              var keys = new scg::List<string>();
              for (int i = 0; i < {{name}}.Length; i++)
                if ((Value & 1 << i) != 0)
                  keys.Add({{name}}.IndexToKey(i));
              return string.Format(global::System.Globalization.CultureInfo.InvariantCulture, "[{{name}}Mask: value={0} - {1}]", Value, string.Join("|", keys));
            }

            public static implicit operator int({{name}}Mask mask) { return mask.Value; }
            public static implicit operator {{name}}Mask(int mask) { return new {{name}}Mask { Value = mask }; }
            public static implicit operator {{name}}Mask({{name}} value) { return 1 << value.Index; }

            public static {{name}}Mask operator +({{name}}Mask mask, {{name}} value) { return value.Index < 0 ? mask : ({{name}}Mask) (mask.Value | 1 << value.Index); }
            public static {{name}}Mask operator -({{name}}Mask mask, {{name}} value) { return value.Index < 0 ? mask : ({{name}}Mask) (mask.Value & ~(1 << value.Index)); }
            public static {{name}}Mask operator +({{name}}Mask mask, {{name}}Mask other) { return other.Value < 0 ? mask : ({{name}}Mask) (mask.Value | other.Value); }
            public static {{name}}Mask operator -({{name}}Mask mask, {{name}}Mask other) { return other.Value < 0 ? mask : ({{name}}Mask) (mask.Value & ~other.Value); }
            public static {{name}}Mask operator &({{name}}Mask mask, {{name}}Mask other) { return mask.Value & other.Value; }
            public static {{name}}Mask operator |({{name}}Mask mask, {{name}}Mask other) { return mask.Value | other.Value; }
          }

        """;
}
