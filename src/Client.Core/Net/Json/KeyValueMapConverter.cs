using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vantro.Client.Serialization;

/// <summary>Writes and reads maps whose keys are no texts: they travel as [{"Key":1,"Value":100}].</summary>
sealed class KeyValueMapConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) =>
        objectType.IsGenericType && objectType.GetGenericTypeDefinition() == typeof(Dictionary<,>) &&
        objectType.GetGenericArguments()[0] != typeof(string);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartArray();
        foreach (DictionaryEntry entry in value as IDictionary ?? new Hashtable())
        {
            writer.WriteStartObject();
            writer.WritePropertyName("Key");
            serializer.Serialize(writer, entry.Key);
            writer.WritePropertyName("Value");
            serializer.Serialize(writer, entry.Value);
            writer.WriteEndObject();
        }
        writer.WriteEndArray();
    }

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        JToken token = JToken.Load(reader);
        if (token.Type == JTokenType.Null || Activator.CreateInstance(objectType) is not IDictionary map)
            return null;
        Type[] types = objectType.GetGenericArguments();
        if (token is JObject members)
        {
            // The servers write every map as an object, whatever its keys are.
            foreach (KeyValuePair<string, JToken?> member in members)
                map.Add(ReadKey(new JValue(member.Key), types[0], serializer), member.Value?.ToObject(types[1], serializer));
            return map;
        }
        foreach (JToken entry in token)
            map.Add(ReadKey(entry["Key"], types[0], serializer), entry["Value"]?.ToObject(types[1], serializer));
        return map;
    }

    static object ReadKey(JToken? key, Type type, JsonSerializer serializer) =>
        key?.ToObject(type, serializer) ?? throw new JsonSerializationException("An entry of a map has no key.");
}
