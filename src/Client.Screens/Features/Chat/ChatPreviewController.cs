using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>The last words of both large channels, in the HUD. A swipe leads from one to the other, a press opens the chat there.</summary>
public class ChatPreviewController : ViewController<ChatSectionContext>
{
    public enum PanelState
    {
        Global, Alliance
    }

    public enum IndicatorState
    {
        Selected = 1, New, Hidden
    }

    [Stored] DynamicListContainer _globalChatMessages;
    [Stored] DynamicListContainer _allianceChatMessages;

    /// <summary>Stand there while nobody has said anything.</summary>
    [Stored] TextLocalizer _globalEmptyCaseMessage;
    [Stored] TextLocalizer _allianceEmptyCaseMessage;
    [Stored] Button _mainChatButton;
    [Stored] SwipeController _swipeController;
    [Stored] SwipeScroller _swipeScroller;

    /// <summary>One for each panel.</summary>
    [Stored] ColourSelector[] _panelIndicators = [];

    /// <summary>What is unread and can't be seen here.</summary>
    [Stored] NotificationPipWidget _pip;

    CachedService<ChatService> _chatService;
    PanelState _focusedPanel;
    string? _allianceChannel;

    static ChatManager Chat => ChatManager.Instance;
    static string? GlobalChannel => Chat.GetGlobalChannel()?.ChannelID;

    protected override void AboutToShow()
    {
        OnClick(_mainChatButton, OpenChat);
        Hear(ref _swipeScroller.OnFocusEvent, OnPanelFocused);
        Hear(ref Chat.PrivateMessageReceived, OnMessage);
        Hear(ref Hub.PipManager.PipCountChanged, OnUnreadChanged);
        Hear(ref ChatEvents.OnPlayerMutedEvent, OnPlayerMuted);
        Hear(ref Sections.OnSectionChangeCompleted, OnSectionChanged);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnAllianceSynced);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshAlliance);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, NameTerritories);
        RefreshGlobal();
        RefreshAlliance();
        SetFocusedChannelContext();
    }

    void OnMessage(Message message)
    {
        if (message.IsGlobal)
            RefreshGlobal();
        else if (message.IsAlliance)
            RefreshAlliance();
    }

    void OnUnreadChanged(PipType type, long count)
    {
        if (type is PipType.ChatAlliance or PipType.ChatPrivateList)
            UpdateMessagesPip();
    }

    void OnPlayerMuted(string player)
    {
        RefreshGlobal();
        RefreshAlliance();
    }

    void OnAllianceSynced(AllianceProfile profile)
    {
        if (Chat.GetAllianceChannel()?.ChannelID != _allianceChannel)
            RefreshAlliance();
    }

    /// <summary>Right after a start lines can name territories that this device doesn't know yet.</summary>
    void NameTerritories()
    {
        _globalChatMessages.ClearContents();
        _allianceChatMessages.ClearContents();
        RefreshGlobal();
        RefreshAlliance();
    }

    /// <summary>The player may have read elsewhere meanwhile.</summary>
    void OnSectionChanged(SectionStatus status) => SetFocusedChannelContext();

    void RefreshGlobal() => Refresh(GlobalChannel, _globalChatMessages, _globalEmptyCaseMessage, false);

    void RefreshAlliance()
    {
        _allianceChannel = Chat.GetAllianceChannel()?.ChannelID;
        Refresh(_allianceChannel, _allianceChatMessages, _allianceEmptyCaseMessage, true);
    }

    void Refresh(string? channel, DynamicListContainer rows, TextLocalizer empty, bool shouldHaveMainChannelMessages)
    {
        var known = channel == null ? [] : Chat.GetPreviewMessages(channel, shouldHaveMainChannelMessages);
        // Right after a start this device knows little of what was said.
        var asked = channel != null && known.Count < ChatService.PreviewMessagesCount ? _chatService.Service : null;
        Show(known, rows);
        empty.SceneObject.SetActive(known.Count == 0 && asked == null);
        UpdateMessagesPip();
        asked?.GetPreviewMessages(channel!, messages =>
        {
            if (this == null)
                return;
            if (messages.Count > rows.Count)
                Show(messages, rows);
            empty.SceneObject.SetActive(IsEmpty(rows));
        });
    }

    void Show(IReadOnlyList<Message> messages, DynamicListContainer rows)
    {
        if (rows.SpawnInProgress || !messages.Select(static message => message.MessageId).SequenceEqual(rows.Instances.Select(static row => (row.Context as Message)?.MessageId)))
            rows.ClearAndGenerateContents(this, messages.ToList());
        if (messages.Count > 0 && IsEmpty(_focusedPanel))
            SetFocusedChannelContext();
    }

    bool IsEmpty(PanelState panel) => IsEmpty(panel == PanelState.Alliance ? _allianceChatMessages : _globalChatMessages);

    /// <summary>Lines that wait for the HUD to show aren't among the rows yet.</summary>
    static bool IsEmpty(DynamicListContainer rows) => rows.Count == 0 && !rows.SpawnInProgress;

    void UpdateMessagesPip()
    {
        var privateNews = Chat.GetPrivateChannelsPipCount();
        _pip.Count = privateNews + (_focusedPanel == PanelState.Global ? Chat.GetAllianceChannelPipCount() : 0);
        var silence = privateNews > 0 ? "chat_preview_private_news" : "chat_preview_empty_case_no_messages";
        _globalEmptyCaseMessage.SetContext(new LocaleTextContext(silence, "chat"));
        _allianceEmptyCaseMessage.SetContext(new LocaleTextContext(privateNews == 0 && _allianceChannel == null ? "chat_preview_empty_case_no_alliance" : silence, "chat"));
        ShowIndicators();
    }

    /// <summary>The page that the player likes best, or the other one while only that has something to read.</summary>
    void SetFocusedChannelContext()
    {
        _focusedPanel = ChatManager.PreferredCategory == ChatChannelCategory.Alliance && Chat.GetAllianceChannel() != null ? PanelState.Alliance : PanelState.Global;
        var other = _focusedPanel == PanelState.Global ? PanelState.Alliance : PanelState.Global;
        if (IsEmpty(_focusedPanel) && !IsEmpty(other))
            _focusedPanel = other;
        _swipeScroller.FocusOnInstantly((int)_focusedPanel);
    }

    void OnPanelFocused(int index)
    {
        _focusedPanel = (PanelState)index;
        UpdateMessagesPip();
    }

    void ShowIndicators()
    {
        for (var i = 0; i < _panelIndicators.Length; i++)
        {
            var state = (PanelState)i == _focusedPanel ? IndicatorState.Selected : GetPipCountForPanel((PanelState)i) > 0 ? IndicatorState.New : IndicatorState.Hidden;
            _panelIndicators[i].SetIdentifierParams((int)state);
        }
    }

    static int GetPipCountForPanel(PanelState panel) => panel == PanelState.Alliance ? Chat.GetAllianceChannelPipCount() : Chat.GetGlobalChannelPipCount();

    void OpenChat()
    {
        if (_swipeController.IsSwipeDetected)
            return;
        if (IsEmpty(_focusedPanel) && Chat.GetPrivateChannelsPipCount() > 0)
            Chat.OpenChannel(ChatChannelCategory.Private, null, ChatViewMode.Fullscreen);
        else if (_focusedPanel == PanelState.Alliance)
            Chat.OpenChannel(ChatChannelCategory.Alliance, Chat.GetAllianceChannel()?.ChannelID, ChatViewMode.Fullscreen);
        else
            Chat.OpenChannel(ChatChannelCategory.Global, GlobalChannel, ChatViewMode.Fullscreen);
    }
}
