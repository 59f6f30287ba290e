using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Factions;

/// <summary>One faction after the other: who speaks for it, what it thinks of the player, and what it sells for that.</summary>
public class FactionsStoreViewController : ViewController<ShopSectionContext>
{
    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");

    [Stored] TabBarViewController _factionsTabController;
    [Stored] Animator _mainAnimator;

    /// <summary>Seconds until another faction comes.</summary>
    [Stored] float _fadeoutDelayTime = 0.5f;
    [Stored] FactionsStoreCharacterDisplayer _characterDisplayer;
    [Stored] FactionsStoreProgressDisplayer _progressDisplayer;
    [Stored] FactionsStoreBackgroundDisplayer _backgroundDisplayer;
    [Stored] FactionsStoreLockedFactionDisplayer _lockedFactionDisplayer;
    [Stored] TextLocalizer _storeTitleText;
    [Stored] LocaleTextContext _factionNameUpperContext = new("faction_name_{0}", FactionsLocaleSettings.FactionsStaticCategory) { OverrideBaseIdentifier = true };
    [Stored] GenericButtonWidget _infoButton;
    [Stored] MessageBoxContext _infoMessageContext;
    [Stored] TextLocalizer _storeBlurbText;
    [Stored] ShopListScrollerViewController _shopScrollerController;
    [Stored] MessageBoxContext _unableToLoadMessageBoxContext;
    [Stored] GenericButtonWidget _factionComparisonButton;
    [Stored] GenericButtonWidget _factionResearchButton;
    [Stored] GenericButtonWidget _factionGalaxyButton;

    /// <summary>Leads to the map, where one meets a faction.</summary>
    [Stored] GenericButtonWidget _unmetFactionButton;
    [Stored] FactionBuffListViewController _factionBuffListController;

    readonly object[] _name = new object[1];
    List<FactionsData> _followed = [];
    bool _isStandingChanged;
    bool _isMet;
    Routine? _tabLoadingRoutine;
    ResearchTreeSpec? _researchTree;

    protected override void OnCreated()
    {
        base.OnCreated();
        _factionNameUpperContext.IdentifierParameters = _name;
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref ShopEvents.BundlesStateChangedEvent, BundlesStateChangedEventHandler);
        _factionBuffListController.BindDataContext(this, new FactionStoreBuffsListContext());
        Hear(ref _factionsTabController.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        _factionsTabController.BindDataContext(this, CanvasContext);

        HalvanePlatform.LeaveErrorReportingBreadcrumb("Setting CanvasContext FactionStoreViewController");
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb("Releasing CanvasContext FactionStoreViewController");
        StopLoading();
    }

    protected override void AboutToShow()
    {
        OnClick(_infoButton, OnInfoClicked);
        OnClick(_factionComparisonButton, OnComparisonClicked);
        OnClick(_factionResearchButton, OnResearchClicked);
        OnClick(_factionGalaxyButton, OnGalaxyClicked);
        OnClick(_unmetFactionButton, OnUnmetFactionClicked);
        _followed = [.. CanvasContext.Extensions.Factions];
        _followed.ForEach(faction => faction.OnDataUpdated += OnStandingChanged);

        var wanted = CanvasContext.Extensions.Factions.FindIndex(faction => faction.ID == CanvasContext.Extensions.JumpToFactionID);
        var start = wanted >= 0 ? wanted : CanvasContext.SelectedTabIndex;
        _factionsTabController.TabBar.SelectElement(start);
        LoadTab(start, false);
    }

    protected override void AboutToHide()
    {
        StopLoading();
        _backgroundDisplayer.ResetLoading();
        _backgroundDisplayer.ClearSprite(true);

        _characterDisplayer.ResetLoading();
        _followed.ForEach(faction => faction.OnDataUpdated -= OnStandingChanged);
    }

    /// <summary>The player's fleets go on fighting meanwhile. All factions tell at once that one of them has changed.</summary>
    protected override void OnUpdate()
    {
        if (!_isStandingChanged || CanvasContext == null)
            return;

        _isStandingChanged = false;
        if (CanvasContext.SelectedFactionData is { RefId: { } names } chosen)
        {
            if (chosen.Discovered == _isMet)
                ShowStanding(chosen, names);
            else
                LoadTab(CanvasContext.SelectedTabIndex, true);
        }

        foreach (var (tab, faction) in (CanvasContext.DataTabs ?? Array.Empty<GenericButtonContext>()).Cast<GenericButtonContext>().Zip(_followed))
            tab.AdditionalTextContext = FactionsDirector.StandingOf(faction);
        _factionsTabController.TabBar.Instances.OfType<FactionTabWidget>().ToList().ForEach(static tab => tab.RefreshAppearance());
    }

    /// <summary>Null for a faction without one.</summary>
    public static ResearchTreeSpec? GetResearchTreeSpec(FactionSpec? faction) =>
        faction == null ? null : SpecManager.Instance.GetResearchTreeSpecs()?.FirstOrDefault(tree => tree.Id == faction.ResearchTreeId);

