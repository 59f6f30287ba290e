/*
 * Produces the source of a C# struct as text from a list of members and keeps no state. Write
 * fills one template: constants, properties and operators stand in it directly, while the
 * conversions between number, key and position come from Lookup, which, like the constants, has
 * Each print one line per member. When a mask is wanted, Write also adds an operator that joins
 * two values into one, and appends the second struct from WriteMask. That struct keeps one bit per
 * position and calls Length, TryParse and IndexToKey of the first, so it can't stand without it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Orvex.Build;

/// <param name="Index">Its position, or -1 for the member that stands for none.</param>
sealed record DataEnumMember(string Name, int Value, string Key, int Index);

/// <summary>Writes a value type that pairs each of its numbers with a key and a position. The generators of messages and of readers share it.</summary>
static class DataEnumText
{
    /// <summary>
    /// Numbers, keys and positions must each be unique among the members, since they become case
    /// labels and a repeated label doesn't compile. A member Gold with number 7, key "gold" and
    /// position 0 gives Values.Gold = 7, KeyToEnum("gold") = 7, EnumToIndex(7) = 0 and, in the
    /// mask, bit 1 &lt;&lt; 0 = 1. Length leaves out position -1: members at -1, 0 and 1 make it 2,
    /// and the mask's "all" is then (1 &lt;&lt; 2) - 1 = 3. The flag hashed only chooses the
    /// interface; positions must already be shifted by the caller. The text in before goes in
    /// unchanged ahead of the fields.
    /// </summary>
    public static string Write(string name, bool hashed, IReadOnlyList<DataEnumMember> members, bool hasMask, string before = "") => $$"""
          public partial struct {{name}} : global::System.IEquatable<{{name}}>, global::System.IParsable<{{name}}>, global::Vantro.Client.Core.{{(hashed ? "IHashedDataEnum" : "IDataEnum")}} {
        {{before}}{{Each(members, member => $"    public static readonly {name} {member.Name} = new {name}({member.Value});")}}
            public const int Length = {{members.Count(member => member.Index >= 0)}};

            public static class Values {
        {{Each(members, member => $"      public const int {member.Name} = {member.Value};")}}    }

            public static class Keys {
        {{Each(members, member => $"      public const string {member.Name} = \"{member.Key}\";")}}    }

            public {{name}}(int value) { Value = value; }

            public int Value { get; set; }
            public string Key { get { return Value == -1 ? "" : EnumToKey(Value); } set { Value = KeyToEnum(value); } }
            public int Index { get { return EnumToIndex(Value); } set { Value = IndexToEnum(value); } }

        {{Lookup("string EnumToKey(int value)", members, member => (member.Value, Quoted(member.Key)), "\"NULL\"")}}
        {{Lookup("int KeyToEnum(string value)", members.Where(member => member.Key != ""), member => (Quoted(member.Key), member.Value), "-1")}}
        {{Lookup("int KeyToIndex(string value)", members, member => (Quoted(member.Key), member.Index), "-1")}}
        {{Lookup("string IndexToKey(int value)", members, member => (member.Index, Quoted(member.Key)), "\"NULL\"")}}
        {{Lookup("int EnumToIndex(int value)", members, member => (member.Value, member.Index), "-1")}}
        {{Lookup("int IndexToEnum(int value)", members, member => (member.Index, member.Value), "-1")}}
            public static bool TryParse(string key, global::System.IFormatProvider provider, out {{name}} result) {
              result = new {{name}}(KeyToEnum(key));
              return result.Value != -1;
            }
            public static {{name}} Parse(string key, global::System.IFormatProvider provider) {
              return TryParse(key, provider, out var result) ? result : throw new global::System.FormatException("No {{name}} is called \"" + key + "\".");
            }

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
            public static implicit operator string({{name}} value) { return EnumToKey(value.Value); }
            public static implicit operator {{name}}(string key) { return new {{name}}(KeyToEnum(key)); }
        {{(hasMask ? $"    public static {name}Mask operator +({name} a, {name} b) {{ return new {name}Mask() + a + b; }}\n" : "")}}  }


        """ + (hasMask ? WriteMask(name) : "");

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
              var keys = new global::System.Collections.Generic.List<string>();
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

    /// <summary>
    /// Makes one conversion as a switch. From becomes the case label and To the result, both pasted
    /// as they are, so strings must come through Quoted first: 7 and "gold" give case 7: return
    /// "gold"; and otherwise follows default. The switch reads a variable called value, so the
    /// signature has to name its parameter that. Numbers are formatted in the current culture,
    /// which must write -1 with a plain minus or the result isn't C#. A caller may filter the
    /// members: KeyToEnum gets none with an empty key, so an empty string falls to -1 there and
    /// TryParse refuses it.
    /// </summary>
    static string Lookup<TFrom, TTo>(string signature, IEnumerable<DataEnumMember> members, System.Func<DataEnumMember, (TFrom From, TTo To)> pair, string otherwise) => $$"""
            public static {{signature}} {
              switch (value) {
        {{Each(members, member => $"        case {pair(member).From}: return {pair(member).To};")}}        default: return {{otherwise}};
              }
            }

        """;

    /// <summary>
    /// Each line ends with a line break, the last one too, so the templates put what follows
    /// directly behind the call. An empty list gives an empty string and leaves no stray line. The
    /// order of the members is the order of the fields and cases.
    /// </summary>
    static string Each(IEnumerable<DataEnumMember> members, System.Func<DataEnumMember, string> line)
    {
        var lines = new StringBuilder();
        foreach (DataEnumMember member in members)
            lines.Append(line(member)).Append('\n');
        return lines.ToString();
    }

    /// <summary>
    /// Nothing is escaped, so a key has to be free of quotes, backslashes and line breaks for the
    /// generated literal to compile.
    /// </summary>
    static string Quoted(string text) => $"\"{text}\"";
}
