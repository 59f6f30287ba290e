using System;
using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Settings;

/// <summary>Whether the servers are closed: all of them, or the game's instance alone. The client watches it through the game information.</summary>
internal sealed class Maintenance(ServerClock clock)
{
    private const long WithoutEnd = -1;

    public bool OfAll { get; set; }

    /// <summary>0 when the instance is open, its end in Unix seconds, or below 0 when the end is unknown.</summary>
    public long OfInstance { get; private set; }

    public void CloseInstance(TimeSpan? duration) =>
        OfInstance = duration is { } time ? (clock.GetUtcNow() + time).ToUnixTimeSeconds() : WithoutEnd;

    public void OpenInstance() => OfInstance = 0;

    /// <summary>What a login hears instead of its account, or null. It is no failure: the client waits and comes back.</summary>
    public JsonObject? Closed() => OfInstance == 0 ? null : new JsonObject
    {
        ["code"] = 42,
        ["msg"] = "The server is being looked after.",
        ["retry-after"] = Math.Max(0, OfInstance - clock.GetUtcNow().ToUnixTimeSeconds()),
    };
}
