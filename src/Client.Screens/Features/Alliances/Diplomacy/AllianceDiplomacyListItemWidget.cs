namespace Vantro.Orvex.Alliances;

/// <summary>An alliance and how the player's own stands to it. Whoever may decide about that can change or end it here.</summary>
public class AllianceDiplomacyListItemWidget : Widget<AllianceProfile>
{
    const string LoadingParameterName = "Loading";
    const string PermissionsParameterName = "HasPermissions";

    static readonly int _loadingParameter = NameHash.Of(LoadingParameterName);
    static readonly int _permissionsParameter = NameHash.Of(PermissionsParameterName);

    [Stored] Animator _animator;
    [Stored] ImageSelector _allianceDiplomacyIcon;
    [Stored] ColourSelector _allianceDiplomacyColour;
    [Stored] ImageSelector _allianceEmblem;
    [Stored] TextLocalizer _allianceDiplomacyRank;
    [Stored] TextLocalizer _allianceNameText;
    [Stored] TextLocalizer _allianceTagText;
    [Stored] GenericButtonWidget _deleteDiplomacyButton;
    [Stored] GenericButtonWidget _editDiplomacyButton;
    [Stored] GenericButtonWidget _viewAllianceButton;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnDidBindContext()
    {
        OnClick(_deleteDiplomacyButton, Delete);
        OnClick(_editDiplomacyButton, Edit);
        OnClick(_viewAllianceButton, View);
    }

    protected override void SetWidgetData()
    {
        _allianceDiplomacyIcon.SetIdentifierParams((int)m_context.DiplomacyStatus);
        _allianceDiplomacyColour.SetIdentifierParams((int)m_context.DiplomacyStatus);
        _allianceDiplomacyRank.SetIdentifierParams((int)m_context.DiplomacyStatus);
        _allianceEmblem.SetIdentifierParams(m_context.Emblem);
        _allianceNameText.SetTextParameters(m_context.Name);
        _allianceTagText.SetTextParameters(m_context.Tag);
        _animator.SetBoolSafe(_permissionsParameter, LocalPlayer.May(AlliancePermission.SetDiplomacy));
    }

    protected override void HandleReactiveInt(int flags)
    {
        if ((flags & AllianceProfile.DirtyFlagsConsts.DIPLOMACY_STATUS) == 0)
            return;
        _animator.SetTrigger(_loadingParameter);
        RefreshAppearance();
    }

    void Delete() => Alliances.SetDiplomacyStatus(m_context.Id, (int)AllianceDiplomacyStatus.Neutral, null);
    void Edit() => Alliances.ShowDiplomacyStatusPopup(m_context);
    void View() => Alliances.ShowAllianceProfile(m_context);
}
