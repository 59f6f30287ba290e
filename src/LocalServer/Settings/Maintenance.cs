using System;
using System.Collections.Generic;
using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Settings;

/// <summary>Whether the servers are closed: all of them, or some alone. The client watches it through the game information.</summary>
internal sealed class Maintenance(ServerClock clock)
{
    private const long WithoutEnd = -1;

    private readonly Dictionary<int, long> _closed = [];

    public bool OfAll { get; set; }

    /// <summary>0 when the server is open, its end in Unix seconds, or below 0 when the end is unknown.</summary>
    public long Of(int instance) => _closed.GetValueOrDefault(instance);

    public void Close(int instance, TimeSpan? duration) =>
        _closed[instance] = duration is { } time ? (clock.GetUtcNow() + time).ToUnixTimeSeconds() : WithoutEnd;

    public void Open() => _closed.Clear();

    /// <summary>What a login hears instead of its account, or null. It is no failure: the client waits and comes back.</summary>
    public JsonObject? Closed(int instance) => Of(instance) == 0 ? null : new JsonObject
    {
        ["code"] = 42,
        ["msg"] = "The server is being looked after.",
        ["retry-after"] = Math.Max(0, Of(instance) - clock.GetUtcNow().ToUnixTimeSeconds()),
    };
}
