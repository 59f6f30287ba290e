using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Missions;

/// <summary>What stands around the list: the title, the tabs, and what the chosen mission pays.</summary>
public partial class MissionContext
{
    static readonly PipTypeFilter[] _pipTypes = [PipType.Missions, PipType.AwayTeams, PipType.Dailies, PipType.FieldTrainingAll];

    readonly BoxedInt _missionCountValue = new();
    readonly LocaleTextContext _title = new();
    readonly LocaleTextContext _narrative = new();
    readonly List<GenericButtonContext> _tabContexts = [];
    InternalRewardContainer _internalRewardContainer = new(DirtyFlagsConsts.CURRENT_REWARDS, DirtyFlagsConsts.ALL_REWARDS, ShopSceneManager.SummaryScreenSortingFunction);

    LocaleTextContext ITitle.Title => _title;
    LocaleTextContext ITitle.Narrative => _narrative;

    public List<InventoryItem>? CurrentItemsList => _internalRewardContainer.CurrentItemsList;
    public List<InventoryItem> CurrentItemsListSorted => _internalRewardContainer.CurrentItemsListSorted;
    public List<List<InventoryItem>> AllItemsList => _internalRewardContainer.AllItemsList;

    public IList DataTabs => _tabContexts;
    public int Pip => 0;
    public PipTypeFilter[] Pips => _pipTypes;
    public InputAction?[] ShortcutInputActions { get; private set; } = [];

    public int SelectedTabIndex { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.SELECTED_SECTION); }

    /// <summary>The title gets the number of missions.</summary>
    bool IMutableTitle.SetupTitle(LocaleTextContext? title, LocaleTextContext? narrative)
    {
        _title.ValueCopy(title);
        _title.TextParameters = [_missionCountValue];
        _narrative.ValueCopy(narrative);
        return true;
    }

    public void FlattenList() => DirtyFlagsObservable.SetFlag(_internalRewardContainer.FlattenList(false));

    public bool PopList(ref List<InventoryItem>? poppedList)
    {
        DirtyFlagsObservable.SetFlag(_internalRewardContainer.PopList(ref poppedList, false));
        return true;
    }

    /// <summary>Chooses the mission, and shows what it pays.</summary>
    public bool TryUpdateReward(IMission mission, List<InventoryItem> rewards)
    {
        if (!ReferenceEquals(mission, SelectedMission))
            Raise(_missionContainer.TrySetCurrentElement(mission));
        return _internalRewardContainer.SetAllItemsList(rewards) != 0;
    }

    void SetTabs(LocaleTextContext[] headings, List<InputAction?>? shortcuts)
    {
        foreach (var heading in headings)
            _tabContexts.Add(new GenericButtonContext { MainTextContext = heading, LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true });
        ShortcutInputActions = new InputAction?[headings.Length];
        shortcuts?.CopyTo(ShortcutInputActions);
    }
}
