#nullable enable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The way of a line from one player to others, and what was said before.</summary>
public class ChatService(ServerContext ctx, string product) : BasePlatformService(ctx, product)
{
    protected override string GetVersion() => "v1";

    [NotBuilt] public int NextMessageNumber => 0;
    [NotBuilt] public void JoinChannels(string[] channels) { }
    [NotBuilt] public Message? SendMessage(string channelID, string message, CallbackContainer<string> callback) => null;
    [NotBuilt] public void GetMessageHistory(string channelID, Message? lastMessage, int numberOfMessages, CallbackContainer<Message[]> callback) { }
    [NotBuilt] public void MutePlayer(string userID, CallbackContainer<string> callback) { }
    [NotBuilt] public void UnmutePlayer(string userID, CallbackContainer<string> callback) { }
    [NotBuilt] public List<string> GetMutedPlayersGroup() => [];
    [NotBuilt] public bool IsPrivateChannel(string channelID) => false;
    [NotBuilt] public void RegisterChannelMessages(string channelID, MessageReceivedHandler listener) { }
    [NotBuilt] public void UnregisterChannelMessages(string channelID, MessageReceivedHandler listener) { }
    [NotBuilt] public bool ChannelHasHistory(string channelID) => false;
    [NotBuilt] public int GetPipCountByChannel(string channelId) => 0;
}
