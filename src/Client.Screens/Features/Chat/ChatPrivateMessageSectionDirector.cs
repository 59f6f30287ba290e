namespace Vantro.Orvex.Chat;

/// <summary>A talk with one other player.</summary>
public class ChatPrivateMessageSectionDirector : ChatBaseSectionDirector
{
    protected override void Fill(ChatSectionContext context, ChatManager chat, object? argument)
    {
        if (argument is string { Length: > 0 } channel)
            chat.SelectPrivateChannel(channel);
        context.ChannelID = chat.SelectedPrivateChannelId;
        context.ShowChannelHeader = true;
        context.ChatPlayerId = context.ChannelID.Length > Message.PrivatePrefix.Length ? context.ChannelID[Message.PrivatePrefix.Length..] : "";
        context.ChatUserProfile = chat.GetChannel(ChatChannelCategory.Private, context.ChannelID)?.UserProfile;
        context.Category = ChatChannelCategory.Private;
    }
}
