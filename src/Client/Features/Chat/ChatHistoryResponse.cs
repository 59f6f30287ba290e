using System.Collections.Generic;

namespace Vantro.Orvex.Chat;

/// <summary>What was said earlier in a channel, the latest first.</summary>
/// <param name="Oldest">The oldest line that the server told of, also when the player has muted who wrote it; null at the beginning of the talk.</param>
public sealed record ChatHistoryResponse(string ChannelID, List<Message> Messages, Message? Oldest);
