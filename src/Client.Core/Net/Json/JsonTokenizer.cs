using System;
using System.Buffers;
using System.Globalization;
using System.IO;
using System.Text;

namespace Vantro.Client.JsonDeserialization;

/// <summary>
/// Reads JSON token by token without a document tree. Text, escapes, literals and numbers are checked strictly;
/// of the structure only whether a value may stand where it stands.
/// </summary>
public sealed class JsonTokenizer
{
    enum State
    {
        StartOfDocument, ExpectedEndOfDocument, ReaderExhausted,
        ObjectStart, ObjectBeforeColon, ObjectAfterColon, ObjectAfterProperty, ObjectAfterComma,
        ArrayStart, ArrayAfterValue, ArrayAfterComma
    }

    enum ContainerType : byte { Document, Object, Array }

    struct Bookmark
    {
        public int Position, ObjectDepth, ContainerCount;
        public State State;
        public ContainerType[] Containers;
        public JsonToken? PushedBack;
    }

    // Readers call themselves for what is nested; a document must not be able to exhaust the stack.
    const int MaxDepth = 256;

    static readonly SearchValues<byte> TextEnds = SearchValues.Create(CreateTextEnds());

    readonly byte[] data;
    readonly int origin;
    readonly int end;
    readonly JsonToken currentToken = JsonToken.CreateToken();

    int position;
    State state = State.StartOfDocument;
    ContainerType[] containers = new ContainerType[16];
    int containerCount = 1;
    JsonToken? bufferedToken;
    Bookmark bookmark;
    byte[] unescaped = Array.Empty<byte>();

    JsonTokenizer(ArraySegment<byte> json)
    {
        data = json.Array ?? [];
        origin = position = json.Offset;
        end = json.Offset + json.Count;
    }

    /// <summary>The number of objects that are open, as the caller has seen them.</summary>
    public int ObjectDepth { get; private set; }

    /// <summary>A memory stream is read in place; it must not change while the tokenizer is in use.</summary>
    public static JsonTokenizer FromStream(Stream stream)
    {
        if (stream is MemoryStream memory && memory.TryGetBuffer(out ArraySegment<byte> buffer))
            return new JsonTokenizer(buffer.Slice((int)memory.Position));
        var copy = new MemoryStream();
        stream.CopyTo(copy);
        return new JsonTokenizer(new ArraySegment<byte>(copy.GetBuffer(), 0, (int)copy.Length));
    }

    public static JsonTokenizer FromString(string sourceString) =>
        new JsonTokenizer(new ArraySegment<byte>(Encoding.UTF8.GetBytes(sourceString)));

    /// <summary>The number of bytes read so far.</summary>
    public int GetPos() => position - origin;

    /// <param name="forceString">Numbers, true and false come back as text, as they were written.</param>
    public JsonToken Next(bool forceString)
    {
        JsonToken? token = bufferedToken;
        if (token == null)
            token = Read(forceString);
        else
        {
            bufferedToken = null;
            if (forceString)
                token = AsText(token);
        }
        if (ReferenceEquals(token, JsonToken.StartObject))
            ObjectDepth++;
        else if (ReferenceEquals(token, JsonToken.EndObject))
            ObjectDepth--;
        return token;
    }

    /// <summary>The token that <see cref="Next"/> will return.</summary>
    public JsonToken Peek() => bufferedToken ??= Read(false);

    public void PushBack(JsonToken token)
    {
        if (bufferedToken != null)
            throw new InvalidOperationException("Can't push back twice");
        bufferedToken = token;
        if (token.Type == JsonToken.TokenType.StartObject)
            ObjectDepth--;
        else if (token.Type == JsonToken.TokenType.EndObject)
            ObjectDepth++;
    }

    public void BookMarkStream()
    {
        bookmark = new Bookmark
        {
            Position = position, ObjectDepth = ObjectDepth, State = state,
            ContainerCount = containerCount, Containers = containers.AsSpan(0, containerCount).ToArray(),
            PushedBack = bufferedToken == null ? null : JsonToken.CreateToken().CopyToken(bufferedToken),
        };
    }

