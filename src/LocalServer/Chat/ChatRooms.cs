using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Settings;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Chat;

/// <summary>Channels and what was said in them.</summary>
internal sealed class ChatRooms
{
    private const int MostMissed = 100;

    /// <summary>Channels that a player joins. Clients have three.</summary>
    private const int MostJoined = 20;

    /// <summary>How many lines each channel keeps, so that a busy one leaves the others their past.</summary>
    private const int MostKept = 2_000;

    /// <summary>How many kept lines may be by players who have hardly begun: a crowd of strangers leaves the others their past.</summary>
    private const int MostOfStrangers = MostKept / 2;

    private const string AnnouncementPrefix = "ops_";
    public const string GeneralPrefix = "gnr_";

    /// <summary>The sender by which clients know that the game itself speaks.</summary>
    private const string Announcer = "a";

    // Two lines at once would be one for whoever asks for what came before the second.
    private const double ShortestPause = 1e-6;

    private static readonly JsonSerializerOptions s_readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly PlatformPush _push;
    private readonly AllianceBook _alliances;
    private readonly AccountBook _accounts;
    private readonly ClientConfiguration _configuration;
    private readonly ChatManners _manners;
    private readonly ProfileBook _profiles;
    private readonly Sayings _sayings;
    private readonly PlaceNames _places;
    private double _lastTime;

    // The channels that each player has joined. Clients send their list again whenever they connect or are told that they are in no channel.
    private readonly ConcurrentDictionary<string, string[]> _joined = new();

    public ChatRooms(Database database, ServerClock clock, PlatformPush push, AllianceBook alliances, AccountBook accounts, ClientConfiguration configuration, ChatManners manners,
        ProfileBook profiles, Sayings sayings, PlaceNames places)
    {
        (_database, _clock, _push, _alliances, _accounts, _configuration, _manners, _profiles, _sayings, _places) =
            (database, clock, push, alliances, accounts, configuration, manners, profiles, sayings, places);
        _database.Table("""
            chat_message (
                id integer primary key, sender text, sender_name text, channel text, text text, time real, number int, stranger int default 0,
                saying text default '', said_with text default '')
            """);
        _database.Run($"create index if not exists chat_message_channel on chat_message (channel, time)");
        _database.Run($"create index if not exists chat_message_sender on chat_message (sender, time)");
        _database.Run($"create index if not exists chat_message_time on chat_message (time)");
    }

    public void Join(Player player, IEnumerable<string> channels) =>
        _joined[player.Id] = channels.Where(channel => MayListen(player, channel)).Distinct().Take(MostJoined).ToArray();

    /// <summary>Ends all that a player hears of a channel, whatever the client still asks for.</summary>
    public void Leave(Player player, string channel) => _joined[player.Id] = Array.FindAll(Joined(player.Id), joined => joined != channel);

    /// <summary>Whoever speaks is the one who is signed in, or somebody whom the server plays.</summary>
    /// <param name="saying">Where the text comes from when nobody has typed it.</param>
    public ChatMessage Say(Player player, string channel, string text, int number, Saying? saying = null)
    {
        text = ChatManners.Tidy(text);
        if (text == "" || text.Length > _configuration.LongestChatLine)
        {
            throw Refusal.Malformed("A line has at least one letter, and no more than the configuration says.");
        }

        if (IsPrivate(channel) ? _accounts.Find(channel[ChatMessage.PrivatePrefix.Length..]) == null : channel.StartsWith(AnnouncementPrefix, StringComparison.Ordinal))
        {
            throw Refusal.NotYours();
        }

        if (channel == _alliances.Of(player.Id)?.Channel && Joined(player.Id) is { Length: > 0 } joined && !joined.Contains(channel))
        {
            // Whoever has just become a member greets the others at once, and the list with the new channel comes behind it.
            _joined[player.Id] = [.. joined, channel];
        }

        if (!IsPrivate(channel) && !(player.IsPlayedByServer ? MayListen(player, channel) : Joined(player.Id).Contains(channel)))
        {
            // The client joins its channels again when a refusal begins with these words.
            throw new Refusal(20, "chat", $"Not in channel {channel}.");
        }

        // Notes to oneself leave nobody without a word.
        if (!player.IsPlayedByServer && channel != ChatMessage.PrivatePrefix + player.Id)
        {
            _manners.Count(player);
        }

        return Say(player.Id, player.Name, channel, player.IsPlayedByServer && saying == null ? ChatMessage.ForTheWay(text) : text, number,
            !player.IsPlayedByServer && !_profiles.IsSettled(player), saying);
    }

    /// <summary>Tells everybody who is in the game, whatever they read. Returns to how many kinds of announcements somebody listens.</summary>
    public int Announce(string text)
    {
        var channels = _joined.Values.SelectMany(joined => joined).Where(channel => channel.StartsWith(AnnouncementPrefix, StringComparison.Ordinal)).Distinct().ToList();
        channels.ForEach(channel => Say(Announcer, "Orvex", channel, ChatMessage.ForTheWay(text), 0, isStranger: false));
        return channels.Count;
    }

