using static Vantro.Orvex.Alliances.AllianceSectionContext;

namespace Vantro.Orvex.Alliances;

/// <summary>The alliances that are friends or enemies, and how many more there may be.</summary>
public class AllianceDiplomacyListViewController : ViewController<AllianceSectionContext>
{
    static readonly int _isLoadingParameter = NameHash.Of("IsLoading");
    static readonly int _diplomacyListHasEntriesParameter = NameHash.Of("HasDiplomacy");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _list;
    [Stored] GenericButtonWidget _infoButton;

    /// <summary>Leads to all the other alliances.</summary>
    [Stored] GenericButtonWidget _findButton;
    [Stored] MessageBoxContext _allianceInfoMessageContext;
    [Stored] TextLocalizer _limitLabel;

    readonly LocaleTextContext _limitLabelDefaultContext = new("diplomacy_slots", "alliances");
    readonly LocaleTextContext _limitLabelMaxxedContext = new("diplomacy_slot_numbers", "alliances");

    protected override void OnDidBindCanvasContext()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnContextReactiveEventCallback, DirtyFlagsConsts.LOADING_STATE | DirtyFlagsConsts.DIPLOMACY);
        OnClick(_infoButton, ShowInfo);
        OnClick(_findButton, Find);
        UpdateDiplomacyLimitText();
    }

    protected override void AboutToShow() => UpdateAllianceDiplomacyList();

    protected override void AboutToHide() => _list.ClearContents();

    void OnContextReactiveEventCallback(int flags)
    {
        if (!CanvasContext.IsPreparingData)
            UpdateAllianceDiplomacyList();
    }

    void UpdateDiplomacyLimitText()
    {
        var (count, slots) = (CanvasContext.DiplomaticAlliancesList?.Count ?? 0, AllianceManager.Instance.GetAllianceConfig()?.MaximumDiplomaticRelationshipSlots ?? 0);
        _limitLabel.SetContext(new LocaleTextContext(count < slots ? _limitLabelDefaultContext : _limitLabelMaxxedContext) { TextParameters = [count, slots] });
    }

    void UpdateAllianceDiplomacyList()
    {
        UpdateDiplomacyLimitText();
        var list = CanvasContext.DiplomaticAlliancesList;
        _animator.SetBool(_isLoadingParameter, list == null);
        _animator.SetBool(_diplomacyListHasEntriesParameter, list is { Count: > 0 });
        if (list is { Count: > 0 })
            _list.ClearAndGenerateContents(this, list);
        else
            _list.ClearContents();
    }

    void ShowInfo() => MessageBox.Show(_allianceInfoMessageContext);

    static void Find() => SectionID.Alliance_Join.Enter();
}
