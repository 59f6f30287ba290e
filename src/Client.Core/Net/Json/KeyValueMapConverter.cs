#nullable disable
using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vantro.Client.Serialization
{
    /// <summary>A map whose keys are no texts travels as [{"Key":1,"Value":100}].</summary>
    sealed class KeyValueMapConverter : JsonConverter
    {
        public override bool CanConvert(Type objectType) =>
            objectType.IsGenericType && objectType.GetGenericTypeDefinition() == typeof(Dictionary<,>) &&
            objectType.GetGenericArguments()[0] != typeof(string);

        public override void WriteJson(JsonWriter writer, object value, JsonSerializer serializer)
        {
            writer.WriteStartArray();
            foreach (DictionaryEntry entry in (IDictionary)value)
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

        public override object ReadJson(JsonReader reader, Type objectType, object existingValue, JsonSerializer serializer)
        {
            JToken token = JToken.Load(reader);
            if (token.Type == JTokenType.Null)
                return null;
            Type[] types = objectType.GetGenericArguments();
            var map = (IDictionary)Activator.CreateInstance(objectType);
            if (token is JObject members)
            {
                // The servers write every map as an object, whatever its keys are.
                foreach (KeyValuePair<string, JToken> member in members)
                    map.Add(new JValue(member.Key).ToObject(types[0], serializer), member.Value.ToObject(types[1], serializer));
                return map;
            }
            foreach (JToken entry in token)
                map.Add(entry["Key"].ToObject(types[0], serializer), entry["Value"].ToObject(types[1], serializer));
            return map;
        }
    }
}
