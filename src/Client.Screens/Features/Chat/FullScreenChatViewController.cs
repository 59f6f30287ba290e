using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>The chat: a tab for each kind of channel, and below them one channel, or the list of private talks.</summary>
public class FullScreenChatViewController : ViewController<ChatSectionContext>
{
    enum AnimatorOpenEntryType
    {
        ChatShow, PrivateChatShow, PrivateListShow, AllianceJoinShow
    }

    static readonly int EntryPoint = NameHash.Of("SectionVisibility.EntryPoint");
    static readonly int IsEmpty = NameHash.Of("Empty"), HasLines = NameHash.Of("HasLines"), HasNames = NameHash.Of("HasNames"), IsQuietTalk = NameHash.Of("QuietTalk");

    [Stored] TabBarViewController _categoriesTabBarViewController;
    [Stored] ChatChannelsLocalViewController _channelsList;
    [Stored] ChatMessageListLocalViewController _messageList;
    [Stored] Animator _animator;

    /// <summary>The head of a private talk: the way back to the list, with whom it is, and what can be done about them.</summary>
    [Stored] Button _channelBackButton;

    /// <summary>In the head, and large above the first words.</summary>
    [Stored] UserProfileWidget[] _partner = [];
    [Stored] TooltipActionTrigger _tooltipTrigger;
    [Stored] ActionLocaleSettingsList _settings;
    [Stored] ActionLocaleSettingsList _blockedSettings;
    [Stored] Button _settingsButton;
    [Stored] GenericButtonWidget _joinAllianceButton;

    static ChatManager Chat => ChatManager.Instance;

    protected override void AboutToShow()
    {
        Hear(ref ChatEvents.OnNewChannelEvent, OnNewChannel);
        OnClick(_channelBackButton, GoBackToList);
        OnClick(_joinAllianceButton, FindAlliance);
        OnClick(_settingsButton, OpenSettings);
        _channelsList.OnChannelSelected = OpenTalk;
        Hear(ref _categoriesTabBarViewController.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        RefreshContent();
    }

    protected override void AboutToHide()
    {
        _messageList.ReleaseDataContext();
        _channelsList.ReleaseDataContext();
        foreach (var widget in _partner)
            widget.Drop();
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged);
        Hear(ref ChatEvents.OnPlayerUnmutedEvent, OnPlayerUnmuted);
    }

    /// <summary>The list has a line more, or, with null, hardly anything was ever said there.</summary>
    /// <param name="lines">Nobody calls it quiet beside what was said, or speaks of names where there is only the player's own.</param>
    public void MessageProcessed(Message? message, IReadOnlyCollection<Message> lines)
    {
        _animator.SetBoolSafe(IsEmpty, message == null && m_context is { Category: ChatChannelCategory.Global } or { Category: ChatChannelCategory.Alliance, HasAlliance: true });
        _animator.SetBoolSafe(IsQuietTalk, message == null && m_context is { Category: ChatChannelCategory.Private, ChatUserProfile: not null });
        _animator.SetBoolSafe(HasLines, lines.Count > 0);
        _animator.SetBoolSafe(HasNames, lines.Any(static line => !line.IsPlayer));
    }

    void OnContextChanged(int flags)
    {
        if ((flags & ChatSectionContext.DirtyFlagsConsts.SELECTED_CHANNEL) != 0)
            _categoriesTabBarViewController.TabBar.SelectElement(m_context.SelectedTabIndex);
        if ((flags & ChatSectionContext.DirtyFlagsConsts.MESSAGE_LIST) != 0)
            RefreshContent();
    }

    void RefreshContent()
    {
        if (m_context == null || m_context.IsPreparingData)
            return;

        _animator.SetIntegerSafe(EntryPoint, (int)(m_context.Category switch
        {
            ChatChannelCategory.Private when m_context.ShowChannelList => AnimatorOpenEntryType.PrivateListShow,
            ChatChannelCategory.Private => AnimatorOpenEntryType.PrivateChatShow,
            ChatChannelCategory.Alliance when !m_context.HasAlliance => AnimatorOpenEntryType.AllianceJoinShow,
            _ => AnimatorOpenEntryType.ChatShow
        }));
        ShowPartner();
        _messageList.ReleaseDataContext();
        _channelsList.ReleaseDataContext();
        _animator.SetBoolSafe(IsEmpty, false);
        _animator.SetBoolSafe(IsQuietTalk, false);
        if (m_context.ShowChannelList)
            _channelsList.BindDataContext(this, m_context.ChatChannels ?? []);
        else
            _messageList.BindDataContext(this, m_context.Messages!);
    }

    /// <summary>Shows with whom the talk is, and what the player can do about them.</summary>
    void ShowPartner()
    {
        if (m_context.ChatUserProfile is not { } partner || !m_context.ShowChannelHeader)
            return;
        foreach (var widget in _partner)
            widget.Present(this, partner);
        _tooltipTrigger.SetupAction(_messageList, new Message(partner), (Chat.IsPlayerBlocked(partner) ? _blockedSettings : _settings).GetActionList());
    }

    /// <summary>What they have said meanwhile can be read now. Behind another screen nobody reads it yet.</summary>
    void OnPlayerUnmuted(string player)
    {
        if (canvasController.Visible)
            RefreshContent();
    }

    void OnDidChangeSelectedTab(int tab, object? data)
    {
        var category = Chat.GetChannelCategories().ElementAtOrDefault(tab);
        if (m_context == null || m_context.IsPreparingData || category == m_context.Category)
            return;
        if (category != ChatChannelCategory.Private)
            ChatManager.PreferredCategory = category;
        Chat.OpenChannel(category, category == ChatChannelCategory.Private && !IsAnotherTalkUnread ? Chat.SelectedPrivateChannelId : "");
    }

    static bool IsAnotherTalkUnread => Chat.GetPrivateChannelsPipCount() > Chat.GetPipCountByChannelId(Chat.SelectedPrivateChannelId);

    void OnNewChannel(string channel)
    {
        if (m_context is not { Category: ChatChannelCategory.Private, ShowChannelList: true })
            return;
        m_context.ChatChannels = Chat.GetChannels(ChatChannelCategory.Private);
        RefreshContent();
    }

    void GoBackToList()
    {
        Chat.ResetSelectedPrivateChannel();
        Chat.OpenChannel(ChatChannelCategory.Private, "");
    }

    static void OpenTalk(string channel) => Chat.OpenChannel(ChatChannelCategory.Private, channel);

    static void FindAlliance() => SectionID.Alliance_Join.Enter();

    static void OpenSettings() => SectionID.Chat_Settings.Enter();
}
