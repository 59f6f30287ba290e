using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Game;

internal static class JsonMap
{
    /// <summary>An object whose member names are ids: the form of every table of things in the game server's JSON.</summary>
    public static JsonObject ToJsonMap<T>(this IEnumerable<T> things, Func<T, long> id, Func<T, JsonNode?> value) =>
        new(things.Select(thing => KeyValuePair.Create(id(thing).ToString(CultureInfo.InvariantCulture), value(thing))));
}
