using System.Collections;

namespace Vantro.Orvex.Consumables;

/// <summary>The frame of the boosts' screen: its tabs, how one gives way to the next, and what boosts are.</summary>
public class ConsumablesViewController : ViewController<ConsumablesSectionContext>
{
    static readonly int EntryPointParameter = NameHash.Of("TabSectionVisibility.EntryPoint");
    static readonly int ShowParameter = NameHash.Of("TabSectionVisibility.ShowTrigger");
    static readonly int HideParameter = NameHash.Of("TabSectionVisibility.HideTrigger");

    [Stored] TabBarViewController _tabBarViewController;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] Animator _animator;
    [Stored] float _fadeoutDelayTime = 0.2f;
    [Stored] ConsumableLocaleSettings _localeSettings;

    readonly GenericInfoPopupContext _infoPopupContext = new();
    Routine? _tabLoadingRoutine;
    ConsumableTab _activeTab;

    protected override void AboutToShow()
    {
        Hear(ref _tabBarViewController.DidChangeSelectedTabEvent, DidChangeSelectedTabEventHandler);
        OnClick(_infoButton, InfoClicked);
        DisplayTabContent(CanvasContext.SelectedTab);
    }

    protected override void AboutToHide() => StopRoutine(_tabLoadingRoutine);

    void DidChangeSelectedTabEventHandler(int index, object? tab)
    {
        StopRoutine(_tabLoadingRoutine);
        _tabLoadingRoutine = StartRoutine(ChangeTab((ConsumableTab)index));
    }

    IEnumerator ChangeTab(ConsumableTab tab)
    {
        if (tab != _activeTab)
        {
            _animator.SetTrigger(HideParameter);
            yield return _fadeoutDelayTime;
        }

        DisplayTabContent(tab);
    }

    void DisplayTabContent(ConsumableTab tab)
    {
        _activeTab = tab;
        var (title, words) = _localeSettings.InfoOf(tab);
        _infoPopupContext.SetupTitle(title, words);
        _animator.SetInteger(EntryPointParameter, (int)tab);
        _animator.SetTrigger(ShowParameter);
    }

    void InfoClicked() => Popups.ShowInfoBox(_infoPopupContext);
}
