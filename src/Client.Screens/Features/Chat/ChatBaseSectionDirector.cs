using System.Collections.Generic;

namespace Vantro.Orvex.Chat;

/// <summary>Leads to a channel: says in the context that all of them share what is to be shown, and hands it the lines, the old ones and those that come.</summary>
public abstract class ChatBaseSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>The game's announcements stand among the lines.</summary>
    [Stored] bool _includeLiveOpsMessages;

    /// <summary>Shows announcements only beside the lines of players.</summary>
    [Stored] bool _shouldHaveMainChannelMessages;

    string _listenedChannel = "";

    /// <summary>The field keeps what is half written.</summary>
    protected override bool HasOneScreen => true;

    static ChatManager Chat => ChatManager.Instance;

    /// <summary>What this section shows.</summary>
    protected abstract void Fill(ChatSectionContext context, ChatManager chat, object? argument);

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = Chat.GetSharedContext<ChatSectionContext>()!;
        context.IsPreparingData = true;
        (context.ChatChannels, context.ShowChannelHeader, context.ChatPlayerId, context.ChatUserProfile) = (null, false, "", null);
        Fill(context, Chat, storage.LastTriggerArgs);
        return context;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        var (context, chat) = ((ChatSectionContext)_context!, Chat);
        List<Message>? messages = null;
        chat.TryGetLastMessages(context.ChannelID, _includeLiveOpsMessages, ref messages, _shouldHaveMainChannelMessages);
        context.IsPreparingData = false;
        context.Messages = messages ?? [];

        // The section may be entered anew with another channel, without an exit in between.
        chat.UnregisterChannelMessages(_listenedChannel, OnMessage);
        _listenedChannel = context.ChannelID;
        chat.RegisterChannelMessages(_listenedChannel, OnMessage);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitSleepOrDrop(status, storage, ref answer);
        Chat.UnregisterChannelMessages(_listenedChannel, OnMessage);
        return Say(CheckFeedback.Ok, ref answer);
    }

    void OnMessage(Message message) => ((ChatSectionContext)_context!).LastMessage = message;
}
