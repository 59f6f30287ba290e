using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The buttons that open beside somebody in a list. Whoever opens it says which, and where.</summary>
public class PlayerContextPopupWidget : Widget<PlayerContextPopupData>
{
    /// <summary>A button and what is shown and hidden with it.</summary>
    [Serializable]
    public class PopupButton
    {
        [Stored] public SceneObject Container = null!;
        [Stored] public GenericButtonWidget Button = null!;
    }

    const int MuteLock = (int)GameEvents.UI_CHAT_ON_MUTE_PLAYER;

    [Stored(Optional = true)] PopupButton? _profileButton;
    [Stored(Optional = true)] PopupButton? _muteButton;
    [Stored(Optional = true)] PopupButton? _chatButton;
    [Stored(Optional = true)] PopupButton? _copyButton;
    [Stored(Optional = true)] PopupButton? _makeLeaderButton;
    [Stored(Optional = true)] PopupButton? _promoteButton;
    [Stored(Optional = true)] PopupButton? _demoteButton;
    [Stored(Optional = true)] PopupButton? _kickButton;
    [Stored] BubblePlacement _placement = new();

    /// <summary>Turned towards the body.</summary>
    [Stored] RectTransform _pointer;
    [Stored] RectTransform _connector;
    [Stored] RectTransform _childContainer;

    VisibilityController? _visibilityController;

    /// <summary>A player is being muted.</summary>
    bool _busy;

    /// <summary>The popup has gone.</summary>
    public Action<IVisibilityHandler, object?>? OnHidden;

    /// <summary>Once for each player, when the popup has gone.</summary>
    public Action? OnPlayerMuted;
    public Action? OnCopyMessage;

    /// <summary>A button has led to another screen.</summary>
    public Action? OnTriggeredSectionChange;

    public bool IsVisible => _visibilityController != null && _visibilityController.IsActiveAndEnabled && _visibilityController.IsShownOrShowing;
    static AllianceManager Alliances => AllianceManager.Instance;

    IEnumerable<(PlayerContextPopupButton Kind, Action Do)> Actions =>
    [
        (PlayerContextPopupButton.Profile, ShowProfile), (PlayerContextPopupButton.Mute, Mute), (PlayerContextPopupButton.Chat, Chat), (PlayerContextPopupButton.Copy, Copy),
        (PlayerContextPopupButton.MakeLeader, MakeLeader), (PlayerContextPopupButton.Promote, Promote), (PlayerContextPopupButton.Demote, Demote), (PlayerContextPopupButton.Kick, Kick)
    ];

    protected override void OnCreated()
    {
        _visibilityController = GetComponent<VisibilityController>();
        if (_visibilityController != null)
            _visibilityController.DidHideEvent += TellHidden;
        if (_muteButton?.Button != null)
            _muteButton.Button.SemaphoreButtonListener.SetSemaphoreIdentifiers(MuteLock, 0);
        Initialise();
    }

    /// <summary>Makes its buttons answer.</summary>
    public void Initialise()
    {
        foreach (var (kind, act) in Actions)
        {
            var button = GetButton(kind)?.Button;
            if (button == null)
                continue;
            button.SubscribeToOnClick(act);
        }
    }

    /// <param name="screenPoint">What it opens beside. y points up.</param>
    public void Open(Vector2 screenPoint)
    {
        if (_busy)
            return;

        if (CachedRect.Parent is RectTransform parent)
            CachedRect.AnchoredPosition = parent.FromScreen(screenPoint) - parent.Rect.Center;
        PositionTooltip();
        foreach (var (kind, _) in Actions)
        {
            var button = GetButton(kind)?.Button;
            if (button != null)
                button.RefreshAppearance();
        }

        if (_visibilityController != null)
            _visibilityController.Show();
    }

    public void Open(PointerEvent press) => Open(press.PressPosition);

    /// <summary>False while somebody is being muted.</summary>
    public bool Close()
    {
        if (_busy || _visibilityController == null)
            return false;
        _visibilityController.Hide();
        return true;
    }

    /// <summary>Turns it to the side with room.</summary>
    public void PositionTooltip()
    {
        var here = Vector2.Transform(CachedRect.Rect.Center, CachedRect.ToScreen);
        _placement.Place(_placement.Evaluate(here.X, here.Y), _childContainer, _pointer, _connector);
    }

    /// <summary>Null for one that the template doesn't have.</summary>
    public PopupButton? GetButton(PlayerContextPopupButton button) => button switch
    {
        PlayerContextPopupButton.Profile => _profileButton,
        PlayerContextPopupButton.Mute => _muteButton,
        PlayerContextPopupButton.Chat => _chatButton,
        PlayerContextPopupButton.Copy => _copyButton,
        PlayerContextPopupButton.MakeLeader => _makeLeaderButton,
        PlayerContextPopupButton.Promote => _promoteButton,
        PlayerContextPopupButton.Demote => _demoteButton,
        PlayerContextPopupButton.Kick => _kickButton,
        _ => null
    };

    protected override void OnDidBindContext() => ShowButtons(m_context.Buttons);
    protected override void OnAboutToReleaseContext() => ShowButtons([]);

    void ShowButtons(PlayerContextPopupButton[] shown)
    {
        foreach (var (kind, _) in Actions)
        {
            var container = GetButton(kind)?.Container;
            if (container != null)
                container.SetActive(shown.Contains(kind));
        }
    }

    void ShowProfile() => LeadAway(() => PlayerProfileManager.Instance.ShowPlayerProfile(m_context.UserID));
    void Chat() => LeadAway(() => ChatManager.Instance.OpenUserChannel(m_context.UserID, m_context.UserName, m_context.AllianceName));

    void LeadAway(Action go)
    {
        if (!Close())
            return;
        go();
        OnTriggeredSectionChange?.Invoke();
    }

    void Copy()
    {
        if (_busy)
            return;
        OnCopyMessage?.Invoke();
        Close();
    }

    void MakeLeader()
    {
        Alliances.ShowTransferLeadershipPopup(m_context.UserID, m_context.UserName);
        Close();
    }

    void Promote()
    {
        Alliances.ShowPromotePopup(m_context.UserID, m_context.UserRankId, m_context.UserName);
        Close();
    }

    void Demote()
    {
        Alliances.ShowDemotePopup(m_context.UserID, m_context.UserRankId, m_context.UserName);
        Close();
    }

    void Kick()
    {
        Alliances.ShowKickPopup(m_context.UserID, m_context.UserName);
        Close();
    }

    void Mute()
    {
        // Nobody would answer for a player without an id, and the popup would stay busy.
        if (_busy || string.IsNullOrEmpty(m_context.UserID))
            return;

        GameEvents.UI_CHAT_ON_MUTE_PLAYER.Post();
        SetBusy(true);
        ChatManager.Instance.MuteUser(m_context.UserID, new CallbackContainer<string>(_ =>
        {
            SetBusy(false);
            OnHidden -= TellMuted;
            OnHidden += TellMuted;
            Close();
        }, error =>
        {
            SetBusy(false);
            GameEvents.UI_CHAT_ON_MUTE_PLAYER_ERROR.Post();
            error.Show();
        }));
    }

    void SetBusy(bool busy)
    {
        _busy = busy;
        if (busy)
            SemaphoreManager.RaiseSemaphore(MuteLock);
        else
            SemaphoreManager.ClearSemaphore(MuteLock);
    }

    void TellHidden(IVisibilityHandler popup, object? context) => OnHidden?.Invoke(popup, context);

    void TellMuted(IVisibilityHandler popup, object? context)
    {
        OnHidden -= TellMuted;
        OnPlayerMuted?.Invoke();
    }
}
