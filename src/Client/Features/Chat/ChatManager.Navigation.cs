namespace Vantro.Orvex.Chat;

// Leads from anywhere in the game to a channel.
public partial class ChatManager
{
    const string ChatTabPreferenceKey = "chat_tabpreference";

    string? _activeUIChannel;
    ChatChannelCategory _previewCategory;
    string? _previewChannelID;

    /// <summary>A kind of channel, and the one of it that the player has read last.</summary>
    public readonly record struct ChatChannelCategoryPair(ChatChannel? channel, ChatChannelCategory category);

    public ChatViewMode ViewMode { get; private set; }
    public bool IsMainChatOpen => IsChat(SectionManager.Current);
    public bool IsSideChatOpen => IsChat(Hub.FrameSectionManager.CurrentSection);

    /// <summary>There is no frame beside the main one.</summary>
    public bool IsSideChatAllowed => false;

    /// <summary>The tab with which the chat opens.</summary>
    internal static ChatChannelCategory PreferredCategory
    {
        get => (ChatChannelCategory)UserPrefs.GetInt(ChatTabPreferenceKey, (int)ChatChannelCategory.Global, false);
        set => UserPrefs.SetInt(ChatTabPreferenceKey, (int)value, false);
    }

    /// <param name="channelID">Of private talks the empty text opens their list; the others have one channel each.</param>
    public void OpenChannel(ChatChannelCategory category, string? channelID)
    {
        if (category == ChatChannelCategory.Private && !string.IsNullOrEmpty(channelID))
            SelectedPrivateChannelId = channelID;
        var section = category switch
        {
            ChatChannelCategory.Alliance => SectionID.Chat_Alliance,
            ChatChannelCategory.Private => string.IsNullOrEmpty(channelID) ? SectionID.Chat_Private_List : SectionID.Chat_Private_Message,
            ChatChannelCategory.Block => SectionID.Chat_Block,
            _ => SectionID.Chat_Main
        };
        var opened = ViewMode == ChatViewMode.Side
            ? Hub.FrameSectionManager.TriggerFrameSectionChange(section, channelID!)
            : section.Enter(channelID);
        if (opened && !string.IsNullOrEmpty(channelID))
            ClearPipByChannelId(channelID);
    }

    public void OpenChannel(ChatChannelCategory category, string? channelID, ChatViewMode mode)
    {
        ViewMode = mode;
        OpenChannel(category, channelID);
    }

    /// <param name="initialText">Stands in the field, for the player to send or to change.</param>
    public void OpenChannelWithInitialText(ChatChannelCategory category, string? channelID, string initialText)
    {
        if (!string.IsNullOrEmpty(initialText) && GetSharedContext<ChatSectionContext>() is { } context)
            context.OverrideInitialTextString = initialText;
        OpenChannel(category, channelID);
    }

    /// <summary>Shares something: with the alliance, or with everybody when there is none.</summary>
    public void PrepareMessage(string text, ChatChannelCategory category)
    {
        if (category == ChatChannelCategory.None)
            category = PreferredCategory;
        if (category != ChatChannelCategory.Global && Profiles.GetLocalUserProfile()?.HasAlliance == true)
            OpenChannelWithInitialText(ChatChannelCategory.Alliance, GetAllianceChannel()?.ChannelID, text);
        else
            OpenChannelWithInitialText(ChatChannelCategory.Global, GetGlobalChannel()?.ChannelID, text);
    }

    public void SetPreviewChannel(ChatChannelCategory category, string? channelID) => (_previewCategory, _previewChannelID) = (category, channelID);

    public ChatChannelCategoryPair GetChannelFocusedForPreview() => new(GetChannel(_previewCategory, _previewChannelID), PreferredCategory);

    /// <summary>Says which channel the player reads now; null for none.</summary>
    public void SetActiveUIChannel(string? channelID)
    {
        // What came while the player was reading is read, too.
        foreach (var channel in new[] { _activeUIChannel, channelID })
        {
            if (string.IsNullOrEmpty(channel))
                continue;
            ClearPipByChannelId(channel);
            Service?.SaveChannelLastViewedDate(channel);
        }
        _activeUIChannel = channelID;
    }

    static bool IsChat(SectionID section) => section is SectionID.Chat_Main or SectionID.Chat_Private_List or SectionID.Chat_Alliance or SectionID.Chat_Private_Message or SectionID.Chat_Block;
}
