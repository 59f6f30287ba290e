using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

// What the player has read, when something was said last, and what of it outlives the program.
public partial class ChatService
{
    const string LastViewedKey = "_lastViewed_";
    const string LastMessageKey = "_ts";
    const string LastSyncKey = "_lts";
    const string HistoryKey = "chatHist";
    const string UnreadKey = "chatUnread";
    const long SecondsOfDay = 24 * 60 * 60;
    const char SenderEnd = ' ';

    /// <summary>Unread lines by channel. The sender's id stands before each, so that all of one sender can be taken out.</summary>
    readonly Dictionary<string, List<string>> _unreadMessageIDs = new();
    readonly Dictionary<string, long> _lastReadMessagesTimeStamps = new();
    readonly Dictionary<string, long> _lastMessageTimeStamps = new();

    static long Now => DateTimeUtils.ToUnix(DateTimeUtils.UtcNow);

    /// <summary>When the player was told something last; empty when never.</summary>
    string LastSync
    {
        get => Preferences.GetText(LastSyncKey + LocalUserId);
        set => Preferences.SetText(LastSyncKey + LocalUserId, value);
    }

    /// <summary>Counts a message that the player hasn't seen.</summary>
    public void SetPip(Message message)
    {
        var channel = message.IsPrivate ? UserChannelPrefix + message.SenderId : message.ChannelID;
        if (message.IsPlayer || message.TimeStamp <= GetChannelLastViewedDate(channel))
            return;

        if (!_unreadMessageIDs.TryGetValue(channel, out var unread))
            _unreadMessageIDs.Add(channel, unread = []);
        var entry = message.SenderId + SenderEnd + message.MessageId;
        if (unread.Contains(entry))
            return;
        unread.Add(entry);
        _eventContainer.AddNewMessage(message);
    }

    public int GetPipCountByChannel(string channelId) =>
        !string.IsNullOrEmpty(channelId) && _unreadMessageIDs.TryGetValue(channelId, out var unread) ? unread.Count : 0;

    /// <summary>The player has read it all.</summary>
    public void ClearNewPipByChannelId(string channelId)
    {
        if (string.IsNullOrEmpty(channelId))
            return;
        _unreadMessageIDs.Remove(channelId);
        SaveChannelLastViewedDate(channelId);
    }

    /// <summary>Seconds since 1970; 0 for never.</summary>
    public long GetChannelLastViewedDate(string channelID) => Read(_lastReadMessagesTimeStamps, LocalUserId + LastViewedKey, channelID) ?? 0;

    /// <summary>When something was said there last. A channel that was always silent counts as a day old.</summary>
    public long GetChannelLastModifiedDate(string channelID) => Read(_lastMessageTimeStamps, LocalUserId + LastMessageKey, channelID) ?? Now - SecondsOfDay;

    public void SaveChannelLastViewedDate(string channelId)
    {
        _lastReadMessagesTimeStamps[channelId] = Now;
        Preferences.SetText(LocalUserId + LastViewedKey + channelId, Number(Now));
    }

    /// <summary>Keeps the player's private talks, those of the alliance, and what is unread, for the next start.</summary>
    public void SaveLocalHistory()
    {
        if (LocalUserId is not { } user)
            return;

        var kept = _messageHistory.Where(static pair => PrefixOf(pair.Key) is UserChannelPrefix or AllianceChannelPrefix).ToDictionary();
        Preferences.SetText(user + HistoryKey, JsonParse.ToJson(kept, false));
        Preferences.SetText(user + UnreadKey, JsonParse.ToJson(_unreadMessageIDs, false));
    }

    /// <summary>Forgets what this device knows of the talks.</summary>
    public void ClearCache()
    {
        // Asked for before the player's profile is there.
        var user = LocalUserId ?? _accountService.GetInstanceAccountId();
        string[] keys = [user + HistoryKey, user + UnreadKey, LastSyncKey + user, .. _joinedChannels.SelectMany(channel => new[] { user + LastMessageKey + channel, user + LastViewedKey + channel })];
        foreach (var key in keys.Where(Preferences.Has))
            Preferences.SetText(key, "");
        Preferences.Save();
    }

    /// <summary>The server writes what neighbours have said in the language of whoever reads it, so who changes it has to ask anew.</summary>
    public void ForgetHistory() => _messageHistory.Clear();

    void LoadLocalHistory()
    {
        Load(HistoryKey, _messageHistory);
        Load(UnreadKey, _unreadMessageIDs);
        // Earlier versions kept lines without their authors; the server still knows them.
        foreach (var history in _messageHistory.Values)
            history.RemoveAll(static message => string.IsNullOrEmpty(message.SenderName) && !message.IsAdmin);
        foreach (var message in _messageHistory.Values.SelectMany(static history => history))
            message.UpdateUserProfile(Profiles, Alliances);
    }

    void Load<T>(string key, Dictionary<string, T> table)
    {
        var json = Preferences.GetText(LocalUserId + key);
        if (json.Length == 0 || JsonParse.ToObject<Dictionary<string, T>>(json) is not { } stored)
            return;
        table.Clear();
        foreach (var (channel, value) in stored.Where(static pair => pair.Value != null))
            table.Add(channel, value);
    }

    void SetLastModifiedDate(string channel, long time)
    {
        _lastMessageTimeStamps[channel] = time;
        Preferences.SetText(LocalUserId + LastMessageKey + channel, Number(time));
    }

    static long? Read(Dictionary<string, long> known, string key, string channel)
    {
        if (known.TryGetValue(channel, out var time))
            return time;
        if (!long.TryParse(Preferences.GetText(key + channel), NumberStyles.Integer, CultureInfo.InvariantCulture, out time))
            return null;
        return known[channel] = time;
    }
}
