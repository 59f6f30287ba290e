using System;
using System.Buffers.Text;
using System.Collections.Generic;
using System.Text;

namespace Vantro.Client.JsonDeserialization;

/// <summary>What the generated readers stand on, and the table that finds a reader by the type it reads.</summary>
public static class CodeGenJSONDeserializer
{
    /// <summary>Reads exactly one value into <paramref name="container"/>.</summary>
    public delegate void DeserializeAction(ref object? container, JsonTokenizer tokenizer);

    /// <summary>Filled once at start-up, only read afterwards.</summary>
    public static readonly Dictionary<Type, DeserializeAction> TypeToDeserializer = new Dictionary<Type, DeserializeAction>(256);

    internal static void Register<T>(DeserializeAction action) => TypeToDeserializer[typeof(T)] = action;

    /// <summary>Skips the value that follows, whole. Where a key or a closing bracket follows, there is nothing to skip.</summary>
    public static void SkipEntry(JsonTokenizer tokenizer)
    {
        if (tokenizer.Peek().Type is not (JsonToken.TokenType.Name or JsonToken.TokenType.EndObject or JsonToken.TokenType.EndArray))
            SkipValue(tokenizer);
    }

    /// <summary>
    /// True when no <paramref name="desiredContainerStart"/> follows; the null or other value that stands in its place
    /// is then consumed.
    /// </summary>
    public static bool CheckForNullValue(JsonTokenizer tokenizer, JsonToken.TokenType desiredContainerStart)
    {
        if (tokenizer.Peek().Type == desiredContainerStart)
            return false;
        SkipValue(tokenizer);
        return true;
    }

    /// <summary>Takes the run of envelope keys that stands here, and leaves the next key to others.</summary>
    public static void ToObjectIncremental(OrvexServer.Models.ResponseRootData container, JsonTokenizer tokenizer)
    {
        while (TakeKey(tokenizer, "server_time", "user_id", "server_version") is { } key)
        {
            switch (key)
            {
                case "server_time": container.ServerTime = JsonDate.Parse(tokenizer.Next(false).Utf8Value); break;
                case "user_id": container.UserId = tokenizer.Next(true).StringValue; break;
                default: container.ServerVersion = tokenizer.Next(true).StringValue; break;
            }
        }
    }

    public static void ToObjectIncremental(OrvexPlatform.Models.ResponseRootData container, JsonTokenizer tokenizer)
    {
        while (TakeKey(tokenizer, "date", "version", "code", "http_code", "msg") is { } key)
        {
            switch (key)
            {
                case "date": container.Date = tokenizer.Next(true).StringValue; break;
                case "version": container.Version = tokenizer.Next(true).StringValue; break;
                case "code": container.Code = unchecked((int)tokenizer.Next(false).FixedNumberValue); break;
                case "http_code": container.HttpCode = unchecked((int)tokenizer.Next(false).FixedNumberValue); break;
                default: container.Message = tokenizer.Next(true).StringValue; break;
            }
        }
    }

    static string? TakeKey(JsonTokenizer tokenizer, params ReadOnlySpan<string> keys)
    {
        JsonToken next = tokenizer.Peek();
        if (next.Type != JsonToken.TokenType.Name || !keys.Contains(next.StringValue))
            return null;
        return tokenizer.Next(false).StringValue;
    }

    internal static void SkipValue(JsonTokenizer tokenizer) => SkipRest(tokenizer, tokenizer.Next(false));

    /// <summary>Reads on to the end of the container that <paramref name="first"/> opened, if it opened one.</summary>
    static bool SkipRest(JsonTokenizer tokenizer, JsonToken first)
    {
        if (first.Type is not (JsonToken.TokenType.StartObject or JsonToken.TokenType.StartArray))
            return false;
        for (int depth = 1; depth > 0;)
        {
            JsonToken.TokenType type = tokenizer.Next(false).Type;
            if (type is JsonToken.TokenType.StartObject or JsonToken.TokenType.StartArray)
                depth++;
            else if (type is JsonToken.TokenType.EndObject or JsonToken.TokenType.EndArray)
                depth--;
        }
        return true;
    }

    internal static bool NextKey(JsonTokenizer tokenizer, out ReadOnlySpan<byte> key)
    {
        JsonToken token = tokenizer.Next(false);
        key = token.Type == JsonToken.TokenType.Name ? token.Utf8Value : default;
        if (token.Type is JsonToken.TokenType.Name or JsonToken.TokenType.EndObject)
            return token.Type == JsonToken.TokenType.Name;
        throw new FormatException($"Expected a member name, found {token.Type}");
    }

    /// <summary>False when an object or array stood in place of a scalar; it is skipped and reads as null.</summary>
    internal static bool NextScalar(JsonTokenizer tokenizer, bool asText, out JsonToken token)
    {
        token = tokenizer.Next(asText);
        if (!SkipRest(tokenizer, token))
            return true;
        token = JsonToken.Null;
        return false;
    }

    /// <summary>Steps into an array; anything else is logged and skipped.</summary>
    internal static bool StartsArray(JsonTokenizer tokenizer, string elementName)
    {
        JsonToken.TokenType type = tokenizer.Peek().Type;
        if (type == JsonToken.TokenType.StartArray)
        {
            tokenizer.Next(false);
            return true;
        }
        Debug.LogError($"Repeated field value was not an array of {elementName}. Token type: {type}");
        SkipValue(tokenizer);
        return false;
    }

    internal static bool HasElement(JsonTokenizer tokenizer)
    {
        if (tokenizer.Peek().Type != JsonToken.TokenType.EndArray)
            return true;
        tokenizer.Next(false);
        return false;
    }

    internal static T Enum<T>(JsonToken token) where T : struct, Enum
    {
        if (token.Type == JsonToken.TokenType.StringValue)
            return Enum<T>(token.Utf8Value);
        int value = unchecked((int)token.FixedNumberValue);
        return System.Runtime.CompilerServices.Unsafe.As<int, T>(ref value);
    }

    internal static T Enum<T>(ReadOnlySpan<byte> name) where T : struct, Enum => System.Enum.Parse<T>(Text(name));

    internal static DateTime Date(JsonToken token) =>
        token.Type == JsonToken.TokenType.StringValue ? JsonDate.Parse(token.Utf8Value) : DateTime.MinValue;

    internal static string Text(ReadOnlySpan<byte> name) => Encoding.UTF8.GetString(name);

    internal static long Integer(ReadOnlySpan<byte> name) =>
        Utf8Parser.TryParse(name, out long value, out int consumed) && consumed == name.Length
            ? value
            : long.Parse(name, System.Globalization.NumberStyles.Integer, System.Globalization.CultureInfo.InvariantCulture);
}
