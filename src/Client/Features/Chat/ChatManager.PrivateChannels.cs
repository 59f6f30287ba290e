/*
 * Keeps the list of private talks in step with the device's storage and with the chat service.
 * LoadPrivateChannels fills the list once the game session starts; from then on a new talk or a
 * new last line writes the whole list back. Opening a player's chat adds the talk first and then
 * hands its ID to OpenChannel, which selects it. Before the talks are sorted for display, their
 * last lines are refreshed from the service.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.Orvex.Chat;

// Knows with whom the player has talked. It is kept on this device.
public partial class ChatManager
{
    const string PrivateChannelsKey = "chat_privatechannelslist";

    /// <summary>The talk that is open, or was last.</summary>
    public string SelectedPrivateChannelId { get; private set; } = "";

    /// <summary>A channel as it is stored.</summary>
    [DataContract]
    public class PrivateChannel
    {
        /// <summary>
        /// The names in DataMember are the stored format: after renaming one, entries already on a
        /// device would no longer fill that property.
        /// </summary>
        [DataMember(Name = "ChannelID")] public string ChannelID { get; set; } = "";
        [DataMember(Name = "UserName")] public string? UserName { get; set; }
        [DataMember(Name = "UserAlliance")] public string? UserAlliance { get; set; }
        [DataMember(Name = "LastMessage")] public Message? LastMessage { get; set; }
    }

    /// <summary>Opens the chat with one player.</summary>
    public void OpenUserChannel(string userID, string userName, string allianceName)
    {
        var channel = Message.PrivatePrefix + userID;
        AddPrivateChatChannel(channel, userName, null, true);
        OpenChannel(ChatChannelCategory.Private, channel);
    }

    public void SelectPrivateChannel(string channelID) => SelectedPrivateChannelId = channelID;

    /// <summary>The next visit begins with the list of talks.</summary>
    public void ResetSelectedPrivateChannel()
    {
        SelectedPrivateChannelId = "";
        UpdatePrivateChannels();
    }

    /// <summary>Takes back a talk that was opened and never began.</summary>
    public void RemovePrivateChannelIfNoMessagesExist(string channelID)
    {
        // Both checks count: a talk loaded from the device may have no history in the service and
        // still hold a last line, and then it stays.
        if (Service is { } service && service.IsPrivateChannel(channelID) && !service.ChannelHasHistory(channelID))
            _privateChannels.RemoveAll(channel => channel.ChannelID == channelID && channel.LastMessage == null);
    }

    /// <summary>The line that is kept may be in the language which the player read before. Where nothing else is kept, the server is asked for it anew.</summary>
    public void RenewLastMessage(ChatChannel channel, Action onRenewed)
    {
        if (Service is not { } service || service.ChannelHasHistory(channel.ChannelID))
            return;

        // One message is enough for the list. The answer comes later, so SetLastMessage looks the
        // channel up again by its ID and does nothing if it has gone meanwhile.
        service.GetMessageHistory(channel.ChannelID, null, 1, new CallbackContainer<Message[]>(messages =>
        {
            if (messages.Length == 0)
                return;
            SetLastMessage(channel.ChannelID, messages[^1]);
            onRenewed();
        }, null));
    }

    ChatChannel[] SortedPrivateChannels()
    {
        UpdatePrivateChannels();
        // Sorts into a new array, so _privateChannels keeps its own order. Talks with equal dates
        // stay in that order, as do all when there is no service and each date is 0.
        return [.. _privateChannels.OrderByDescending(channel => GetChannelLastModifiedDate(channel.ChannelID))];
    }

    void UpdatePrivateChannels()
    {
        // A talk for which GetLastMessages yields nothing keeps the line it had, such as the one
        // loaded from the device.
        foreach (var channel in _privateChannels)
            channel.LastMessage = GetLastMessages(channel.ChannelID, false).FirstOrDefault() ?? channel.LastMessage;
        SetPrivatePip();
    }

    ChatChannel? FindPrivateChannel(string channelID) => _privateChannels.Find(channel => channel.ChannelID == channelID);

    void AddPrivateChatChannel(string channelID, string? playerName, Message? lastMessage, bool save)
    {
        if (FindPrivateChannel(channelID) != null)
            return;

        // The user's ID is what follows the prefix, so an ID shorter than the prefix would throw
        // here.
        _privateChannels.Add(new ChatChannel
        {
            ChannelID = channelID,
            ChannelIconIdentifier = PrivateChannelIcon,
            UserProfile = Profiles.GetUserProfile(channelID[Message.PrivatePrefix.Length..], playerName, false),
            LastMessage = lastMessage
        });
        if (save)
            SavePrivateChannels();
        // Raised last, so that a listener already finds the channel in the list.
        ChatEvents.TriggerNewChannelStateEvent(channelID);
    }

    void LoadPrivateChannels()
    {
        var stored = UserPrefs.GetString(PrivateChannelsKey, "", true);
        // Empty both when nothing was ever stored and after ClearCache.
        if (stored.Length == 0)
            return;

        foreach (var channel in JsonParse.ToObject<List<PrivateChannel>>(stored) ?? [])
        {
            // A null entry or ID makes the comparison false and is skipped, as is a bare prefix
            // without a user. Saving is off, since each save would overwrite the stored list with
            // only the part read so far.
            if (channel?.ChannelID?.Length > Message.PrivatePrefix.Length)
                AddPrivateChatChannel(channel.ChannelID, channel.UserName, channel.LastMessage, false);
        }
    }

    void SavePrivateChannels() => UserPrefs.SetString(PrivateChannelsKey, JsonParse.ToJson(_privateChannels.ConvertAll(static channel => new PrivateChannel
    {
        ChannelID = channel.ChannelID,
        UserName = channel.UserProfile?.Name,
        UserAlliance = channel.UserProfile?.Alliance?.Name,
        LastMessage = channel.LastMessage
    }), false), true);

    void SetLastMessage(string channelID, Message message)
    {
        // A message for an unknown channel is dropped; it does not create the talk.
        if (FindPrivateChannel(channelID) is not { } channel)
            return;
        channel.LastMessage = message;
        SavePrivateChannels();
    }
}
