using System.Collections;
using System.Linq;
using static Vantro.Orvex.Alliances.AllianceMemberListWidget;

namespace Vantro.Orvex.Alliances;

/// <summary>Who is in the alliance, in an order of the player's choice. A panel beside the list tells what each rank may do; it has a section of its own, so one goes back from it.</summary>
public class AllianceMemberViewController : AllianceSectionViewController<AllianceSectionContext>
{
    enum MemberRankBy
    {
        Rank, Contribution, Military, LastActivity, Max
    }

    static readonly int _animatorInfoShow = NameHash.Of("Info.ShowTrigger");
    static readonly int _animatorInfoHide = NameHash.Of("Info.HideTrigger");

    [Stored] Animator _animator;
    [Stored] AllianceMemberListWidget _membersList;
    [Stored] BaseListContainer _permissionsScroller;
    [Stored] Button _permssionInfoButton;
    [Stored] Dropdown _dropDown;

    /// <summary>The options stand in the order of <see cref="MemberRankBy"/>.</summary>
    [Stored] GenericButtonContext[] _options = [];

    /// <summary>Shown only to whoever may invite others.</summary>
    [Stored] GenericButtonContext _lastOnlineOption = new();

    MemberRankBy _memberRankBy;
    IList _assignedDropdownOptions = new GenericButtonContext[0];

    protected override void AboutToShow()
    {
        OnClick(_permssionInfoButton, OnInfoButtonClicked);
        InitialiseDropdowns();
        RefreshMemberList();
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, AllianceMemberRankChangedEventHandler);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnLocalAllianceSynced);
        Hear(CanvasContext.DirtyFlagsObservable, OnChanged, AllianceSectionContext.DirtyFlagsConsts.ALLIANCE_PROFILE);
        _permissionsScroller.ClearAndGenerateContents(this, AlliancePermissionListWidgetContext.All(AllianceManager.Instance.AllianceSettings));
    }

    protected override void AboutToHide()
    {
        _dropDown.OnSelectedOptionChangeEvent -= OnSegmentationDropdownChanged;
        _membersList.ReleaseDataContext();
        _permissionsScroller.ClearContents();
    }

    /// <summary>Leads from the panel back to the list, and from the list out.</summary>
    protected override bool OnBackButtonClicked()
    {
        if (SectionID.Alliance_Permission.IsCurrent)
            _animator.SetTrigger(_animatorInfoHide);
        else
            CanvasContext.CurrentSortIndex = (int)MemberRankBy.Rank;
        return true;
    }

    void InitialiseDropdowns()
    {
        _assignedDropdownOptions = LocalPlayer.May(AlliancePermission.AddUser) ? _options.Append(_lastOnlineOption).ToArray() : _options;
        // The last one goes with the right to invite.
        if (CanvasContext.CurrentSortIndex >= _assignedDropdownOptions.Count)
            CanvasContext.CurrentSortIndex = (int)MemberRankBy.Rank;
        _memberRankBy = (MemberRankBy)CanvasContext.CurrentSortIndex;
        _dropDown.SetOptions(_assignedDropdownOptions, CanvasContext.CurrentSortIndex);
        _dropDown.OnSelectedOptionChangeEvent += OnSegmentationDropdownChanged;
    }

    void OnSegmentationDropdownChanged(int selectedOptionIndex, int sourceIndex)
    {
        if (selectedOptionIndex < 0)
            return;

        _dropDown.SetTitle(((GenericButtonContext)_assignedDropdownOptions[selectedOptionIndex]!).MainTextContext);
        CanvasContext.CurrentSortIndex = selectedOptionIndex;
        if (_memberRankBy != (MemberRankBy)selectedOptionIndex)
        {
            _memberRankBy = (MemberRankBy)selectedOptionIndex;
            RefreshMemberList();
        }
    }

    void RefreshMemberList()
    {
        if (CanvasContext.Profile is not { Members.Count: > 0 } profile)
            return;
        _membersList.BindDataContext(this, new AllianceMemberListWidgetContext
        {
            Profile = profile,
            IsMemberPage = true,
            Sort = _memberRankBy < MemberRankBy.Max ? (SortCriteria)(_memberRankBy + 1) : SortCriteria.SortByNone
        });
        _membersList.RefreshAppearance();
    }

    void OnInfoButtonClicked()
    {
        if (!SectionID.Alliance_Members.IsCurrent)
            return;
        _animator.SetTrigger(_animatorInfoShow);
        SectionID.Alliance_Permission.Enter();
    }

    void AllianceMemberRankChangedEventHandler(AllianceRank member) => RefreshMemberList();
    void OnLocalAllianceSynced(AllianceProfile profile) => RefreshMemberList();

    void OnChanged(int flags)
    {
        InitialiseDropdowns();
        RefreshMemberList();
    }
}
