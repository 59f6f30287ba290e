using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

// Leads each line from the connection to whoever listens. Lines of a channel that nobody listens to are kept as they came.
public partial class ChatService
{
    /// <summary>How many lines of a channel are kept, and how many of those that nobody has read yet.</summary>
    public const int LocalCacheSize = 20;

    readonly Dictionary<string, MessageReceivedHandler> _messageByChannelListeners = new();
    readonly Dictionary<string, MessageReceivedHandler> _messageByPrefixListeners = new();
    readonly Dictionary<string, NewMessageInChannelReceivedHandler> _newMessageByChannelListeners = new();
    readonly Dictionary<string, Queue<string>> _rawJsonQueues = new();

    /// <summary>The oldest line of each channel comes first.</summary>
    readonly Dictionary<string, List<Message>> _messageHistory = new();
    readonly ChatEventContainer _eventContainer = new();

    public void RegisterChannelMessages(string channelID, MessageReceivedHandler listener)
    {
        if (!string.IsNullOrEmpty(channelID))
            Listen(_messageByChannelListeners, channelID, listener);
    }

    public void UnregisterChannelMessages(string channelID, MessageReceivedHandler listener) => StopListening(_messageByChannelListeners, channelID, listener);

    /// <summary>Hears all channels of a kind.</summary>
    public void RegisterChannelPrefixMessages(string channelPrefix, MessageReceivedHandler listener)
    {
        if (channelPrefix?.Length == ChannelPrefixLength)
            Listen(_messageByPrefixListeners, channelPrefix, listener);
    }

    public void UnregisterChannelPrefixMessages(string channelPrefix, MessageReceivedHandler listener) => StopListening(_messageByPrefixListeners, channelPrefix, listener);

    public void RegisterNewChannelMessages(string channelID, NewMessageInChannelReceivedHandler listener)
    {
        if (!string.IsNullOrEmpty(channelID))
            Listen(_newMessageByChannelListeners, channelID, listener);
    }

    public void UnregisterNewChannelMessages(string channelID, NewMessageInChannelReceivedHandler listener) => StopListening(_newMessageByChannelListeners, channelID, listener);

    public void NotifyNewMessageListeners(string channelID) => _newMessageByChannelListeners.GetValueOrDefault(channelID)?.RaiseBy(listener => listener(channelID));

    /// <summary>Somebody hears its lines as they come. Announcements are always taken in.</summary>
    public bool ChannelActivelyListened(string channelID) =>
        _messageByChannelListeners.ContainsKey(channelID) || channelID.StartsWith(LiveOpsPrefix, StringComparison.Ordinal)
        || _messageByPrefixListeners.ContainsKey(PrefixOf(channelID));

