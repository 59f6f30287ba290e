namespace Vantro.Orvex.HUD;

/// <summary>The last words of the chat.</summary>
public class HudChatShowAndLoad : HUDLoadAndShow<ChatSectionContext>
{
    protected override void InitializeContext() => Context = new ChatSectionContext { Category = ChatChannelCategory.Global };
}
