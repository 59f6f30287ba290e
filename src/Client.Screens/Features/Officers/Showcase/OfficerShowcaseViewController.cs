using System;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Officers;

/// <summary>
/// One officer before the stage: who they are, what they can do, and what the next step brings and costs. A tab for each kind of step; an officer
/// who hasn't joined yet has none, but says what is missing. Requests go through <see cref="OfficerActionViewController"/>.
/// </summary>
public class OfficerShowcaseViewController : ViewController<OfficerInventorySectionContext>
{
    const int NoTab = -1;

    static readonly int LevelUpTrigger = NameHash.Of("LevelUpTrigger");
    static readonly int PromoteTrigger = NameHash.Of("PromoteTrigger");
    static readonly int Idle = NameHash.Of("Idle");
    static readonly int Deployed = NameHash.Of("Deployed");

    /// <summary>What each tab does for the officer.</summary>
    static readonly ActionType[] Steps = [ActionType.Upgrade, ActionType.Promote, ActionType.UpgradeTrait];

    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];

    /// <summary>The plate below the officer's figure.</summary>
    [Stored] OfficerInfoWidget _plate;
    [Stored] OfficerWidget _officerWidget;
    [Stored] OfficerStatsWidget _statsWidget;

    /// <summary>How many recommendations there are: of those until the officer joins, and of those until the next rank.</summary>
    [Stored] Widget[] _shardBars = [];

    /// <summary>The rank as it is shown for a moment when it is new.</summary>
    [Stored] Widget[] _newRank = [];

    /// <summary>How far the officer can rise at the present rank.</summary>
    [Stored(Optional = true)] Widget? _levelBar;
    [Stored] BaseListContainer _traits;

    /// <summary>Marks on the tabs whose step could be taken.</summary>
    [Stored] Image[] _arrowIcons = [];
    [Stored] Color _affordable = Color.White;
    [Stored] Color _tooDear = Color.White;
    [Stored] Animator _animator;
    [Stored] OfficerNewFlagClearerWidget _newFlagClearer;

    /// <summary>Patrons have no part in it.</summary>
    [Stored(Optional = true)] TotalOfficerLevelWidget? _totalOfficerLevelWidget;

    /// <summary>Keeps the officer's figure in memory as long as it is on view.</summary>
    [Stored] ResourceLoadListener _resourceLoadListener;

    Officer? Selected => CanvasContext?.CurrentInventoryItem?.Officer;

    protected override void AboutToShow()
    {
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.AutoSelect = AutoSelectTab;
        Hear(ref _tabBar.SelectedElementChangedEvent, OnTabChosen);
        Hear(CanvasContext.DirtyFlagsObservable, OnContextUpdated, InventorySectionContext.DirtyFlags.Selection);
        foreach (var (what, listener) in Listeners)
            what.Subscribe(listener);
        _totalOfficerLevelWidget.SetShown(TotalOfficerLevelContext.IsNeeded);
        _totalOfficerLevelWidget.Present(this, new TotalOfficerLevelContext());
        ShowOfficer();
    }

    protected override void AboutToHide()
    {
        foreach (var (what, listener) in Listeners)
            what.Unsubscribe(listener);
        _resourceLoadListener.Clear(release: true);
        _totalOfficerLevelWidget.Drop();
        if (CanvasContext == null)
            return;

        (CanvasContext.OfficerTabOverride, CanvasContext.OwnedResources) = (_tabBar.SelectedIndex, null);
        foreach (var part in (Widget?[])[_plate, _officerWidget, _statsWidget, _newFlagClearer, _levelBar, .. _shardBars, .. _newRank])
            part.Drop();
    }

    (GameEvents What, GameEventCallback Listener)[] Listeners =>
    [
        (GameEvents.OFFICERS_LEVEL_UP_SUCCESS, OnLevelUp), (GameEvents.OFFICERS_PROMOTE_SUCCESS, OnPromotion),
        (GameEvents.OFFICERS_TRAIT_LEVEL_UP_SUCCESS, OnStep), (GameEvents.SHOP_CONVERTED_RESOURCES, OnResourcesConverted)
    ];

    void OnContextUpdated(int flags)
    {
        CanvasContext.OfficerTabOverride = NoTab;
        ShowOfficer();
    }

    void ShowOfficer()
    {
        var officer = Selected;
        // What is celebrated is the rank of the officer before.
        _animator.Play(Idle, _animator.LayerIndex("PromoteTrigger"));
        foreach (var part in (Widget[])[_plate, _officerWidget, _statsWidget, .. _newRank])
            part.Present(this, officer);
        _newFlagClearer.Present(this, CanvasContext.CurrentInventoryItem);
        _resourceLoadListener.Set(officer == null ? null : OfficerShowcaseStoryboard.LookOf(officer), release: true);
        _animator.SetBoolWrapper(Deployed, officer?.AssignedFleet?.IsDeployed == true);
        _tabBar.Interactable = officer != null && officer.State != OfficerState.Locked;
        _tabBar.ResetSelection();
        ShowProgress();
        ShowArrows();
        ShowTab(_tabBar.SelectedIndex);
    }

    /// <summary>Whoever comes back finds the tab that was open.</summary>
    int AutoSelectTab() => Selected is not { } officer || officer.State == OfficerState.Locked ? NoTab
        : CanvasContext.OfficerTabOverride != NoTab ? CanvasContext.OfficerTabOverride
        : TabToBeginWith(officer);

    /// <summary>What can be done now comes first, then what the officer waits for.</summary>
    static int TabToBeginWith(Officer officer)
    {
        foreach (var tab in (ReadOnlySpan<int>)[1, 0, 2])
            if (IsPossible(officer, tab) && officer.CanAffordActionCosts(Steps[tab]))
                return tab;
        return officer.CanBePromoted() || officer.Level >= officer.RankModel.MaxLevel && officer.CurrentRank < officer.OverallMaxRank ? 1 : 0;
    }

    static bool IsPossible(Officer officer, int tab) =>
        Steps[tab] == ActionType.Upgrade ? officer.Level < officer.RankModel.MaxLevel
        : Steps[tab] == ActionType.Promote ? officer.CanBePromoted()
        : !officer.CheckAllTraitsMaxedOut() && (officer.CheckHasUpgradableTrait() || officer.CheckHasRequiredRank());

    void OnTabChosen(int index, object? tab) => ShowTab(index);

    void ShowTab(int tab)
    {
        CanvasContext.OwnedResources = tab == NoTab ? null : Selected?.GetActionCost(Steps[tab])?.Select(static cost => cost.Owned).OfType<ResourceData>().ToList();
        CanvasContext.UpdateResourceList(CanvasContext.OwnedResources, PlayerResourcesManager.Instance.GetMainHardCurrency());
    }

    void ShowProgress()
    {
        var officer = Selected;
        _levelBar.Present(this, officer?.GetStat(StatType.Level));
        foreach (var bar in _shardBars)
            bar.Present(this, officer?.Progress);
        _traits.ClearAndGenerateContents(this,
            officer is { HasTraits: true, TraitRequirements: { } traits } ? traits.Select((_, index) => new OfficerTraitsDataContext(officer, index)).ToList() : []);
    }

    void ShowArrows()
    {
        var officer = Selected is { State: not OfficerState.Locked } one ? one : null;
        for (var tab = 0; tab < Steps.Length; tab++)
        {
            var canPay = officer?.CanAffordActionCosts(Steps[tab]) == true;
            var isShown = officer != null && IsPossible(officer, tab) && (canPay || Steps[tab] != ActionType.UpgradeTrait);
            _arrowIcons[tab].SceneObject.SetActive(isShown);
            if (isShown)
                _arrowIcons[tab].Color = canPay ? _affordable : _tooDear;
        }
    }

    void OnLevelUp(HashedGameEvent what, object? officer) => OnStep(officer, LevelUpTrigger);
    void OnPromotion(HashedGameEvent what, object? officer) => OnStep(officer, PromoteTrigger);
    void OnStep(HashedGameEvent what, object? officer) => OnStep(officer, null);
    void OnResourcesConverted(HashedGameEvent what, object? data) => ShowArrows();

    void OnStep(object? officer, int? trigger)
    {
        if (!ReferenceEquals(officer, Selected))
            return;

        if (trigger is { } pulse)
            _animator.SetTriggerWrapper(pulse);
        canvasController.RefreshAppearance();
        ShowProgress();
        ShowArrows();
        ShowTab(_tabBar.SelectedIndex);
    }
}
