using Vantro.Client.Sections;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Chat;

/// <summary>Of whom the player wants to hear nothing.</summary>
public class ChatBlockSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = ChatManager.Instance.GetSharedContext<ChatSectionContext>()!;
        context.MutedPlayers = ChatManager.Instance.GetMutedPlayers();
        return context;
    }
}
