using System;
using System.Collections.Generic;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.Primitives;

namespace Orvex.LocalServer.Http;

/// <summary>One request as a handler sees it.</summary>
internal sealed class Call(HttpRequest request, byte[] body, IReadOnlyDictionary<string, string> path)
{
    private Dictionary<string, StringValues>? _form;
    private JsonObject? _json;

    /// <summary>
    /// The same for a request and its repetitions, and never for two players: their sessions are in it. Null when the caller gave no transaction id.
    /// </summary>
    public string? Identity => Header("X-TRANSACTION-ID") is { Length: > 0 } transaction
        ? string.Join(' ', transaction, Header("X-AUTH-SESSION-ID"), request.Method, request.Path)
        : null;

    /// <summary>The values of the route's placeholders.</summary>
    public IReadOnlyDictionary<string, string> Path { get; } = path;

    public byte[] Body { get; } = body;

    public string Header(string name) => request.Headers[name].ToString();

    public string Query(string name) => request.Query[name].ToString();

    /// <summary>A field of a form body, empty when it isn't there.</summary>
    public string Form(string name)
    {
        _form ??= request.HasFormContentType ? QueryHelpers.ParseQuery(Encoding.UTF8.GetString(Body)) : [];
        return _form.GetValueOrDefault(name).ToString();
    }

    /// <summary>The body as a JSON object; a missing body is an empty one.</summary>
    public JsonObject JsonBody
    {
        get
        {
            try
            {
                return _json ??= Body.Length == 0 ? [] : (JsonObject)JsonNode.Parse(Body)!;
            }
            catch (Exception exception) when (exception is JsonException or InvalidCastException or NullReferenceException)
            {
                throw Refusal.Malformed("The body is no JSON object.");
            }
        }
    }

    /// <summary>A member of the JSON body in the wanted type; a missing or odd one is refused.</summary>
    public T Value<T>(string name)
    {
        try
        {
            if (JsonBody[name] is { } value)
            {
                return value.Deserialize<T>()!;
            }
        }
        catch (JsonException)
        {
        }

        throw Refusal.Malformed($"\"{name}\" is missing or odd.");
    }
}
