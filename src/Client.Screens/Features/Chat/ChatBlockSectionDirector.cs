namespace Vantro.Orvex.Chat;

/// <summary>Owns the list of those of whom the player wants to hear nothing.</summary>
public class ChatBlockSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = ChatManager.Instance.GetSharedContext<ChatSectionContext>()!;
        context.MutedPlayers = ChatManager.Instance.GetMutedPlayers();
        return context;
    }
}
