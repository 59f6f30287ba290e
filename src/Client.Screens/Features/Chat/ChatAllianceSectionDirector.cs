namespace Vantro.Orvex.Chat.Directors;

/// <summary>The channel of the player's alliance. Members who are removed while they read it are shown out, new ones find it open.</summary>
public class ChatAllianceSectionDirector : ChatBaseSectionDirector
{
    protected override void Fill(ChatSectionContext context, ChatManager chat, object? argument)
    {
        context.ChannelID = chat.GetAllianceChannel()?.ChannelID ?? "";
        context.HasAlliance = context.ChannelID.Length > 0;
        context.Category = ChatChannelCategory.Alliance;
        chat.SetPreviewChannel(context.Category, context.ChannelID);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, ShowAnew);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    void ShowAnew() => Sections.TriggerSectionChange(SectionID.Chat_Alliance, null, forcedSectionChange: true, allowSameSection: true);
}
