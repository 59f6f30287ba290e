using System;
using System.Collections.Generic;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.Primitives;

namespace Orvex.LocalServer.Http;

/// <summary>A request as a handler sees it.</summary>
internal sealed class Call(HttpRequest request, ArraySegment<byte> body, IReadOnlyDictionary<string, string> path)
{
    private const int LongestList = 1000;

    private readonly Dictionary<Type, object> _prepared = [];
    private Dictionary<string, StringValues>? _form;
    private Lazy<JsonObject>? _json;

    /// <summary>
    /// The same for a request and its repetitions, as far as its handler doesn't ask for more (<see cref="Handler.ProofOf"/>). Null when the caller gave no transaction id.
    /// </summary>
    public string? Identity => Header("X-TRANSACTION-ID") is { Length: > 0 } transaction
        ? string.Join(' ', transaction, Session, request.Method, request.Path, request.QueryString)
        : null;

    /// <summary>The values of the route's placeholders.</summary>
    public IReadOnlyDictionary<string, string> Path { get; } = path;

    /// <summary>A value of the path as somebody has typed it, such as a name. <see cref="Path"/> has it as it may stand in an address, and leaves alone what looks as if it did already.</summary>
    public string Typed(string name)
    {
        var place = Array.LastIndexOf(request.Path.ToUriComponent().Split('/'), Path[name]);
        return request.Path.Value!.Split('/')[place].Replace("%2F", "/", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Lasts until the handler has answered: copy what the reply is to hold of it.</summary>
    public ArraySegment<byte> Body { get; } = body;

    /// <summary>Where most requests say who is signed in.</summary>
    public string Session => Header("X-AUTH-SESSION-ID");

    /// <summary>The connection on which it came.</summary>
    public string Line => request.HttpContext.Connection.Id;

    /// <summary>Whose share of the server it takes: that of the account whose session came with it, or else of its line.</summary>
    public string Place { get; set; } = "";

    /// <summary>The caller has hung up, or the server ends. Whatever still waits for its turn needn't be done.</summary>
    public CancellationToken Gone => request.HttpContext.RequestAborted;

    /// <summary>Keeps what was prepared, one thing of each type.</summary>
    public void Put<T>(T prepared)
        where T : notnull => _prepared[typeof(T)] = prepared;

    public T Get<T>() => _prepared.TryGetValue(typeof(T), out var prepared)
        ? (T)prepared
        : throw new InvalidOperationException($"Nobody has prepared a {typeof(T).Name} for {request.Path}: the handler needs to be {nameof(IPreparing)}.");

    public string Header(string name) => request.Headers[name].ToString();

    public string Cookie(string name) => request.Cookies[name] ?? "";

    public string Query(string name) => request.Query[name].ToString();

    /// <summary>A field of a form body, empty when it isn't there.</summary>
    public string Form(string name)
    {
        // Orders are forms that don't say so.
        _form ??= request.HasFormContentType || request.ContentType is null ? QueryHelpers.ParseQuery(Encoding.UTF8.GetString(Body)) : [];
        return _form.GetValueOrDefault(name).ToString();
    }

    /// <summary>The body as a JSON object; a missing body is an empty one.</summary>
    public JsonObject JsonBody => (_json ??= new(() => Body.Count == 0 ? [] : Read(body =>
    {
        var root = JsonElement.Parse(body);
        if (root.GetPropertyCount() > LongestList)
        {
            throw Refusal.Malformed("Nothing has so many members.");
        }

        var json = JsonObject.Create(root)!;
        // Members are told apart when they are first asked for; a name that comes twice has to be noticed here.
        _ = json.Count;
        return json;
    }))).Value;

    /// <summary>Reads the body in the form that it seems to have, so that nobody waits for that while the handler is at work. A file is neither.</summary>
    public void ReadAhead()
    {
        if (Body.Count > RequestBody.Usual)
        {
            return;
        }

        Form("");
        if (Body is [(byte)'{', ..])
        {
            try
            {
                _ = JsonBody;
            }
            catch (Refusal)
            {
                // The body may be of another kind. The handler hears the same again if it asks.
            }
        }
    }

    /// <summary>
    /// What a reader makes of the body. It only reads, so whatever goes wrong in it is the body's fault and refused: handlers that read
    /// another format than <see cref="Value{T}"/> and <see cref="Form"/> do it here.
    /// </summary>
    public T Read<T>(Func<ArraySegment<byte>, T> reader)
    {
        try
        {
            return reader(Body);
        }
        catch (Exception exception) when (exception is not (Refusal or OutOfMemoryException))
        {
            throw Refusal.Malformed("The body can't be read.");
        }
    }

    /// <summary>A member of the JSON body that may be written as a text or as a number; empty when it isn't there.</summary>
    public string Text(string name) => Read(_ => JsonBody[name]?.ToString() ?? "");

    /// <summary>A member of the JSON body in the wanted type; a missing or odd one is refused.</summary>
    public T Value<T>(string name)
    {
        try
        {
            if (JsonBody[name] is { } node && node.Deserialize<T>() is { } value && IsWhole(value))
            {
                return value;
            }
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
        }

        throw Refusal.Malformed($"\"{name}\" is missing or odd.");
    }

    /// <summary>JSON can say "nothing" in the middle of a list, and numbers beyond all that can be stored. Others wait while a long list is worked through.</summary>
    private static bool IsWhole<T>(T value) => value switch
    {
        Array { Length: > LongestList } or JsonArray { Count: > LongestList } => false,
        string[] texts => Array.TrueForAll(texts, static text => text is not null),
        float number => float.IsFinite(number),
        double number => double.IsFinite(number),
        _ => true,
    };
}
