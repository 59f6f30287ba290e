namespace Vantro.Orvex.PlayerProfile;

/// <summary>The alliance of the player whose page is open, or what there is instead: a way into one on the player's own page.</summary>
public class PlayerProfileAllianceAreaWidget : Widget<PlayerAllianceInfo>
{
    /// <summary>Whom the page shows, for the animator.</summary>
    public enum TargetType
    {
        UserNoAlliance, UserWithAlliance, OtherInUserAlliance, OtherInOtherAlliance, OtherNotInAlliance
    }

    static readonly int StateParamName = NameHash.Of("State");
    static readonly int CanJoinParamName = NameHash.Of("CanJoin");

    [Stored] GenericButtonWidget _allianceJoinButton;
    [Stored] GenericButtonWidget _allianceGoToButton;
    [Stored] TextLocalizer _allianceName;

    /// <summary>Has the sign of how both alliances stand before it.</summary>
    [Stored] TextLocalizer _allianceTag;
    [Stored] ImageSelector _allianceIcon;
    [Stored] Animator _animator;
    [Stored] string _loadingCustomId = "";

    readonly LocaleTextContext _diplomacySymbol = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true };
    LoadingAnimatorBlackboard _loading;
    bool _localUserAtHome = true;
    bool _playerAtHome = true;

    /// <summary>Whether this is the local player's own page.</summary>
    public bool EnableJoinButton { get; set; }

    protected override void OnCreated() => _loading = new LoadingAnimatorBlackboard(_animator, _loadingCustomId);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_allianceJoinButton, Join);
        OnClick(_allianceGoToButton, GoTo);
    }

    public void SetServerStatus(bool localUserAtHome, bool playerAtHome) => (_localUserAtHome, _playerAtHome) = (localUserAtHome, playerAtHome);

    /// <summary>Alliances end at the border of their server.</summary>
    public bool CanJoinOrInviteToAlliance() => _localUserAtHome && _playerAtHome;

    protected override void SetWidgetData()
    {
        _allianceName.SetTextParameters(m_context.Name ?? "");
        var isKnown = AllianceManager.Instance.TryGetAllianceDiplomacyStatus(m_context.Id, out var alliance);
        _diplomacySymbol.IdentifierParameters = [(int)(isKnown ? alliance!.DiplomacyStatus : AllianceDiplomacyStatus.Neutral)];
        _allianceTag.SetTextParameters(m_context.Tag ?? "", _diplomacySymbol);
        _allianceIcon.SetIdentifierParams(m_context.Icon);
        Show(EnableJoinButton ? TargetType.UserWithAlliance : m_context.OwnAlliance ? TargetType.OtherInUserAlliance : TargetType.OtherInOtherAlliance);
        _loading.Status = m_context.FetchStatus.ToLoadingAnimatorStatus();
    }

    protected override void ClearWidgetData()
    {
        Show(EnableJoinButton ? TargetType.UserNoAlliance : TargetType.OtherNotInAlliance);
        _loading.Status = LoadingAnimatorStatus.Done;
    }

    void Show(TargetType state)
    {
        _allianceJoinButton.OverrideInteractable(CanJoinOrInviteToAlliance() && SectionSceneChangeController.IsOpen(SectionID.Alliance_Join));
        _animator.SetIntegerSafe(StateParamName, (int)state);
        _animator.SetIntegerSafe(CanJoinParamName, CanJoinOrInviteToAlliance() ? 1 : 0);
    }

    static void Join() => SectionID.Alliance_Join.Enter();

    void GoTo()
    {
        GameEvents.UI_BUTTON_PRIMARY_ON_CLICK.Post(SceneObject);
        AllianceManager.Instance.ShowAllianceProfile(m_context);
    }
}
