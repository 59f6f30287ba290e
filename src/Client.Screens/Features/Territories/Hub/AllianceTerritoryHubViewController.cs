using System.Collections;

namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>What one's alliance has among the stars: its territories, and its bank.</summary>
public class AllianceTerritoryHubViewController : AllianceSectionViewController<AllianceSectionContext>
{
    enum LoadingStatus { Loading, Loaded, Failed }

    static readonly int ShowHash = NameHash.Of("ShowTrigger");
    static readonly int EntryPointHash = NameHash.Of("TabSectionVisibility.EntryPoint");
    static readonly int ShowTabHash = NameHash.Of("TabSectionVisibility.ShowTrigger");
    static readonly int HideTabHash = NameHash.Of("TabSectionVisibility.HideTrigger");

    [Stored] TabBarViewController _tabBarViewController;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _questionMarkButton;
    [Stored] Animator _animator;

    /// <summary>Seconds in which the old tab goes.</summary>
    [Stored] float _fadeoutDelayTime = 0.35f;

    readonly AnimatorParameterInfo _loadingStatus = new("LoadingStatus");
    readonly HyperlinkedInfoPopupContext _infoPopupContext = new();
    TerritoryHubTab _activeTab = TerritoryHubTab.None;
    Routine? _tabChange;

    /// <summary>The open tab has what it shows.</summary>
    public void LoadingComplete()
    {
        SetStatus(LoadingStatus.Loaded);
        _animator.SetTriggerSafe(ShowTabHash);
    }

    protected override void AboutToShow()
    {
        Hear(ref _tabBarViewController.DidChangeSelectedTabEvent, OnTabChosen);
        Hear(ref _infoPopupContext.LinkClickedEvent, OrvexApp.Follow);
        OnClick(_infoButton, ShowInfo);
        OnClick(_questionMarkButton, Explain);
        ShowTab((TerritoryHubTab)CanvasContext.SelectedTabIndex);
    }

    protected override void AboutToHide() => StopChange();

    static void Explain() => FleetsManager.Instance.TriggerTutorialSlides();

    void ShowInfo() => Popups.ShowInfoBoxWithHyperlinks(_infoPopupContext);

    void OnTabChosen(int tab, object? data)
    {
        if ((TerritoryHubTab)tab == _activeTab)
            return;

        StopChange();
        _tabChange = StartRoutine(Change((TerritoryHubTab)tab));
    }

    IEnumerator Change(TerritoryHubTab tab)
    {
        _animator.SetTriggerSafe(HideTabHash);
        SetStatus(LoadingStatus.Loading);
        yield return _fadeoutDelayTime;
        _tabChange = null;
        ShowTab(tab);
    }

    void ShowTab(TerritoryHubTab tab)
    {
        var texts = Orvex.TerritoryCapture.TerritoryCaptureManager.Instance.Texts;
        _activeTab = tab;
        switch (tab)
        {
            case TerritoryHubTab.Emissary:
                _infoPopupContext.SetupTitle(texts.TerritoryHubInfoTitleContext, texts.TerritoryHubInfoBodyContext);
                break;
            case TerritoryHubTab.Bank:
                _infoPopupContext.SetupTitle(texts.AllianceBankInfoTitleContext, texts.AllianceBankInfoBodyContext);
                break;
            default:
                Debug.LogErrorFormat("Unsupported TerritoryHubTab {0}", tab);
                _activeTab = TerritoryHubTab.Emissary;
                break;
        }

        _animator.SetIntegerSafe(EntryPointHash, (int)_activeTab);
        LoadingComplete();
    }

    void SetStatus(LoadingStatus status)
    {
        _animator.SetIntegerSafe(_loadingStatus.ParameterNameHash, (int)status);
        _animator.SetTriggerSafe(ShowHash);
    }

    void StopChange()
    {
        if (_tabChange != null)
            StopRoutine(_tabChange);
        _tabChange = null;
    }
}
