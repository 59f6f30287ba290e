/*
 * Walks JSON token by token over a string, a byte array or a stream. All reads move one tokenizer
 * forward, so the order of calls matters: take a key or an element from an enumerator, then read
 * or skip its value before moving on. For a whole reply, the walk with root access gives the root
 * parser its turn at the envelope and then enters "data". If the root error's key turned up, the
 * end of that walk rewinds and parses the error, which GetRootError returns.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;

namespace Vantro.Networking.Core;

/// <summary>JSON that is read as it is walked. Its parts come in order; nothing can be looked up.</summary>
public sealed class FullJsonIncrementalParsable : IParsable
{
    const string DataKey = "data";

    /// <summary>
    /// Null when the view was made from a string; ResetStream then starts again from jsonstring.
    /// </summary>
    readonly Stream? stream;
    readonly string jsonstring = "";
    readonly IncrementalParser? rootParser;
    readonly GSParser<GSError>? rootErrorParser;
    readonly string? errorKey;

    JsonTokenizer tokenizer;
    /// <summary>
    /// Stays null until a reply has been walked to its end, so ask for it only after the last key.
    /// </summary>
    GSError? rootError;

    /// <summary>
    /// Wraps the array without copying it, so the bytes must not change while the view is read.
    /// </summary>
    public FullJsonIncrementalParsable(byte[] bytes, IncrementalParser? rootParser = null, GSParser<GSError>? errorParser = null)
        : this(new MemoryStream(bytes, 0, bytes.Length, false, true), rootParser, errorParser)
    {
    }

    public FullJsonIncrementalParsable(Stream stream, IncrementalParser? rootParser = null, GSParser<GSError>? errorParser = null)
        : this(JsonTokenizer.FromStream(stream), rootParser, errorParser) => this.stream = stream;

    public FullJsonIncrementalParsable(string json, IncrementalParser? rootParser = null, GSParser<GSError>? errorParser = null)
        : this(JsonTokenizer.FromString(json), rootParser, errorParser) => jsonstring = json;

    FullJsonIncrementalParsable(JsonTokenizer tokenizer, IncrementalParser? rootParser, GSParser<GSError>? errorParser)
    {
        this.tokenizer = tokenizer;
        this.rootParser = rootParser;
        errorKey = errorParser?.Key;
        // A parser that does not read from the root is not kept; its key is then handed to the
        // consumer like the others.
        if (errorParser is { ParseFromRoot: true })
            rootErrorParser = errorParser;
    }

    /// <summary>
    /// Dispose closes the stream by default, even one the caller passed in. Set this to false first
    /// if the stream is needed afterwards.
    /// </summary>
    public bool DisposeStream { get; set; } = true;

    public JsonTokenizer Tokenizer => tokenizer;

    public List<string> Keys => throw NoRandomAccess();
    public IParsable this[string key] => throw NoRandomAccess();
    public IEnumerator<IParsable> GetEnumerator() => throw NoRandomAccess();
    IEnumerator IEnumerable.GetEnumerator() => throw NoRandomAccess();

    /// <summary>
    /// Consumes the token it returns, so a second call gives the next one.
    /// </summary>
    public string? GetString() => tokenizer.Next(true).StringValue;

    public T? ToObject<T>()
    {
        if (!CodeGenJSONDeserializer.TypeToDeserializer.TryGetValue(typeof(T), out var read))
        {
            Debug.LogErrorFormat("ERROR Parsing type:[{0}]\nJSON:{1}", typeof(T).FullName, "Couldn't find type");
            // The value is skipped so that the walk goes on at the next key or element instead of
            // inside a value nobody read.
            SkipEntry();
            return default;
        }
        object? value = null;
        try
        {
            read(ref value, tokenizer);
        }
        catch (Exception exception)
        {
            // Names the type and the cause but leaves the JSON text out of the message.
            throw new FormatException(
                $"Error parsing JSON. Type:[{typeof(T).FullName}]\nMessage: {exception.Message}\nStack: {exception.StackTrace}", exception);
        }
        // A value left null, or of another type, gives the default of T, such as 0 for an int.
        return value is T result ? result : default;
    }

    /// <summary>The keys of the object that stands here. Whoever takes a key reads or skips its value before the next.</summary>
    /// <param name="rootAccess">
    /// Walks a reply: keys of the envelope go to the root parser, and the walk goes on and ends inside "data".
    /// </param>
    public IEnumerator<string> GetIncrementalKeyEnumerator(bool rootAccess) => rootAccess ? WalkReply() : WalkKeys();

    /// <summary>Stands on each element of the array that begins here, for the consumer to read.</summary>
    public IEnumerator<bool> GetIncrementalListEnumerator()
    {
        // Takes the opening bracket. The flag is true at each element; the end of the enumeration
        // marks the end of the array.
        tokenizer.Next(false);
        while (CodeGenJSONDeserializer.HasElement(tokenizer))
            yield return true;
    }

    public void SkipEntry() => CodeGenJSONDeserializer.SkipEntry(tokenizer);

    public int GetPos() => tokenizer.GetPos();

    /// <summary>
    /// Goes back to the very start of the text or stream, not to where the current walk began. A
    /// stream must be seekable for this.
    /// </summary>
    public void ResetStream()
    {
        if (stream == null)
        {
            tokenizer = JsonTokenizer.FromString(jsonstring);
            return;
        }
        stream.Position = 0;
        tokenizer = JsonTokenizer.FromStream(stream);
    }

    public void BookMarkStream() => tokenizer.BookMarkStream();

    public void ApplyBookMark() => tokenizer.ApplyBookMark();

    public GSError? GetRootError() => rootError;

    public void Dispose()
    {
        if (DisposeStream)
            stream?.Dispose();
    }

    IEnumerator<string> WalkKeys()
    {
        tokenizer.Next(false);
        while (NextKey(out string? key))
            yield return key;
    }

    /// <summary>
    /// For {"code":200,"data":{"a":1,"b":2}} with a root parser that reads "code", the consumer
    /// gets "a" and "b". Without a root parser it gets "code" first and must read or skip its
    /// value.
    /// </summary>
    IEnumerator<string> WalkReply()
    {
        bool isInData = false, hasError = false;
        tokenizer.Next(false);
        while (true)
        {
            // Runs before each key, within "data" too, so that envelope members are consumed
            // before the consumer is offered a key.
            rootParser?.IncrementalParse(this);
            if (!NextKey(out string? key))
                break;
            if (!isInData && key == DataKey)
            {
                // With a null "data" the walk stays in the envelope; otherwise the step below
                // takes the opening brace, and the following keys are those of the inner object.
                // The key "data" itself is not handed out on this path.
                isInData = !CodeGenJSONDeserializer.CheckForNullValue(tokenizer, JsonToken.TokenType.StartObject);
                if (isInData)
                    tokenizer.Next(false);
                continue;
            }
            hasError |= rootErrorParser != null && key == errorKey;
            yield return key;
        }
        if (hasError)
        {
            // The error's members may lie before or after its key, so the parser reads the reply
            // again from the start. This moves the tokenizer: nothing of the walk can be resumed
            // afterwards.
            ResetStream();
            rootError = rootErrorParser?.Parse(this);
        }
    }

    bool NextKey([NotNullWhen(true)] out string? key)
    {
        bool found = CodeGenJSONDeserializer.NextKey(tokenizer, out ReadOnlySpan<byte> name);
        // Makes a string of the name, since a span cannot live across the yields of the two walks.
        key = found ? CodeGenJSONDeserializer.Text(name) : null;
        return found;
    }

    static InvalidOperationException NoRandomAccess() =>
        new InvalidOperationException("Can't directly access the dictionary on incremental parsers");
}
