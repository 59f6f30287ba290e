namespace Vantro.Orvex.Alliances;

/// <summary>An alliance and how the player's own stands to it. Whoever may decide about that can change or end it here.</summary>
public class AllianceDiplomacyListItemWidget : Widget<AllianceProfile>
{
    const string LoadingParameterName = "Loading";
    const string PermissionsParameterName = "HasPermissions";

    static readonly int _loadingParameter = NameHash.Of(LoadingParameterName);
    static readonly int _permissionsParameter = NameHash.Of(PermissionsParameterName);

    [Stored] Animator _animator = null!;
    [Stored] ImageSelector _allianceDiplomacyIcon = null!;
    [Stored] ColourSelector _allianceDiplomacyColour = null!;
    [Stored] ImageSelector _allianceEmblem = null!;
    [Stored] TextLocalizer _allianceDiplomacyRank = null!;
    [Stored] TextLocalizer _allianceNameText = null!;
    [Stored] TextLocalizer _allianceTagText = null!;
    [Stored] GenericButtonWidget _deleteDiplomacyButton = null!;
    [Stored] GenericButtonWidget _editDiplomacyButton = null!;
    [Stored] GenericButtonWidget _viewAllianceButton = null!;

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
