using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Push;

/// <summary>The game server's push channel: what changed, under a key that the client's services listen for.</summary>
internal sealed class GamePush(Database database, ServerClock clock) : Listeners(database)
{
    private const int RegularSync = 1;

    /// <summary>How many channels a player can listen to. Clients need a few, and each push looks through those of all players.</summary>
    private const int MostChannels = 100;

    /// <summary>Letters of a name. All names stay in memory.</summary>
    private const int LongestChannel = 100;

    private static readonly JsonSerializerOptions s_readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly ConcurrentDictionary<(string Player, string Channel), bool> _subscriptions = new();

    /// <summary>The system that each device shows, by its session.</summary>
    private readonly ConcurrentDictionary<string, (string Player, string Channel)> _watched = new();

    /// <summary>A channel of one player is for that player alone.</summary>
    public void Subscribe(Player player, string channel)
    {
        if (channel.Length > LongestChannel)
        {
            throw Refusal.Malformed("No channel has so long a name.");
        }

        if (!_subscriptions.ContainsKey((player.Id, channel)) && _subscriptions.Count(subscription => subscription.Key.Player == player.Id) >= MostChannels)
        {
            throw Refusal.Malformed("Nobody listens to so many channels.");
        }

        if (!channel.StartsWith("user:", StringComparison.Ordinal) || channel == "user:" + player.Id)
        {
            _subscriptions[(player.Id, channel)] = true;
        }
    }

    /// <summary>Notes which system a player looks at: one at a time on each device, which hears of it until the next one.</summary>
    public void Watch(Player player, string session, long system)
    {
        // Devices that have gone look at nothing any more.
        foreach (var (other, watched) in _watched)
        {
            if (watched.Player == player.Id && !HearsAt(other))
            {
                _watched.TryRemove(other, out _);
            }
        }

        _watched[session] = (player.Id, Channel(player.Instance, system));
    }

    public void StopWatching(Player player, string session, long system) => _watched.TryRemove(KeyValuePair.Create(session, (player.Id, Channel(player.Instance, system))));

    public bool IsWatched(int instance, long system) => Channel(instance, system) is var channel && _watched.Values.Any(watched => watched.Channel == channel);

    /// <summary>Tells all who look at a system. What nobody hears isn't written.</summary>
    /// <param name="only">The one player whom it concerns, if it isn't for all.</param>
    public void PublishSystem(int instance, long system, string key, Func<JsonNode> data, string? only = null)
    {
        var channel = Channel(instance, system);
        var sessions = _watched.Where(watched => watched.Value.Channel == channel && (only ?? watched.Value.Player) == watched.Value.Player && HearsAt(watched.Key))
            .Select(static watched => watched.Key).ToList();
        if (sessions.Count > 0)
        {
            var frame = Frame(channel, key, data());
            sessions.ForEach(session => SendTo(session, frame));
        }
    }

    public void Unsubscribe(Player player, string channel) => _subscriptions.TryRemove((player.Id, channel), out _);

    /// <summary>Tells one player, whatever the client subscribed to. Clients take a push about own fleets on no other channel.</summary>
    public void Send(string player, string key, JsonNode data) => Send(player, Frame("user:" + player, key, data));

    /// <summary>Tells a player what concerns the alliance. Others may listen under the same name, so each member is told apart.</summary>
    public void SendToMember(string player, string key, JsonNode data) => Send(player, Frame("alliance", key, data));

    /// <summary>Makes the client ask for all that the player owns, after a change that no push can tell.</summary>
    public void AskToSync(string player) => Send(player, "sync", SyncNow);

    /// <summary>The player's other devices don't know what one of them has done.</summary>
    public void AskOthersToSync(string player, string session) => SendElsewhere(player, session, Frame("user:" + player, "sync", SyncNow));

    /// <summary>Whoever listens to one of the channels, each once.</summary>
    public List<string> ListenersOf(params string[] channels) =>
        _subscriptions.Keys.Where(subscription => channels.Contains(subscription.Channel) && Hears(subscription.Player)).Select(subscription => subscription.Player).Distinct().ToList();

    // The client subscribes again after each reconnection.
    protected override void Left(string player)
    {
        foreach (var subscription in _subscriptions.Keys.Where(subscription => subscription.Player == player))
        {
            _subscriptions.TryRemove(subscription, out _);
        }
    }

    private static JsonObject SyncNow => new() { ["sync_level"] = RegularSync };

    private static string Channel(int instance, long system) => string.Create(CultureInfo.InvariantCulture, $"system:{instance}:{system}");

    private byte[] Frame(string channel, string key, JsonNode data)
    {
        var now = WireTime.Write(clock.Now);
        return JsonSerializer.SerializeToUtf8Bytes(
            new JsonObject
            {
                ["rtc_data"] = new JsonObject
                {
                    ["server_time"] = now,
                    ["payload"] = new JsonArray(new JsonObject
                    {
                        ["timestamp"] = now,
                        ["type"] = "",
                        ["channel_id"] = channel,
                        ["key"] = key,
                        ["source"] = "game",
                        ["data"] = data.ToJsonString(s_readable),
                    }),
                },
            },
            s_readable);
    }
}
