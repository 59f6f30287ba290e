#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Chat;

/// <summary>A place to talk, as the player sees it.</summary>
public class ChatChannel
{
    [NotBuilt] public string ChannelID => "";
    [NotBuilt] public string DisplayName => "";
}