    public void ApplyBookMark()
    {
        position = bookmark.Position;
        ObjectDepth = bookmark.ObjectDepth;
        state = bookmark.State;
        containerCount = bookmark.ContainerCount;
        bookmark.Containers.CopyTo(containers, 0);
        bufferedToken = bookmark.PushedBack == null ? null : Shared(bookmark.PushedBack) ?? currentToken.CopyToken(bookmark.PushedBack);
    }

    JsonToken Read(bool forceString)
    {
        if (state == State.ReaderExhausted)
            throw new InvalidOperationException($"Next() called after end of document pos is {GetPos()} ");
        while (position < end)
        {
            byte next = data[position++];
            switch (next)
            {
                case (byte)' ' or (byte)'\t' or (byte)'\n' or (byte)'\r':
                    break;
                case (byte)'"':
                    if (state is not (State.ObjectStart or State.ObjectAfterComma))
                    {
                        AcceptValue();
                        return ReadString(JsonToken.TokenType.StringValue);
                    }
                    state = State.ObjectBeforeColon;
                    return ReadString(JsonToken.TokenType.Name);
                case (byte)',':
                    state = state == State.ObjectAfterProperty ? State.ObjectAfterComma : State.ArrayAfterComma;
                    break;
                case (byte)':':
                    state = State.ObjectAfterColon;
                    break;
                case (byte)'-' or (>= (byte)'0' and <= (byte)'9'):
                    position--;
                    JsonToken number = ReadNumber(forceString);
                    AcceptValue();
                    return number;
                case (byte)'{':
                    Open(ContainerType.Object, State.ObjectStart);
                    return JsonToken.StartObject;
                case (byte)'[':
                    Open(ContainerType.Array, State.ArrayStart);
                    return JsonToken.StartArray;
                case (byte)'}':
                    Close();
                    return JsonToken.EndObject;
                case (byte)']':
                    Close();
                    return JsonToken.EndArray;
                case (byte)'t':
                    ReadLiteral("true");
                    return forceString ? currentToken.SetText("true") : JsonToken.True;
                case (byte)'f':
                    ReadLiteral("false");
                    return forceString ? currentToken.SetText("false") : JsonToken.False;
                case (byte)'n':
                    ReadLiteral("null");
                    return JsonToken.Null;
                default:
                    position--;
                    throw Error("Invalid first character of token: " + ReadRune());
            }
        }
        position++;
        state = State.ReaderExhausted;
        return JsonToken.EndDocument;
    }

    void AcceptValue()
    {
        state = state switch
        {
            State.ObjectAfterColon => State.ObjectAfterProperty,
            State.ArrayStart or State.ArrayAfterComma => State.ArrayAfterValue,
            State.StartOfDocument => State.ExpectedEndOfDocument,
            _ => throw new InvalidOperationException("ValidateAndModifyStateForValue does not handle all value states (and should)"),
        };
    }

    void Open(ContainerType container, State inside)
    {
        if (containerCount > MaxDepth)
            throw Error("Nested too deeply");
        if (containerCount == containers.Length)
            Array.Resize(ref containers, containerCount * 2);
        containers[containerCount++] = container;
        state = inside;
    }

    void Close()
    {
        if (containerCount == 1)
            throw new InvalidOperationException("A closing bracket without an open container");
        containerCount--;
        state = containers[containerCount - 1] switch
        {
            ContainerType.Object => State.ObjectAfterProperty,
            ContainerType.Array => State.ArrayAfterValue,
            _ => State.ExpectedEndOfDocument,
        };
    }

