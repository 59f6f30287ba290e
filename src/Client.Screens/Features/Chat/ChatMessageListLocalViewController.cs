using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>
/// One channel to read. The latest line stands below; scrolling up brings older ones, and whatever comes above or below, the lines in sight
/// stay where they are.
/// </summary>
public partial class ChatMessageListLocalViewController : LocalViewController<ChatSectionContext, List<Message>>, IActionHandler
{
    const int NumberOfMessagesOnHistoryPull = 20;
    const int MessagesMaxWhenNotScrolling = 20;

    /// <summary>As many lines leave room for a picture above them, unless they take a larger share of the window than this.</summary>
    const int Few = 2;
    const float FewHeight = 0.4f;

    /// <summary>Share of the visible part by which the end may be missed.</summary>
    const float EndTolerance = 0.02f;

    [Stored] DynamicListContainer _messageList;
    [Stored] ScrollRectRefresher _scrollRectRefresher;
    [Stored] ChatLocaleSettings _chatLocaleSettings;
    [Stored] FullScreenChatViewController _fullScreenChat;

    /// <summary>The lines as they stand in the list, oldest first. Lines that the server hasn't taken yet come last.</summary>
    readonly List<Message> _orderedMessageList = new(MessagesMaxWhenNotScrolling);

    string _channel = "";

    /// <summary>The message from which the history goes on; null for the latest.</summary>
    Message? _oldestReceived;
    bool _gatheringHistory;
    bool _hasAllHistory;
    bool _toBottom;
    bool _hasMoved;

    /// <summary>The line that the player reads, and where it stood before the list changed.</summary>
    (ChatMessageWidget Row, float Place)? _held;
    Message? _selected;
    bool _isTooltipShown;

    ScrollView View => _scrollRectRefresher.ScrollRect;
    float HiddenHeight => View.Content!.Size.Y - View.Viewport.Size.Y;
    static bool IsTooltipShown => UIManager.Initialized && Popups.TooltipLoader.IsShownOrShowing;
    bool IsAtBottom => HiddenHeight <= 0 || View.VerticalPosition * HiddenHeight <= View.Viewport.Size.Y * EndTolerance;
    static ChatManager Chat => ChatManager.Instance;

