using Vantro.Client.Core;

namespace Vantro.Orvex.Chat;

/// <summary>Which conversation the chat opens with.</summary>
[NotBuilt]
public class ChatSectionContext
{
    public ChatChannelCategory Category { get; set; }
}
