/*
 * Collects what SchemaFile reads and then links it: type names in the files become ValueType and
 * RecordType objects. Add and the public lists are filled first, while names are still plain text.
 * Resolve must run once after the last file, as it looks up names from any of them; it sets Base,
 * Type, Model and Member and fills Containers on the way. The writers rely on those links.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Orvex.Build.Readers;

/// <summary>Everything the .readers files declare, with the types of their keys resolved.</summary>
sealed class Schema
{
    /// <summary>
    /// Looked up by the exact text, so only the nullable forms listed here work: "int?" falls
    /// through to the declared types and is reported as unknown.
    /// </summary>
    static readonly Dictionary<string, ValueType> Scalars = new[]
    {
        new ValueType(ValueKind.Scalar, "string", "System.String"),
        new ValueType(ValueKind.Scalar, "int", "System.Int32"),
        new ValueType(ValueKind.Scalar, "long", "System.Int64"),
        new ValueType(ValueKind.Scalar, "ulong", "System.UInt64"),
        new ValueType(ValueKind.Scalar, "float", "System.Single"),
        new ValueType(ValueKind.Scalar, "double", "System.Double"),
        new ValueType(ValueKind.Scalar, "bool", "System.Boolean"),
        new ValueType(ValueKind.Scalar, "DateTime", "System.DateTime"),
        new ValueType(ValueKind.Scalar, "long?", "System.Int64?"),
        new ValueType(ValueKind.Scalar, "bool?", "System.Boolean?"),
        new ValueType(ValueKind.Scalar, "DateTime?", "System.DateTime?"),
        new ValueType(ValueKind.Object, "object", "System.Object"),
    }.ToDictionary(type => type.CSharp);

    /// <summary>
    /// Types by short name, in order of declaration. Namespaces may share a name, hence the list.
    /// </summary>
    readonly Dictionary<string, List<RecordType>> byName = new();
    /// <summary>
    /// Keyed by the C# text, so that List&lt;int&gt; used by ten keys is kept once; the ordinal
    /// order keeps the output steady.
    /// </summary>
    readonly SortedDictionary<string, ValueType> containers = new(StringComparer.Ordinal);

    public List<RecordType> Types { get; } = new();
    public List<(string Type, string Namespace, Location Location)> Registrations { get; } = new();

    public List<ParserType> Parsers { get; } = new();
    public List<DataEnumType> DataEnums { get; } = new();

    /// <summary>Every list, array and map that a key or a registration needs, each once.</summary>
    public IEnumerable<ValueType> Containers => containers.Values;

    public IEnumerable<RecordType> Enums => Types.Where(type => type.Kind == RecordKind.Enum);

    public IEnumerable<RecordType> Readers => Types.Where(type => type.HasReader);

    public void Add(RecordType type)
    {
        if (!byName.TryGetValue(type.Name, out List<RecordType>? same))
            byName[type.Name] = same = new List<RecordType>();
        // The caller reports the exception with its line, and the second type is not added.
        if (same.Any(other => other.Namespace == type.Namespace))
            throw new FormatException($"{type.FullName} is declared twice");
        same.Add(type);
        Types.Add(type);
    }

    public void Resolve(List<string> errors)
    {
        foreach (RecordType type in Types)
        {
            // A base that no file declares is a hand-written class without keys.
            if (type.BaseName != null)
                type.Base = Find(type.BaseName, type.Namespace);
            foreach (Member member in type.Members)
                Attempt(member.Location, () => member.Type = Parse(member.TypeText, type.Namespace));
        }
        // The result is dropped: parsing serves to enter the containers and to report unknown
        // names.
        foreach ((string type, string space, Location location) in Registrations)
            Attempt(location, () => Parse(type, space));
        // Comes last, because AllMembers follows the Base links that the first loop sets.
        foreach (ParserType parser in Parsers)
            Attempt(parser.Location, () => Resolve(parser));

        // Turns a FormatException into an error at the given place and lets the rest go on, so one
        // run shows many errors.
        void Attempt(Location location, Action action)
        {
            try { action(); }
            catch (FormatException exception) { errors.Add(location.Error(exception.Message)); }
        }
    }

    void Resolve(ParserType parser)
    {
        parser.Model = Find(parser.ModelName, parser.Namespace) ?? throw new FormatException($"unknown model '{parser.ModelName}'");
        if (parser is { MemberName: null, Model.HasReader: false })
            throw new FormatException($"'{parser.ModelName}' has no reader: declare it as a record, or name the member that the parser fills");
        // Compares the C# member, not the JSON key, and finds inherited members too.
        if (parser.MemberName != null)
            parser.Member = parser.Model.AllMembers.FirstOrDefault(member => member.Target == parser.MemberName)
                ?? throw new FormatException($"{parser.ModelName} has no member '{parser.MemberName}'");
    }

    /// <summary>
    /// Works from the outside in: "List&lt;int[]&gt;" is a list whose element "int[]" is parsed by
    /// a further call, so int[] enters the containers before the list does.
    /// </summary>
    ValueType Parse(string text, string space)
    {
        if (Scalars.TryGetValue(text, out ValueType? scalar))
            return scalar;
        if (text.EndsWith("[]"))
        {
            ValueType element = Parse(text[..^2], space);
            return Container(new ValueType(ValueKind.Array, element.CSharp + "[]", element.DisplayName + "[]") { Element = element });
        }
        if (text.StartsWith("List<") && text.EndsWith('>'))
        {
            ValueType element = Parse(text[5..^1], space);
            return Container(new ValueType(ValueKind.List, $"List<{element.CSharp}>", $"List<{element.DisplayName}>") { Element = element });
        }
        if (text.StartsWith("Map<") && text.EndsWith('>'))
        {
            // Splits at the first comma: "Map<string,List<int>>" gives the key "string" and the
            // element "List<int>". The key therefore cannot be a map itself.
            int comma = text.IndexOf(',');
            ValueType key = Parse(text[4..comma], space), element = Parse(text[(comma + 1)..^1], space);
            return Container(new ValueType(ValueKind.Map, $"Dictionary<{key.CSharp}, {element.CSharp}>",
                $"Dictionary<{key.DisplayName},{element.DisplayName}>")
            { Key = key, Element = element });
        }
        RecordType record = Find(text, space) ?? throw new FormatException($"unknown type '{text}'");
        // Enumerations pass without a reader, since SchemaFile never gives them one.
        if (record is { HasReader: false, Kind: not RecordKind.Enum })
            throw new FormatException($"'{text}' has no reader: declare it as a record");
        ValueKind kind = record.Kind switch
        {
            RecordKind.Enum => ValueKind.Enum,
            RecordKind.Struct => ValueKind.Struct,
            _ => ValueKind.Object,
        };
        return new ValueType(kind, record.CSharpName, record.FullName) { Record = record };
    }

    ValueType Container(ValueType type)
    {
        containers.TryAdd(type.CSharp, type);
        return type;
    }

    RecordType? Find(string name, string space)
    {
        if (!byName.TryGetValue(name, out List<RecordType>? same))
            return null;
        // The asking namespace wins; otherwise the type declared first under that name is taken.
        return same.Find(type => type.Namespace == space) ?? same[0];
    }
}