    bool IsQuiet
    {
        get
        {
            if (!_hasAllHistory || _orderedMessageList.Count > Few)
                return false;
            UiLayout.Settle();
            return View.Content!.Size.Y <= View.Viewport.Size.Y * FewHeight;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _messageList.OnDidBindAction += ListenTo;
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (CanvasContext == null || localContext == null || CanvasContext.ChannelID.Length == 0)
            return;

        _channel = CanvasContext.ChannelID;
        var chat = Chat;
        chat.SetActiveUIChannel(_channel);
        Clear();
        (_oldestReceived, _gatheringHistory, _hasAllHistory) = (null, false, false);
        foreach (var message in localContext.Concat(chat.GetUnsentMessages(_channel)).Reverse())
            ProcessMessage(message);
        ScrollToBottom();
        BindInput();
        PullHistory(true);
        ChatEvents.OnPlayerMutedEvent += OnPlayerMuted;
        CanvasContext.DirtyFlagsObservable.Subscribe(OnNewMessage, ChatSectionContext.DirtyFlagsConsts.LAST_MESSAGE);
        _scrollRectRefresher.OnRefresh += OnRefresh;
        _scrollRectRefresher.OnScrollChange += OnScrollerChange;
    }

    public override void ReleaseDataContext()
    {
        if (_channel.Length > 0)
        {
            ChatEvents.OnPlayerMutedEvent -= OnPlayerMuted;
            CanvasContext?.DirtyFlagsObservable.Unsubscribe(OnNewMessage);
            _scrollRectRefresher.OnRefresh -= OnRefresh;
            _scrollRectRefresher.OnScrollChange -= OnScrollerChange;
            ReleaseInput();
            Clear();
            if (ChatManager.Initialized)
                Chat.SetActiveUIChannel(null);
            _channel = "";
        }

        base.ReleaseDataContext();
    }

    protected override void OnLateUpdate()
    {
        if (_toBottom)
        {
            Trim();
            View.VerticalPosition = 0;
        }
        else if (_held is { } held && held.Row != null)
        {
            UiLayout.Settle();
            View.Content!.AnchoredPosition += new System.Numerics.Vector2(0, held.Place - PlaceOf(held.Row));
        }

        (_toBottom, _held) = (false, null);
        if (_hasMoved)
            HideWhatIsFar();
        FollowTooltip();
        KeepFocus();
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        CanvasContext?.Owner?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        CanvasContext?.Owner?.RequestAction(target, type, index, costs, behaviourMask, callback) == true;

    public void Clear()
    {
        _orderedMessageList.Clear();
        _messageList.ClearContents();
        _messageList.SetLoadingIndicator(false, LoadErrorState.Loading);
        (_toBottom, _held, _selected) = (false, null, null);
    }

    /// <summary>Puts a message where it belongs. The server's copy of the player's own line takes the place of that line.</summary>
    void ProcessMessage(Message message)
    {
        KeepPlace();
        var old = _orderedMessageList.FindLastIndex(other => IsCopyOf(message, other));
        if (old >= 0)
            _orderedMessageList.RemoveAt(old);

        message = Chat.ProcessMessageForCoordinate(message);
        var index = _orderedMessageList.FindLastIndex(other =>
            (message.MessageId == null || other.MessageId != null) && other.TimeStampDouble <= message.TimeStampDouble) + 1;
        _orderedMessageList.Insert(index, message);
        if (old < 0)
            _messageList.InsertContent(this, message, index);
        else
        {
            // Messages between both places have moved by one.
            for (var i = Math.Min(old, index); i <= Math.Max(old, index); i++)
                (_messageList.GetContentAt(i) as Widget).Present(this, _orderedMessageList[i]);
        }

        _fullScreenChat.MessageProcessed(IsQuiet ? null : message, _orderedMessageList);
    }

    static bool IsCopyOf(Message message, Message other) => message.MessageId != null && (other.MessageId == message.MessageId || other.MessageId == null && message.IsCopyOf(other));

    void ListenTo(IDataContextReceiver view, int index)
    {
        if (view is not ChatMessageWidget row)
            return;
        row.OnOtherPlayerBubbleClicked += OnPlayerInfoRequested;
        row.OnResend += OnResendMessage;
    }

    ChatMessageWidget? RowOf(Message? message) =>
        message == null ? null : _messageList.GetContentAt(_orderedMessageList.IndexOf(message)) as ChatMessageWidget;

    void Remove(Message message)
    {
        var index = _orderedMessageList.IndexOf(message);
        if (index < 0)
            return;
        _orderedMessageList.RemoveAt(index);
        _messageList.RemoveContentAt(index);
    }

    /// <summary>Remembers where the first line that can be seen stands, or that the player reads the latest ones.</summary>
    void KeepPlace()
    {
        if (_toBottom || _held != null || _orderedMessageList.Count == 0)
            return;

        if (IsAtBottom)
        {
            _toBottom = true;
            return;
        }

        var top = View.Viewport.Rect.Max.Y;
        foreach (var view in _messageList.Instances)
        {
            if (view is not ChatMessageWidget row || PlaceOf(row) + row.CachedRect.Rect.Min.Y > top)
                continue;
            _held = (row, PlaceOf(row));
            return;
        }
    }

    /// <summary>The row's height in the space of the visible part.</summary>
    float PlaceOf(ChatMessageWidget row) => View.Content!.LocalPosition.Y + row.CachedRect.LocalPosition.Y;

    void HideWhatIsFar()
    {
        _hasMoved = false;
        var (view, height) = (View.Viewport.Rect, View.Viewport.Size.Y);
        foreach (var row in _messageList.Instances)
        {
            if (row is ChatMessageWidget line)
                line.IsInSight = Math.Abs(PlaceOf(line) - view.Center.Y) < height * 1.5f;
        }
    }

    void ScrollToBottom() => (_toBottom, _held) = (true, null);

    /// <summary>Whoever reads the latest lines needs no more than these, and what fills the window.</summary>
    void Trim()
    {
        UiLayout.Settle();
        var spare = HiddenHeight - View.Viewport.Size.Y / 2;
        while (_orderedMessageList.Count > MessagesMaxWhenNotScrolling && _messageList.GetContentAt(0) is ChatMessageWidget first && (spare -= first.CachedRect.Size.Y) > 0)
        {
            Remove(_orderedMessageList[0]);
            (_oldestReceived, _hasAllHistory) = (_orderedMessageList[0], false);
        }
    }

    void OnNewMessage(int dirtyFlags)
    {
        if (!IsActiveAndEnabled || CanvasContext?.LastMessage is not { } message)
            return;
        if (!message.IsPlayer)
            GameEvents.UI_CHAT_ON_MESSAGE_RECEIVED.Post();
        ProcessMessage(message);
    }

    void OnPlayerMuted(string player)
    {
        foreach (var message in _orderedMessageList.Where(message => message.SenderId == player).ToList())
        {
            KeepPlace();
            Remove(message);
        }
    }

    void OnPlayerInfoRequested(Message message) => Select(message);

    /// <summary>The mark goes with the tooltip.</summary>
    void FollowTooltip()
    {
        var wasShown = _isTooltipShown;
        _isTooltipShown = IsTooltipShown;
        if (wasShown && !_isTooltipShown)
            Select(null);
    }

    /// <summary>Marks the line about which the player asks.</summary>
    void Select(Message? message)
    {
        if (RowOf(_selected) is { } before)
            before.Selected = false;
        _selected = message;
        if (RowOf(message) is { } row)
            row.Selected = true;
    }

    void OnScrollerChange()
    {
        _hasMoved = true;
        if (_selected != null && IsTooltipShown)
            Popups.TooltipLoader.Hide();
    }
}