    /// <summary>The last messages before a time, oldest first.</summary>
    public List<ChatMessage> History(Player player, string channel, int limit, double until)
    {
        if (!IsPrivate(channel))
        {
            return MayListen(player, channel) ? Read($"channel = {channel} and time < {until} order by time desc limit {limit}") : throw Refusal.NotYours();
        }

        // A private talk has two halves: the player's lines are in the other one's channel, the answers in the player's own.
        var other = channel[ChatMessage.PrivatePrefix.Length..];
        var own = ChatMessage.PrivatePrefix + player.Id;
        return Read($"""
            ((channel = {channel} and sender = {player.Id}) or (channel = {own} and {other} in (sender, {player.Id})))
            and time < {until} order by time desc limit {limit}
            """);
    }

    /// <summary>All that was said in any channel, in its order.</summary>
    public List<ChatMessage> Since(DateTime time) => Read($"time > {(time - DateTime.UnixEpoch).TotalSeconds} order by time desc");

    /// <summary>The last line of each private talk.</summary>
    public List<ChatMessage> LastInPrivate() => Read($"""
        id in (select max(id) from chat_message where substr(channel, 1, 4) = {ChatMessage.PrivatePrefix} group by min(sender, substr(channel, 5)), max(sender, substr(channel, 5)))
        order by time desc
        """);

    /// <summary>Sends what was said to the player since <paramref name="time"/>, in its order.</summary>
    public void DeliverMissed(Player player, double time)
    {
        // Whoever has just come back hasn't joined anything yet.
        var places = Joined(player.Id).Where(static channel => !IsPrivate(channel))
            .Union([ChatMessage.PrivatePrefix + player.Id, GeneralPrefix + player.Instance, .. _alliances.Of(player.Id) is { } alliance ? [alliance.Channel] : Array.Empty<string>()]);

        // The last ones of each place are enough to find the last ones of all, and what others said to each other isn't read.
        var heard = places.SelectMany(channel => Read($"channel = {channel} and time > {time} order by time desc limit {MostMissed}"));
        var said = Read($"sender = {player.Id} and time > {time} and substr(channel, 1, 4) = {ChatMessage.PrivatePrefix} order by time desc limit {MostMissed}");
        foreach (var message in heard.Concat(said).DistinctBy(static message => message.Id).OrderBy(static message => message.Time).TakeLast(MostMissed))
        {
            Deliver(message, player);
        }
    }

    private ChatMessage Say(string sender, string name, string channel, string text, int number, bool isStranger, Saying? saying = null)
    {
        var time = _lastTime = Math.Max((_clock.Moment - DateTime.UnixEpoch).TotalSeconds, _lastTime + ShortestPause);
        _database.Run($"""
            insert into chat_message (sender, sender_name, channel, text, time, number, stranger, saying, said_with)
            values ({sender}, {name}, {channel}, {text}, {time}, {number}, {isStranger}, {saying?.Line.Key ?? ""}, {(saying == null ? "" : JsonSerializer.Serialize(saying.Values, s_readable))})
            """);
        var id = _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
        Shorten(channel);
        var message = new ChatMessage(id, sender, name, channel, text, time, number, saying);
        foreach (var listener in Listeners(message).Select(_accounts.Find).OfType<Player>())
        {
            Deliver(message, listener);
        }

        return message;
    }

    private void Shorten(string channel)
    {
        var tooMany = _database.One($"select count(*) from chat_message where channel = {channel}", static row => row.GetInt32(0)) - MostKept;
        if (tooMany > 0)
        {
            var strangers = _database.One($"select sum(stranger) from chat_message where channel = {channel}", static row => row.GetInt32(0));
            _database.Run($"""
                delete from chat_message where id in
                    (select id from chat_message where channel = {channel} and stranger >= {strangers > MostOfStrangers} order by time limit {tooMany})
                """);
        }
    }

    // Foreign private channels stay closed, and so do other alliances and the talk of other servers.
    private bool MayListen(Player player, string channel) =>
        IsPrivate(channel) ? channel == ChatMessage.PrivatePrefix + player.Id
        : channel.StartsWith(GeneralPrefix, StringComparison.Ordinal) ? channel == GeneralPrefix + player.Instance
        : !channel.StartsWith(Alliance.ChannelPrefix, StringComparison.Ordinal) || channel == _alliances.Of(player.Id)?.Channel;

    private static bool IsPrivate(string channel) => channel.StartsWith(ChatMessage.PrivatePrefix, StringComparison.Ordinal);

    private string[] Joined(string player) => _joined.GetValueOrDefault(player, []);

    private IEnumerable<string> Listeners(ChatMessage message) => IsPrivate(message.Channel)
        ? new[] { message.Channel[ChatMessage.PrivatePrefix.Length..], message.Sender }.Distinct()
        : _joined.Keys.Where(player => Joined(player).Contains(message.Channel));

    private void Deliver(ChatMessage message, Player player) =>
        _push.Send(player.Id, JsonSerializer.SerializeToUtf8Bytes(message.For(player), s_readable));

    private List<ChatMessage> Read(FormattableString condition)
    {
        var query = System.Runtime.CompilerServices.FormattableStringFactory.Create(
            "select id, sender, sender_name, channel, text, time, number, saying, said_with from chat_message where " + condition.Format, condition.GetArguments());
        var messages = _database.All(query, ReadMessage);
        messages.Reverse();
        return messages;
    }

    private ChatMessage ReadMessage(SqliteDataReader row) =>
        new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4), row.GetDouble(5), row.GetInt32(6),
            _sayings.Find(row.GetString(7)) is { } line ? new Saying(line, JsonSerializer.Deserialize<Dictionary<string, string>>(row.GetString(8))!, _places) : null);
}
