using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Alliances.AllianceSectionContext;

namespace Vantro.Orvex.Alliances;

/// <summary>Where members of the alliance gather for an attack, and who gathers against them.</summary>
public class AllianceArmadasViewController : AllianceSectionViewController<AllianceSectionContext>
{
    static readonly int IsLoading = NameHash.Of("IsLoading");
    static readonly int Tab = NameHash.Of("Tab");
    static readonly int ArmadaAvailable = NameHash.Of("ArmadaAvailable");

    public enum AllianceArmadasTabOptions
    {
        AttackingArmadas, DefendingArmadas
    }

    [Stored] Animator _animator;
    [Stored] TabBarViewController _tabBar;
    [Stored] SmartScroller _list;
    [Stored] ArmadaGroupSettings _groups;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] LocaleTextContext _infoTitle = new();
    [Stored] LocaleTextContext _info = new();
    [Stored] LocaleTextContext _threatsTitle = new();
    [Stored] LocaleTextContext _threats = new();

    /// <summary>The groups stand in the order in which armadas come.</summary>
    List<IGroupingData> Groups => [.. _groups.GroupSettings.Select(static group => new ArmadaGroup(group)).OrderBy(static group => group.SortingOrder)];

    protected override void OnDidBindCanvasContext()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnContextChanged, DirtyFlagsConsts.LOADING_STATE | DirtyFlagsConsts.ARMADAS | DirtyFlagsConsts.SELECTED_TAB);
        OnClick(_infoButton, ShowInfo);
    }

    protected override void AboutToShow()
    {
        Hear(ref _tabBar.DidChangeSelectedTabEvent, OnTabSelected);
        UpdateList();
    }

    protected override void AboutToHide() => _list.ClearContents();

    void OnContextChanged(int flags)
    {
        if (!CanvasContext.IsPreparingData)
            UpdateList();
    }

    void UpdateList()
    {
        var armadas = CanvasContext.Armadas;
        _animator.SetIntegerSafe(Tab, CanvasContext.SelectedTabIndex);
        _animator.SetBoolSafe(IsLoading, armadas == null);
        _animator.SetBoolSafe(ArmadaAvailable, armadas is { Count: > 0 });
        if (armadas is { Count: > 0 })
            _list.ClearAndGenerateContents(this, armadas, GroupFunction.GroupList(armadas, Groups));
        else
            _list.ClearContents();
    }

    void OnTabSelected(int index, object? source) =>
        (index == (int)AllianceArmadasTabOptions.AttackingArmadas ? SectionID.Alliance_Armadas : SectionID.Alliance_Armadas_Threats).Enter();

    void ShowInfo()
    {
        var isAttacking = CanvasContext.SelectedTabIndex == (int)AllianceArmadasTabOptions.AttackingArmadas;
        MessageBox.Show(isAttacking ? MessageBoxContext.Message(_infoTitle, _info) : MessageBoxContext.Message(_threatsTitle, _threats));
    }
}
