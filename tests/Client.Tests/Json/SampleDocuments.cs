/*
 * Loads the reader tables from the source tree into one schema and writes sample JSON for the
 * records they declare. Document and Value call each other down through nested records, carrying
 * the records already open so that the recursion ends.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Orvex.Build.Readers;
using ValueType = Orvex.Build.Readers.ValueType;

namespace Orvex.Client.Tests.Json;

/// <summary>Makes a document with every key for each type that the reader tables declare.</summary>
static class SampleDocuments
{
    /// <summary>
    /// The path starts from the caller's source file: three levels up from this folder is the root
    /// that holds src. A call from a folder at another depth has to pass its own starting path.
    /// </summary>
    public static string[] ReaderTables([CallerFilePath] string here = "") =>
        Directory.GetFiles(Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Client.Core")), "*.readers", SearchOption.AllDirectories);

    public static Schema LoadSchema()
    {
        var schema = new Schema();
        var errors = new List<string>();
        foreach (string path in ReaderTables())
            new SchemaFile(path, schema, errors).Read();
        // Resolving waits until the files have all been read into the one schema; errors from both
        // steps are thrown together.
        schema.Resolve(errors);
        return errors.Count == 0 ? schema : throw new InvalidDataException(string.Join('\n', errors));
    }

    /// <summary>A value that a new record does not have anyway.</summary>
    public static string Value(Member member, params RecordType[] outer) => member.Default == "true" ? "false" : Value(member.Type, outer);

    /// <summary>
    /// A record that is already open becomes {}: if A holds B and B holds A, the result is
    /// {"b":{"a":{}}}.
    /// </summary>
    static string Value(ValueType type, params RecordType[] outer) => type.Kind switch
    {
        ValueKind.List or ValueKind.Array => $"[{Value(type.Element!, outer)}]",
        ValueKind.Map => $"{{{Key(type.Key!)}:{Value(type.Element!, outer)}}}",
        ValueKind.Enum => EnumValue(type),
        ValueKind.Scalar => Scalar(type.CSharp.TrimEnd('?')),
        _ when type.Record == null || outer.Contains(type.Record) => "{}",
        _ => Document(type.Record, outer),
    };

    public static string Document(RecordType record, params RecordType[] outer) =>
        $"{{{string.Join(',', record.AllMembers.Select(member => $"\"{member.Key}\":{Value(member, [.. outer, record])}"))}}}";

    /// <summary>
    /// JSON allows only strings as keys, so numbers are quoted here too.
    /// </summary>
    static string Key(ValueType type) => type.Kind == ValueKind.Enum ? EnumValue(type) : type.CSharp == "string" ? "\"name\"" : "\"23\"";

    static string Scalar(string type) => type switch
    {
        "string" => "\"text\"",
        "bool" => "true",
        "DateTime" => "\"2024-05-01T10:00:00\"",
        "float" or "double" => "23.5",
        _ => "23",
    };

    /// <summary>
    /// Zero is passed over because it is what an unset field holds already. The cast to int
    /// requires an enumeration based on int, and one with no value but zero makes First throw.
    /// </summary>
    static string EnumValue(ValueType type)
    {
        Type made = typeof(JsonParse).Assembly.GetType(type.Record!.FullName, throwOnError: true)!;
        return $"\"{Enum.GetValues(made).Cast<object>().First(value => (int)value != 0)}\"";
    }
}
