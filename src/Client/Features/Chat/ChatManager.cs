#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Chat;

[NotBuilt]
public class ChatManager
{
    public static ChatManager Instance { get; } = new();

    /// <summary>Opens the chat with one player.</summary>
    public void OpenUserChannel(string userID, string userName, string allianceName)
    {
    }
}
