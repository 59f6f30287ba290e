namespace Vantro.Orvex.PlayerProfile;

/// <summary>What the player can do about the one whose page is open: write to them, invite them into the alliance; on their own page, change the settings.</summary>
public class PlayerProfileActionsWidget : Widget<UserProfile>
{
    const int InviteLock = (int)SectionID.PlayerProfile;

    [Stored] GenericButtonWidget _allianceInviteButton;
    [Stored] GenericButtonWidget _sendMessageButton;
    [Stored] GenericButtonWidget _settingsButton;

    /// <summary>Says why nobody can be invited.</summary>
    [Stored] TooltipTrigger _tooltipTrigger;

    /// <summary>Who was invited from here.</summary>
    UserProfile? _invited;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _sendMessageButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.PLAYERPROFILE_SEND_MESSAGE_CLICK, 0);
        _allianceInviteButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(InviteLock, 0);
        OnClick(_sendMessageButton, SendMessage);
        OnClick(_allianceInviteButton, Invite);
        OnClick(_settingsButton, OpenSettings);
    }

    protected override void OnDidBindContext()
    {
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshAppearance);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
    }

    protected override void SetWidgetData()
    {
        var isLocal = m_context.IsLocalPlayer;
        _sendMessageButton.SceneObject.SetActive(!isLocal);
        // Alliances end at the border of their server.
        _allianceInviteButton.SceneObject.SetActive(!isLocal && LocalPlayer.IsAtHome && UserProfileManager.Instance.IsUserAtHomeServer(m_context));
        _settingsButton.SceneObject.SetActive(isLocal);
        if (isLocal)
            return;

        _sendMessageButton.OverrideInteractable(SectionSceneChangeController.IsOpen(SectionID.Chat_Private_Message));
        var obstacle = Alliances.ObstacleOfInviting(m_context) ?? (ReferenceEquals(_invited, m_context) ? Alliances.Texts.PlayerAlreadyHasInviteTooltipContext : null);
        _allianceInviteButton.OverrideInteractable(obstacle == null);
        _tooltipTrigger.IsInteractable = obstacle != null;
        _tooltipTrigger.Description = obstacle;
    }

    void OnRankChanged(AllianceRank member) => RefreshAppearance();

    void SendMessage() => ChatManager.Instance.OpenUserChannel(m_context.UserId, m_context.Name, m_context.Alliance?.Name ?? "");

    static void OpenSettings() => SectionID.GameSettings.Enter();

    /// <summary>A failure leaves the button as it was, for another try.</summary>
    void Invite()
    {
        var player = m_context;
        Alliances.SendInvite(player.UserId, new SemaphoreCallbackContainer<AllianceProfile>(_ =>
        {
            _invited = player;
            RefreshAppearance();
        }, null, InviteLock, 0));
    }
}
