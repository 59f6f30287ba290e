/*
 * Runs the registered JSON readers on documents built from the reader tables, so a new table entry
 * is tested without new code here. The first test reads one key at a time and compares a flat dump
 * of the object's fields with the dump of an object read from an empty document. The second walks
 * the registry and checks that a reader stops exactly where its value ends. Both get their types
 * through FindType, and the first collects its faults so that one bad key does not hide the next.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Orvex.Build.Readers;
using Vantro.Client.JsonDeserialization;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class ReaderFamilyTests : JsonCase
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    [Fact]
    public void Every_key_of_every_record_fills_its_member_and_no_other()
    {
        var faults = new List<string>();
        int keys = 0;
        foreach (RecordType record in SampleDocuments.LoadSchema().Readers)
        {
            Type type = FindType(record.FullName);
            Dictionary<string, string> untouched = Fields(ReadAs(type, "{}"));
            foreach (Member member in record.AllMembers)
            {
                keys++;
                string json = $"{{\"{member.Key}\":{SampleDocuments.Value(member, record)}}}";
                try
                {
                    object read = ReadAs(type, json);
                    string[] changed = Fields(read).Where(field => untouched[field.Key] != field.Value).Select(field => field.Key).ToArray();
                    // A hand-written member may change several fields, so any change will do.
                    // Otherwise exactly one may differ; the name is searched for, not compared,
                    // because entries look like Type.field and a backing field wraps its
                    // property's name.
                    bool isAsTold = member.HandWritten ? changed.Length > 0 : changed.Length == 1 && changed[0].Contains(member.Target, StringComparison.OrdinalIgnoreCase);
                    if (!isAsTold)
                        faults.Add($"{record.FullName} {json} changed [{string.Join(", ", changed)}]");
                }
                catch (Exception exception)
                {
                    faults.Add($"{record.FullName} {json}: {exception.Message}");
                }
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Without a lower bound, an empty schema would pass with nothing tested.
        Assert.InRange(keys, 700, int.MaxValue);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Every_registered_type_reads_what_belongs_to_it_and_leaves_the_rest()
    {
        Schema schema = SampleDocuments.LoadSchema();
        var samples = schema.Readers.ToDictionary(record => FindType(record.FullName), record => SampleDocuments.Document(record));
        samples[typeof(object)] = """{"a":{"b":[1,{}]}}""";

        foreach ((Type type, CodeGenJSONDeserializer.DeserializeAction read) in CodeGenJSONDeserializer.TypeToDeserializer)
        {
            // Registered types without a table record, such as lists and maps, get the empty
            // document of their kind.
            string json = samples.GetValueOrDefault(type) ?? (type.IsArray || typeof(IList).IsAssignableFrom(type) ? "[]" : "{}");
            JsonTokenizer tokenizer = JsonTokenizer.FromString(json);
            object? value = null;
            read(ref value, tokenizer);
            Assert.IsType(type, value);
            // Reading too little or too much of the value would leave another token here.
            Assert.Same(JsonToken.EndDocument, tokenizer.Next(false));
        }
    }

    static object ReadAs(Type type, string json)
    {
        object? value = null;
        CodeGenJSONDeserializer.TypeToDeserializer[type](ref value, JsonTokenizer.FromString(json));
        return value!;
    }

    static Type FindType(string name) =>
        typeof(JsonParse).Assembly.GetType(name) ?? typeof(JsonParse).Assembly.GetType(NestedName(name), throwOnError: true)!;

    /// <summary>
    /// Tables write nested types with a dot, reflection with a plus: A.B.C becomes A.BC, then
    /// A.B+C. Only the last level is converted.
    /// </summary>
    static string NestedName(string name) => name.Remove(name.LastIndexOf('.'), 1).Insert(name.LastIndexOf('.'), "+");

    /// <summary>
    /// Walks up the base types because GetFields does not return their private fields. DeclaredOnly
    /// keeps a field from being listed again under a derived type.
    /// </summary>
    static Dictionary<string, string> Fields(object record)
    {
        var fields = new Dictionary<string, string>();
        for (Type? type = record.GetType(); type != null; type = type.BaseType)
        {
            foreach (FieldInfo field in type.GetFields(Instance | BindingFlags.DeclaredOnly))
                fields[type.Name + "." + field.Name] = Describe(field.GetValue(record), 4);
        }
        return fields;
    }

    /// <summary>
    /// Strings must be caught before IEnumerable, or they would be listed by character. The depth
    /// limit ends cycles, and null differs from an empty list: none against [].
    /// </summary>
    static string Describe(object? value, int depth) => value switch
    {
        null => "none",
        string or System.ValueType or Delegate => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
        _ when depth == 0 => "...",
        IEnumerable items => $"[{string.Join(", ", items.Cast<object>().Select(item => Describe(item, depth - 1)))}]",
        _ => $"{{{string.Join(", ", value.GetType().GetFields(Instance).Select(field => field.Name + "=" + Describe(field.GetValue(value), depth - 1)))}}}",
    };

    /// <summary>
    /// The 4 is only a placeholder for Battling's real number; the quoted name contains no 4 and
    /// stays as it is.
    /// </summary>
    [Theory]
    [InlineData("4")]
    [InlineData("\"Battling\"")]
    public void An_enumeration_by_itself_is_read_by_number_or_name(string json) =>
        Assert.Equal(DeployedFleetState.Battling, ReadAs(typeof(DeployedFleetState), json.Replace("4", ((int)DeployedFleetState.Battling).ToString(CultureInfo.InvariantCulture))));
}
