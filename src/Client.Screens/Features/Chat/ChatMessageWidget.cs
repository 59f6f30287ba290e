using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>One line of the chat. A press on what somebody else has said offers what can be done about it, one on a line that wasn't taken sends it again.</summary>
public class ChatMessageWidget : Widget<Message>
{
    enum AnimatorBubbleType
    {
        System, Sent, Received, Error
    }

    static readonly int State = NameHash.Of("State");
    static readonly int IsSelected = NameHash.Of("Selected");

    [Stored] LayoutElement _place;
    [Stored] SceneObject _content;
    [Stored] Animator _stateAnimator;

    /// <summary>Who has written it.</summary>
    [Stored] UserProfileWidget _userProfileWidget;
    [Stored] FrameAndAvatarWidget _adminAvatarWidget;
    [Stored] Label _message;
    [Stored] ChatTimeWidget _timeWidget;
    [Stored] PositionButton _button;
    [Stored] TooltipActionTrigger _tooltipTrigger;
    [Stored] ActionLocaleSettingsList _settings;

    /// <summary>What one can do about words of somebody whom the player has blocked.</summary>
    [Stored] ActionLocaleSettingsList _blockedSettings;

    /// <summary>What one can do about links to a place, and to another part of the game.</summary>
    [Stored] ChatActionLocaleSettingsList _bookmarkViewSettings;
    [Stored] ChatActionLocaleSettingsList _bookmarkMoveSettings;

    bool _isSelected;

    public HubEvent<Message> OnOtherPlayerBubbleClicked;
    public HubEvent<Message> OnResend;

    /// <summary>Out of sight it only keeps its place: a long talk would cost as much as if all of it were seen.</summary>
    public bool IsInSight
    {
        set
        {
            if (_content.ActiveSelf == value)
                return;
            _place.PreferredHeight = value ? -1 : CachedRect.Size.Y;
            _content.SetActive(value);
            if (value)
                RefreshAppearance();
        }
    }

    /// <summary>Whether the player looks at what can be done about the line.</summary>
    public bool Selected
    {
        get => _isSelected;
        set => _stateAnimator.SetBoolSafe(IsSelected, _isSelected = value);
    }

    /// <summary>The server has refused the line, or never heard of it.</summary>
    public void SetMessageSendFailed()
    {
        GameEvents.UI_CHAT_ON_MESSAGE_SEND_ERROR.Post();
        RefreshAppearance();
    }

    protected override void OnDidBindContext()
    {
        _timeWidget.Present(DataProvider, m_context.TimeStamp);
        Hear(ref _button.OnClick, OnBubbleClicked);
        SetUpTooltip();
    }

    protected override void OnAboutToReleaseContext()
    {
        _timeWidget.Drop();
        _userProfileWidget.Drop();
        _adminAvatarWidget.Drop();
        Selected = false;
    }

    protected override void SetWidgetData()
    {
        var kind = m_context.IsAdmin ? AnimatorBubbleType.System
            : m_context.HasFailed ? AnimatorBubbleType.Error
            : m_context.IsPlayer ? AnimatorBubbleType.Sent : AnimatorBubbleType.Received;
        _stateAnimator.SetIntegerSafe(State, (int)kind);

        // In the alliance's channel all have the same tag.
        _userProfileWidget.Style = m_context.IsAlliance ? UserProfileWidget.NameStyle.NameOnly : UserProfileWidget.NameStyle.NameWithTag;
        if (m_context.IsAdmin)
            _adminAvatarWidget.Present(DataProvider, FrameAndAvatarsManager.Instance.AdminContext);
        else
            _userProfileWidget.Present(DataProvider, m_context.SenderProfile);

        // Only a link was made by the game; what the sender wrote around it is plain there, too.
        _message.RichText = m_context.Type == MessageType.Bookmark;
        _message.Text = m_context.Text;
        _button.Interactable = !m_context.IsPlayer || m_context.HasFailed;
        _tooltipTrigger.IsInteractable = !m_context.IsPlayer && !m_context.IsAdmin;
    }

    void SetUpTooltip()
    {
        var handler = DataProvider as IActionHandler;
        if (ChatManager.Instance.IsPlayerBlocked(m_context.SenderProfile))
            _tooltipTrigger.SetupAction(handler, m_context, _blockedSettings.GetActionList());
        else if (m_context is BookmarkMessage link)
            SetUpLinkTooltip(handler, link);
        else
            _tooltipTrigger.SetupAction(handler, m_context, _settings.GetActionList());
        if (m_context.SenderProfile is { } sender)
            _tooltipTrigger.Header = ChatManager.Instance.NameOf(sender);
    }

    /// <summary>The last actions are about what it links to, the others about the line.</summary>
    void SetUpLinkTooltip(IActionHandler? handler, BookmarkMessage message)
    {
        var settings = message.IsSectionLinkMessage() ? _bookmarkMoveSettings : _bookmarkViewSettings;
        var actions = settings.GetActionList();
        IActionData target = message.IsSectionLinkMessage() ? message.SectionLinkData! : message.Location!;
        var aboutLine = actions.Length - settings.GetNumberOfBookmarkActionLocaleSettings();
        _tooltipTrigger.SetupActions(handler, [.. actions.Select((_, i) => i < aboutLine ? message : target)], actions);
    }

    void OnBubbleClicked(PointerEvent e)
    {
        if (m_context.HasFailed)
            OnResend.Raise(m_context);
        else
            OnOtherPlayerBubbleClicked.Raise(m_context);
    }
}
