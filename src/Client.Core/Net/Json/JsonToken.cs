using System;
using System.Text;

namespace Vantro.Client.JsonDeserialization;

/// <summary>
/// One token. A tokenizer hands out the same object for every name, text and number, so what is needed of it is
/// copied before the next one is read. Text is made only when somebody asks for it.
/// </summary>
public sealed class JsonToken : IEquatable<JsonToken>
{
    public enum TokenType
    {
        Null, False, True, StringValue, Number, Name, StartObject, EndObject, StartArray, EndArray, EndDocument
    }

    public static readonly JsonToken Null = new JsonToken(TokenType.Null);
    public static readonly JsonToken False = new JsonToken(TokenType.False);
    public static readonly JsonToken True = new JsonToken(TokenType.True);
    public static readonly JsonToken StartObject = new JsonToken(TokenType.StartObject);
    public static readonly JsonToken EndObject = new JsonToken(TokenType.EndObject);
    public static readonly JsonToken StartArray = new JsonToken(TokenType.StartArray);
    public static readonly JsonToken EndArray = new JsonToken(TokenType.EndArray);
    public static readonly JsonToken EndDocument = new JsonToken(TokenType.EndDocument);

    byte[]? source;
    int start;
    int length;
    string? text;

    JsonToken(TokenType type) => Type = type;

    public TokenType Type { get; private set; }
    public double NumberValue { get; private set; }
    public long FixedNumberValue { get; private set; }

    /// <summary>The number was written without fraction and exponent.</summary>
    public bool HasFixedValue { get; private set; }

    public string? StringValue =>
        Type is TokenType.StringValue or TokenType.Name ? text ??= Encoding.UTF8.GetString(Utf8Value) : null;

    internal ReadOnlySpan<byte> Utf8Value =>
        source != null ? new ReadOnlySpan<byte>(source, start, length) : Encoding.UTF8.GetBytes(text ?? "");

    public static JsonToken CreateToken() => new JsonToken(TokenType.Null);

    internal JsonToken SetText(TokenType type, byte[] bytes, int from, int count)
    {
        SetNumber(0, 0, false);
        Type = type;
        // Storing a reference costs more than asking; it is nearly always the same.
        if (source != bytes)
            source = bytes;
        start = from;
        length = count;
        return this;
    }

    internal JsonToken SetText(string? value)
    {
        SetNumber(0, 0, false);
        Type = TokenType.StringValue;
        source = null;
        text = value;
        return this;
    }

    internal JsonToken SetNumber(double value, long fixedValue, bool isFixed)
    {
        Type = TokenType.Number;
        if (text != null)
            text = null;
        NumberValue = value;
        FixedNumberValue = fixedValue;
        HasFixedValue = isFixed;
        return this;
    }

    /// <summary>The copy holds its own text, since the bytes behind a token may be reused.</summary>
    public JsonToken CopyToken(JsonToken tokenToCopy)
    {
        SetNumber(tokenToCopy.NumberValue, tokenToCopy.FixedNumberValue, tokenToCopy.HasFixedValue);
        Type = tokenToCopy.Type;
        source = null;
        text = tokenToCopy.StringValue;
        return this;
    }

    public bool Equals(JsonToken? other) =>
        other != null && Type == other.Type && StringValue == other.StringValue &&
        NumberValue.Equals(other.NumberValue) && FixedNumberValue == other.FixedNumberValue;

    public override bool Equals(object? obj) => Equals(obj as JsonToken);

    public override int GetHashCode() => HashCode.Combine(Type, StringValue, NumberValue, FixedNumberValue);
}