    JsonToken ReadString(JsonToken.TokenType type)
    {
        int length = data.AsSpan(position, end - position).IndexOfAny(TextEnds);
        if (length < 0)
            throw Error("Unexpected end of text while reading string");
        int start = position;
        position += length;
        if (data[position] != '"')
            return ReadEscapedString(type, start);
        position++;
        return currentToken.SetText(type, data, start, length);
    }

    JsonToken ReadEscapedString(JsonToken.TokenType type, int start)
    {
        int length = 0;
        char highSurrogate = '\0';
        while (true)
        {
            int plain = position - start;
            if (plain > 0 && highSurrogate != 0)
                throw Error("Invalid use of surrogate pair code units");
            // An escape never takes more bytes than it was written with, so the rest of the input bounds the text.
            if (unescaped.Length < length + plain + 4)
                Array.Resize(ref unescaped, Math.Max(length + plain + 4, unescaped.Length * 2));
            data.AsSpan(start, plain).CopyTo(unescaped.AsSpan(length));
            length += plain;

            byte stop = data[position++];
            if (stop == '"')
            {
                if (highSurrogate != 0)
                    throw Error("Invalid use of surrogate pair code units");
                return currentToken.SetText(type, unescaped, 0, length);
            }
            if (stop != '\\')
                throw Error($"Invalid character in string literal: U+{(int)stop:x4}");

            char escape = ReadEscape();
            if (highSurrogate != 0 != char.IsLowSurrogate(escape))
                throw Error("Invalid use of surrogate pair code units");
            if (char.IsHighSurrogate(escape))
                highSurrogate = escape;
            else
            {
                Rune rune = highSurrogate == 0 ? new Rune(escape) : new Rune(highSurrogate, escape);
                length += rune.EncodeToUtf8(unescaped.AsSpan(length));
                highSurrogate = '\0';
            }

            start = position;
            int next = data.AsSpan(position, end - position).IndexOfAny(TextEnds);
            if (next < 0)
                throw Error("Unexpected end of text while reading string");
            position += next;
        }
    }

    char ReadEscape()
    {
        byte letter = ReadOrFail("Unexpected end of text while reading character escape sequence");
        switch (letter)
        {
            case (byte)'"' or (byte)'\\' or (byte)'/': return (char)letter;
            case (byte)'b': return '\b';
            case (byte)'f': return '\f';
            case (byte)'n': return '\n';
            case (byte)'r': return '\r';
            case (byte)'t': return '\t';
            case (byte)'u': break;
            default: throw InvalidEscape();
        }
        int code = 0;
        for (int i = 0; i < 4; i++)
        {
            int digit = ReadOrFail("Unexpected end of text while reading Unicode escape sequence");
            if (!char.IsAsciiHexDigit((char)digit))
                throw InvalidEscape();
            code = code * 16 + (digit <= '9' ? digit - '0' : (digit | 0x20) - 'a' + 10);
        }
        return (char)code;
    }

    FormatException InvalidEscape()
    {
        position--;
        return Error($"Invalid character in character escape sequence: U+{ReadRune().Value:x4}");
    }

    void ReadLiteral(string literal)
    {
        for (int i = 1; i < literal.Length; i++)
        {
            if (ReadOrFail("Unexpected end of text while reading literal token " + literal) != literal[i])
                throw Error("Unexpected character while reading literal token " + literal);
        }
        AcceptValue();
    }