    /// <summary>Takes a frame with one message, or with one on each line.</summary>
    public void RTCRawParser(string json)
    {
        foreach (var message in json.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            HandleMessageReceived(message);
    }

    public void HandleMessageReceived(string json)
    {
        Message? message = null;
        if (json.StartsWith("{\"channels\"", StringComparison.Ordinal) || !TryParseMessage(json, ref message) || string.IsNullOrEmpty(message!.ChannelID) || _mutedPlayerIDs.Contains(message.SenderId))
            return;

        var channel = message.ChannelID;
        NotifyNewMessageListeners(channel);
        SetPip(message);
        if (ChannelActivelyListened(channel))
            ParseAndSendMessageToListeners(message);
        else
            Defer(channel, json);
    }

    public bool TryParseMessage(string json, ref Message? message)
    {
        if (!RealtimeJsonHelper.TryParseJsonData(IncrementalJsonParsing, json, out message) || message == null)
            return false;

        TakeIn(message);
        return true;
    }

    /// <summary>Adds a message to its channel and tells who listens.</summary>
    public void ParseAndSendMessageToListeners(Message message)
    {
        if (_mutedPlayerIDs.Contains(message.SenderId))
            return;

        if (!message.IsPlayer)
            message.ClientMessageNo = 0;
        if (!Keep(message))
            return;

        var channel = message.ChannelID;
        if (message.IsAdmin)
        {
            foreach (var joined in _joinedChannels.Where(joined => joined != channel && !joined.StartsWith(LiveOpsPrefix, StringComparison.Ordinal)))
                _messageByChannelListeners.GetValueOrDefault(joined)?.RaiseBy(listener => listener(message));
        }

        SetLastModifiedDate(channel, message.TimeStamp);
        LastSync = Number(message.TimeStamp);
        _messageByChannelListeners.GetValueOrDefault(channel)?.RaiseBy(listener => listener(message));
        _messageByPrefixListeners.GetValueOrDefault(PrefixOf(channel))?.RaiseBy(listener => listener(message));
    }

    /// <summary>Something was said there that is still known.</summary>
    public bool ChannelHasHistory(string channelID) =>
        _messageHistory.TryGetValue(channelID, out var history) && history.Count > 0 || _rawJsonQueues.TryGetValue(channelID, out var waiting) && waiting.Count > 0;

    /// <summary>A list of their own.</summary>
    public List<Message> GetLastMessages(string channelID)
    {
        IList<Message>? messages = null;
        TryGetLastMessages(channelID, ref messages);
        return (List<Message>)messages!;
    }

    /// <summary>Adds what is known of a channel and not yet in the list.</summary>
    /// <returns>False when the list stays as it was.</returns>
    public bool TryGetLastMessages(string channelID, ref IList<Message>? resultMessages)
    {
        resultMessages ??= new List<Message>(LocalCacheSize);
        if (_rawJsonQueues.Remove(channelID, out var waiting))
        {
            foreach (var json in waiting)
            {
                Message? message = null;
                if (!TryParseMessage(json, ref message))
                    continue;
                if (_mutedPlayerIDs.Contains(message!.SenderId))
                    message.IsMuted = true;
                else
                    Keep(message);
            }
        }

        return _messageHistory.TryGetValue(channelID, out var history) && UpdateAndRemoveDuplicateMessages(history, resultMessages);
    }

    /// <summary>Keeps the later one of a message that is there twice.</summary>
    bool UpdateAndRemoveDuplicateMessages(List<Message> history, IList<Message> messages)
    {
        var known = new HashSet<string>();
        var hasChanged = false;
        for (var i = messages.Count - 1; i >= 0; i--)
        {
            if (messages[i].MessageId == null || known.Add(messages[i].MessageId))
                continue;
            messages.RemoveAt(i);
            hasChanged = true;
        }

        foreach (var message in history.Where(message => known.Add(message.MessageId)))
        {
            message.UpdateUserProfile(Profiles, Alliances);
            messages.Add(message);
            hasChanged = true;
        }
        return hasChanged;
    }

    /// <summary>Takes somebody whom the player has muted out of all channels where many talk, with their unread lines.</summary>
    /// <returns>Whether any of these were unread.</returns>
    bool RemoveMutedPlayerFromChats(string mutedID)
    {
        _previews.Clear();
        var forgotten = _unreadMessageIDs.Values.Sum(unread => unread.RemoveAll(entry => entry.StartsWith(mutedID + SenderEnd, StringComparison.Ordinal)));
        foreach (var (channel, history) in _messageHistory)
        {
            if (!IsPrivateChannel(channel))
                history.RemoveAll(message => message.SenderId == mutedID);
        }

        return forgotten > 0;
    }

    void TakeIn(Message message)
    {
        message.RawText = ArabicRuns.Turn(message.RawText ?? "");
        message.IsPlayer = message.SenderId == LocalUserId;
        message.UpdateUserProfile(Profiles, Alliances);
    }

    /// <returns>False for a line that was heard before. The player's own may come again: the server knows better when it was said.</returns>
    bool Keep(Message message)
    {
        if (!_messageHistory.TryGetValue(message.ChannelID, out var history))
            _messageHistory.Add(message.ChannelID, history = new List<Message>(LocalCacheSize + 1));

        var known = history.FindIndex(other => other.MessageId == message.MessageId);
        if (known >= 0)
        {
            if (message.IsPlayer)
                history[known] = message;
            return message.IsPlayer;
        }

        history.Add(message);
        if (history.Count > LocalCacheSize)
            history.RemoveAt(0);
        return true;
    }

    void Defer(string channel, string json)
    {
        if (!_rawJsonQueues.TryGetValue(channel, out var waiting))
            _rawJsonQueues.Add(channel, waiting = new Queue<string>(LocalCacheSize));
        if (waiting.Count == LocalCacheSize)
            waiting.Dequeue();
        waiting.Enqueue(json);
        SetLastModifiedDate(channel, Now);
    }

    static string PrefixOf(string channel) => channel.Length < ChannelPrefixLength ? channel : channel[..ChannelPrefixLength];

    /// <summary>A listener is held once; adding it again moves it to the end.</summary>
    static void Listen<T>(Dictionary<string, T> listeners, string key, T listener) where T : Delegate
    {
        StopListening(listeners, key, listener);
        listeners[key] = (T)Delegate.Combine(listeners.GetValueOrDefault(key), listener);
    }

    static void StopListening<T>(Dictionary<string, T> listeners, string key, T listener) where T : Delegate
    {
        if (string.IsNullOrEmpty(key) || !listeners.TryGetValue(key, out var others))
            return;

        if (Delegate.Remove(others, listener) is T rest)
            listeners[key] = rest;
        else
            listeners.Remove(key);
    }
}
