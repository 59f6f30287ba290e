#nullable enable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Chat;

[NotBuilt]
public class ChatManager
{
    public static ChatManager Instance { get; } = new();

    /// <summary>Opens the chat with one player.</summary>
    public void OpenUserChannel(string userID, string userName, string allianceName)
    {
    }

    [NotBuilt] public bool IsMainChatOpen => false;
    [NotBuilt] public bool IsSideChatOpen => false;
    [NotBuilt] public bool IsSideChatAllowed => false;
    [NotBuilt] public bool ForceLandscape { get; set; }
    [NotBuilt] public int NextMessageNumber => 0;
    [NotBuilt] public ChatChannel[]? GetChannels(ChatChannelCategory category) => null;
    [NotBuilt] public ChatChannel? GetChannel(ChatChannelCategory category, string channelID) => null;
    [NotBuilt] public ChatChannel? GetGlobalChannel() => null;
    [NotBuilt] public ChatChannel? GetAllianceChannel() => null;
    [NotBuilt] public List<ChatChannel>? GetPrivateChannelsWithMessage() => null;
    [NotBuilt] public void UpdateAllianceChannel(AllianceProfile profile) { }
    [NotBuilt] public void ResetAllianceChannels() { }
    [NotBuilt] public void RegisterChannelMessages(string channelID, MessageReceivedHandler listener) { }
    [NotBuilt] public void UnregisterChannelMessages(string channelID, MessageReceivedHandler listener) { }
    [NotBuilt] public Message? SendMessage(string channelID, string text, CallbackContainer<string> callback) => null;
    [NotBuilt] public List<Message> GetLastMessages(string channelID, bool addLiveOpsMessages) => [];
    [NotBuilt] public List<Message> GetPreviewMessages(string channelId, bool shouldHaveMainChannelMessages) => [];
    [NotBuilt] public void OpenChannel(ChatChannelCategory category, string channelID) { }
    [NotBuilt] public void OpenChannelWithInitialText(ChatChannelCategory category, string channelID, string initialText) { }
    [NotBuilt] public void PrepareMessage(string text, ChatChannelCategory category) { }
    [NotBuilt] public void ClearCache() { }
}
