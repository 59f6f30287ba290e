using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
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

    List<Member> Members(string wire)
    {
        bool hashed = _schema.Options.GetExtension(SchemaOptions.DataEnum) == Hashed;
        return [.. _schema.Value.Select((value, position) => new Member(
            Regex.Match(wire, $@"OriginalName\(""{value.Name}""\)\] (\w+) =").Groups[1].Value,
            value.Options.HasExtension(SchemaOptions.DataEnumHashValue) ? value.Options.GetExtension(SchemaOptions.DataEnumHashValue) : value.Number,
            value.Options.GetExtension(SchemaOptions.DataEnumStringValue).Replace("_", ""),
            hashed ? position - 1 : position))];
    }

    string Write(string wire, List<Member> members)
    {
        string name = _schema.Name;
        bool hasMask = _schema.Options.GetExtension(SchemaOptions.DataEnumGenerateMask);
        string marker = _schema.Options.GetExtension(SchemaOptions.DataEnum) == Hashed ? "IHashedDataEnum" : "IDataEnum";

        return $$"""
            public partial struct {{name}} : global::System.IEquatable<{{name}}>, global::Vantro.Client.Core.{{marker}} {
                public {{wire.Replace($"public enum {name}", "enum Wire").Replace("\n", "\n  ").TrimEnd()}}

            {{Each(members, member => $"    public static readonly {name} {member.Name} = new {name}({member.Value});")}}
                public const int Length = {{members.Count(member => member.Index >= 0)}};

                public static class Values {
            {{Each(members, member => $"      public const int {member.Name} = {member.Value};")}}    }

                public static class Keys {
            {{Each(members, member => $"      public const string {member.Name} = \"{member.Key}\";")}}    }

                public {{name}}(int value) { Value = value; }

                public int Value { get; set; }
                public string Key { get { return EnumToKey(Value); } set { Value = KeyToEnum(value); } }
                public int Index { get { return EnumToIndex(Value); } set { Value = IndexToEnum(value); } }

            {{Lookup("string EnumToKey(int value)", members, member => (member.Value, Quoted(member.Key)), "\"NULL\"")}}
            {{Lookup("int KeyToEnum(string value)", members.Where(member => member.Key != ""), member => (Quoted(member.Key), member.Value), "-1")}}
            {{Lookup("int KeyToIndex(string value)", members, member => (Quoted(member.Key), member.Index), "-1")}}
            {{Lookup("string IndexToKey(int value)", members, member => (member.Index, Quoted(member.Key)), "\"NULL\"")}}
            {{Lookup("int EnumToIndex(int value)", members, member => (member.Value, member.Index), "-1")}}
            {{Lookup("int IndexToEnum(int value)", members, member => (member.Index, member.Value), "-1")}}
                public bool Equals({{name}} other) { return Value == other.Value; }
                public override bool Equals(object other) { return other is {{name}} && Equals(({{name}}) other); }
                public override int GetHashCode() { return Value; }
                public override string ToString() {
                  return string.Format(global::System.Globalization.CultureInfo.InvariantCulture, "[{{name}}: {0} ({1}: {2})]", Value, Key, Value);
                }

                public static bool operator ==({{name}} a, {{name}} b) { return a.Value == b.Value; }
                public static bool operator !=({{name}} a, {{name}} b) { return a.Value != b.Value; }
                public static implicit operator int({{name}} value) { return value.Value; }
                public static implicit operator {{name}}(int value) { return new {{name}}(value); }
                public static implicit operator string({{name}} value) { return value.Key; }
                public static implicit operator {{name}}(string key) { return new {{name}}(KeyToEnum(key)); }
            {{(hasMask ? $"    public static {name}Mask operator +({name} a, {name} b) {{ return new {name}Mask() + a + b; }}\n" : "")}}  }

            {{(hasMask ? WriteMask(name) : "")}}
            """;
    }

    /// <summary>Bit 31 stands for a value without a position where a single value becomes a bit.</summary>
    static string WriteMask(string name) => $$"""
          public partial struct {{name}}Mask : global::Vantro.Client.Core.IDataEnumMask<{{name}}> {
            public int Value { get; set; }

            public bool Contains({{name}}Mask other) { return (Value & other.Value) != 0; }
            public bool Contains({{name}} value) { return Contains(({{name}}Mask) value); }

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

    static string Lookup<TFrom, TTo>(string signature, IEnumerable<Member> members, Func<Member, (TFrom From, TTo To)> pair, string otherwise) => $$"""
            public static {{signature}} {
              switch (value) {
        {{Each(members, member => $"        case {pair(member).From}: return {pair(member).To};")}}        default: return {{otherwise}};
              }
            }

        """;

    static string Each(IEnumerable<Member> members, Func<Member, string> line)
    {
        var lines = new StringBuilder();
        foreach (Member member in members)
            lines.Append(line(member)).Append('\n');
        return lines.ToString();
    }

    static string Quoted(string text) => $"\"{text}\"";

    sealed record Member(string Name, int Value, string Key, int Index);
}
