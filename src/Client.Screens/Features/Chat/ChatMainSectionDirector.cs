namespace Vantro.Orvex.Chat;

/// <summary>The channel in which everybody on the server talks.</summary>
public class ChatMainSectionDirector : ChatBaseSectionDirector
{
    protected override void Fill(ChatSectionContext context, ChatManager chat, object? argument)
    {
        context.ChannelID = chat.GetGlobalChannel()?.ChannelID ?? "";
        context.Category = ChatChannelCategory.Global;
        chat.SetPreviewChannel(context.Category, context.ChannelID);
    }
}
