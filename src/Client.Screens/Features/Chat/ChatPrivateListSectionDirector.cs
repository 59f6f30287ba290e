namespace Vantro.Orvex.Chat;

/// <summary>The people with whom the player has talked.</summary>
public class ChatPrivateListSectionDirector : ChatBaseSectionDirector
{
    protected override void Fill(ChatSectionContext context, ChatManager chat, object? argument)
    {
        chat.ResetSelectedPrivateChannel();
        context.ChannelID = "";
        context.ChatChannels = chat.GetChannels(ChatChannelCategory.Private);
        context.Category = ChatChannelCategory.Private;
    }
}