    JsonToken ReadNumber(bool forceString)
    {
        int start = position;
        bool negative = data[position] == '-';
        if (negative)
            position++;

        ulong digits = 0;
        int first = position;
        int count = ReadDigits(ref digits);
        if (count == 0)
            throw Error("Invalid numeric literal");
        if (count > 1 && data[first] == '0')
            throw Error("Invalid numeric literal: leading 0 for non-zero value.");

        int fraction = 0;
        if (position < end && data[position] == '.')
        {
            position++;
            fraction = ReadDigits(ref digits);
            if (fraction == 0)
                throw Error("Invalid numeric literal: fraction with no trailing digits");
        }

        bool hasExponent = position < end && (data[position] | 0x20) == 'e';
        if (hasExponent)
            ReadExponent();

        ReadOnlySpan<byte> text = data.AsSpan(start, position - start);
        if (forceString)
        {
            return hasExponent
                ? currentToken.SetText(Encoding.ASCII.GetString(text).ToUpperInvariant())
                : currentToken.SetText(JsonToken.TokenType.StringValue, data, start, text.Length);
        }
        if (fraction == 0 && !hasExponent)
        {
            // 18 digits always fit; the few longer ones go through the checked conversion.
            if (count > 18)
                return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long large)
                    ? currentToken.SetNumber(large, large, true)
                    : throw OutOfRange(text);
            long value = negative ? -(long)digits : (long)digits;
            return currentToken.SetNumber(value, value, true);
        }
        double number;
        if (!hasExponent && count + fraction <= 15)
        {
            // Both numbers are exact doubles, so their quotient is the correctly rounded value.
            number = digits / PowersOfTen[fraction];
            if (negative)
                number = -number;
        }
        else
        {
            number = double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
            if (!double.IsFinite(number))
                throw OutOfRange(text);
        }
        return currentToken.SetNumber(number, (long)number, false);
    }

    int ReadDigits(ref ulong value)
    {
        int start = position;
        for (uint digit; position < end && (digit = data[position] - (uint)'0') <= 9; position++)
            value = value * 10 + digit;
        return position - start;
    }

    void ReadExponent()
    {
        position++;
        if (position == end)
            throw Error("Invalid numeric literal: exponent with no trailing digits");
        if (data[position] is (byte)'+' or (byte)'-')
            position++;
        ulong ignored = 0;
        if (ReadDigits(ref ignored) == 0)
            throw Error("Invalid numeric literal: exponent without value");
    }

    JsonToken AsText(JsonToken token)
    {
        switch (token.Type)
        {
            case JsonToken.TokenType.Number:
                return currentToken.SetText(token.HasFixedValue
                    ? token.FixedNumberValue.ToString(CultureInfo.InvariantCulture)
                    : token.NumberValue.ToString(CultureInfo.InvariantCulture));
            case JsonToken.TokenType.True:
                return currentToken.SetText("true");
            case JsonToken.TokenType.False:
                return currentToken.SetText("false");
            case JsonToken.TokenType.Name:
                return currentToken.SetText(token.StringValue);
            default:
                return token;
        }
    }

    static JsonToken? Shared(JsonToken token) => token.Type switch
    {
        JsonToken.TokenType.Null => JsonToken.Null,
        JsonToken.TokenType.True => JsonToken.True,
        JsonToken.TokenType.False => JsonToken.False,
        JsonToken.TokenType.StartObject => JsonToken.StartObject,
        JsonToken.TokenType.EndObject => JsonToken.EndObject,
        JsonToken.TokenType.StartArray => JsonToken.StartArray,
        JsonToken.TokenType.EndArray => JsonToken.EndArray,
        JsonToken.TokenType.EndDocument => JsonToken.EndDocument,
        _ => null,
    };

    byte ReadOrFail(string messageOnFailure) => position < end ? data[position++] : throw Error(messageOnFailure);

    Rune ReadRune()
    {
        Rune.DecodeFromUtf8(data.AsSpan(position, end - position), out Rune rune, out int length);
        position += length;
        return rune;
    }

    static FormatException Error(string message) => new FormatException(message);

    static FormatException OutOfRange(ReadOnlySpan<byte> text) =>
        Error("Numeric value out of range: " + Encoding.ASCII.GetString(text));

    static readonly double[] PowersOfTen = { 1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15 };

    static byte[] CreateTextEnds()
    {
        var ends = new byte[0x20 + 2];
        for (int i = 0; i < 0x20; i++)
            ends[i] = (byte)i;
        ends[0x20] = (byte)'"';
        ends[0x21] = (byte)'\\';
        return ends;
    }
}
