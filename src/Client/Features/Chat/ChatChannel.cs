namespace Vantro.Orvex.Chat;

/// <summary>A place to talk, as the player sees it.</summary>
public class ChatChannel
{
    /// <summary>The player wants to read it.</summary>
    public HubEvent<string> OnChannelClick;

    public required string ChannelID { get; init; }
    public int ChannelIconIdentifier { get; init; }

    /// <summary>The latest of a private talk; null when nobody has said anything.</summary>
    public Message? LastMessage { get; set; }

    /// <summary>The other player of a private talk.</summary>
    public UserProfile? UserProfile { get; set; }

    /// <summary>Unread lines of a private talk.</summary>
    public int Pip { get; set; }
}