    public void RefreshFactionsDisplay()
    {
        if (CanvasContext.SelectedFactionData is not { RefId: { } names } faction)
            return;

        _isMet = faction.Discovered;
        if (_isMet)
            _characterDisplayer.SetFactionsCharacter(faction);
        else
            _characterDisplayer.ClearFactionsCharacter();

        ShowStanding(faction, names);
        _name[0] = names.LocaId;
        _storeTitleText.SetTextParameters(LocaleUtilities.Localize(_factionNameUpperContext, false, false));
        _backgroundDisplayer.SetFactionsBackground(faction);
        _lockedFactionDisplayer.UpdateFactionLockedScreen(faction);
        _factionBuffListController.UpdateFactionData(faction);
        ShowWaysOut(faction);
    }

    /// <summary>Nobody speaks for a faction that the player hasn't met.</summary>
    public FactionsStoreLoadingState GetCombinedFactionAssetLoadingState(FactionsData faction)
    {
        var character = faction.Discovered ? _characterDisplayer.GetCharacterLoadingState() : FactionsStoreLoadingState.Loaded;
        var place = _backgroundDisplayer.LoadingStatus;
        if (character == FactionsStoreLoadingState.LoadingFailed || place == SpriteResourceLoadingStatus.Failed)
            return FactionsStoreLoadingState.LoadingFailed;
        return character == FactionsStoreLoadingState.Loaded && place == SpriteResourceLoadingStatus.Loaded ? FactionsStoreLoadingState.Loaded : FactionsStoreLoadingState.Loading;
    }

    public void DisplayLoadingFailureMessage()
    {
        _mainAnimator.SetIntegerSafe(LoadingStatus, (int)FactionsStoreLoadingState.LoadingFailed);
        _unableToLoadMessageBoxContext.OnSelection = static _ => SectionManager.GoBack();
        _unableToLoadMessageBoxContext.ShowInTurn();
    }

    void OnStandingChanged() => _isStandingChanged = true;

    void ShowStanding(FactionsData faction, IdRefs names)
    {
        _progressDisplayer.RefreshUIWithSelectedFactionData(faction);
        _storeBlurbText.SetIdentifierParams(names.LocaId, faction.CurrentTierSpec?.IdRefs.LocaId ?? 0);
    }

    void OnDidChangeSelectedTab(int index, object? data) => LoadTab(index, true);

    void BundlesStateChangedEventHandler(List<Bundle> bundles)
    {
        if (bundles.Exists(static bundle => bundle != null) && canvasController != null)
            canvasController.RefreshAppearance();
    }

    void LoadTab(int newTabIndex, bool waitForFadeout)
    {
        StopLoading();
        _tabLoadingRoutine = StartRoutine(Load(newTabIndex, waitForFadeout));
    }

    void StopLoading()
    {
        if (_tabLoadingRoutine != null)
            StopRoutine(_tabLoadingRoutine);
        _tabLoadingRoutine = null;
    }

    IEnumerator Load(int newTabIndex, bool waitForFadeout)
    {
        _mainAnimator.SetIntegerSafe(LoadingStatus, (int)FactionsStoreLoadingState.Loading);
        if (waitForFadeout)
            yield return _fadeoutDelayTime;

        CanvasContext.SelectedFactionIdx = newTabIndex;
        CanvasContext.SelectedTabIndex = newTabIndex;
        _shopScrollerController.RefreshScrollerContents();
        RefreshFactionsDisplay();

        while (CanvasContext.SelectedFactionData is { } faction)
        {
            switch (GetCombinedFactionAssetLoadingState(faction))
            {
                case FactionsStoreLoadingState.Loaded:
                    canvasController.RefreshAppearance();
                    _mainAnimator.SetIntegerSafe(LoadingStatus, (int)FactionsStoreLoadingState.Loaded);
                    yield break;
                case FactionsStoreLoadingState.LoadingFailed:
                    DisplayLoadingFailureMessage();
                    yield break;
            }

            yield return null;
        }
    }

    void ShowWaysOut(FactionsData faction)
    {
        var tree = faction.Discovered && faction.Spec!.ResearchTreeId >= 0 ? GetResearchTreeSpec(faction.Spec) : null;
        _researchTree = tree is { Type: (int)ResearchTreeType.Standard } && LocalPlayer.Profile?.Level >= tree.ViewLevel ? tree : null;
        _factionResearchButton.SetShown(_researchTree != null);
        _factionGalaxyButton.SetShown(faction.Discovered && faction.ID == FactionIDConsts.WaveDefenseFactionId && WaveDefenseManager.Instance.GetFirstValidWaveDefenseSystemId() >= 0);
    }

    void OnInfoClicked() => MessageBox.Show(_infoMessageContext);

    static void OnComparisonClicked() => Popups.ShowFactionComparisonListViewController(FactionsManager.Instance.PrimaryFactionsData.ToList());

    void OnResearchClicked()
    {
        Hub.ResearchManager.ResearchContext.SelectedTree = _researchTree;
        SectionID.Research_TreeView.Enter(Hub.ResearchManager.ResearchContext);
    }

    void OnUnmetFactionClicked() => FactionsManager.ShowNearestStar(CanvasContext.SelectedFactionData?.ID ?? 0);

    static void OnGalaxyClicked() =>
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(WaveDefenseManager.Instance.GetFirstValidWaveDefenseSystemId()), System.Numerics.Vector3.Zero, false, false, ZoomLevels.Near);
}
