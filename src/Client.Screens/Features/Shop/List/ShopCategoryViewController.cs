/*
 * Builds a tab for each shelf whose conditions hold, and keeps the selected tab, the marks for new
 * things and the shop context in step. AboutToShow fills the list first and only then listens to
 * the context. A press writes the new group to the context, and the context's change flags lead to
 * OnContextUpdateEventCallback, which repaints, selects and reports the opening.
 * _previousBundleGroup holds the shelf whose marks are cleared on the next press, or when the
 * screen hides for a section that isn't a place of an offer. If the shop fails to start, a message
 * leads back.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>The tabs above the offers: one for each shelf that the player may see.</summary>
public class ShopCategoryViewController : ViewController<ShopSectionContext>, IRefreshHandler, ISelectRequestHandler<BundleGroupConfig>
{
    [Stored(Optional = true)] BundleDataLocaleSettings? _bundleDataLocale;
    [Stored] SelectableList _categoryList;
    [Stored] ScrollView _scrollRect;

    /// <summary>Whoever opens a shelf has seen what is new on it. No shop of ours asks for this: the shelf for artifacts is there only as long as its offers are new.</summary>
    [Stored] bool _clearFlagsOnCategorySelection;

    /// <summary>Whoever goes there comes back to the shelf.</summary>
    static readonly SectionID[] s_placesOfAnOffer =
        [SectionID.Shop_Bundle_List, SectionID.Shop_Showcase, SectionID.Shop_Reveal, SectionID.Shop_Summary, SectionID.Shop_Refining_Bucket_List, SectionID.Shop_Refining_Showcase];

    /// <summary>
    /// A condition that has no entry here doesn't hide a shelf: RefreshCategoryList takes it as
    /// met.
    /// </summary>
    readonly Dictionary<SpawnUiCondition, ISpawnUiCondition> _allPossibleConditions = new()
    {
        [SpawnUiCondition.PcCurrencyOnly] = new PcCurrencyOnlyCondition(), [SpawnUiCondition.ShowAmalgam] = new ShowAmalgamCondition(),
        [SpawnUiCondition.ShowArtifactRefining] = new ShowArtifactRefiningCondition()
    };

    /// <summary>
    /// Written on show and at the end of a press. A press can't read it from the context instead,
    /// which by then has been given the new shelf.
    /// </summary>
    BundleGroupConfig _previousBundleGroup;
    Action<IRefreshHandler>? _aboutToRefreshEventDelegates;
    Action<IRefreshHandler>? _didRefreshEventDelegates;

    public event Action<IRefreshHandler>? AboutToRefreshEvent
    {
        // Taking the handler off before adding it keeps it in the list once: adding A to [A, B]
        // gives [B, A], not [A, B, A]. Taking off one that isn't there changes nothing.
        add => _aboutToRefreshEventDelegates = _aboutToRefreshEventDelegates - value + value;
        remove => _aboutToRefreshEventDelegates -= value;
    }

    public event Action<IRefreshHandler>? DidRefreshEvent
    {
        add => _didRefreshEventDelegates = _didRefreshEventDelegates - value + value;
        remove => _didRefreshEventDelegates -= value;
    }

    BundleDataLocaleSettings Texts => _bundleDataLocale != null ? _bundleDataLocale : BundleDataLocaleSettings.SharedSettings;
    IEnumerable<BundleGroupConfigWidget> Tabs => (_categoryList.Instances ?? []).OfType<BundleGroupConfigWidget>();
    static PipManager Pips => Hub.PipManager;

    protected override void AboutToShow()
    {
        Hear(ref ShopEvents.ShopStateChangedEvent, HandleShopStateChange);
        Hear(ref ShopEvents.ShopInitialisationSuccessEvent, OnStoreInitialisation);
        if (CanvasContext is not { } context)
            return;

        _previousBundleGroup = context.BundleGroup;
        RefreshCategoryList();
        context.DirtyFlagsObservable.Subscribe(OnContextUpdateEventCallback);
        TellOpened();
        SnapToSelectedElement();
    }

    protected override void AboutToHide()
    {
        CanvasContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdateEventCallback);
        if (!s_placesOfAnOffer.Contains(Hub.SectionManager.Activation.NextSection))
            Forget(_previousBundleGroup);
    }

    public void RefreshCategoryList()
    {
        if (CanvasContext is not { } context || context.SupportedBundleGroups == null)
            return;

        // Without a list of conditions the comparison is null != false, which is true, so the
        // shelf is shown. With conditions, one known condition that evaluates to false is enough
        // to leave it out.
        var offered = context.SupportedBundleGroups.Cast<BundleGroupConfig>()
            .Where(group => group.UISpawnConditions?.TrueForAll(condition => !_allPossibleConditions.TryGetValue(condition, out var known) || known.Evaluate()) != false);
        _categoryList.ClearAndGenerateContents(this, offered.ToList());
        RefreshCategorySelection();
    }

    public void RefreshCategorySelection()
    {
        if (CanvasContext is { } context && context.SupportedBundleGroups != null)
            _categoryList.SelectElement((object)context.SupportedBundleGroups.GetBundleGroupForCategory(context.ShopCategory));
        // Runs also without a context or groups, so that listeners still hear of the refresh.
        RefreshAppearance();
    }

    /// <summary>Brings the open tab into sight.</summary>
    public void SnapToSelectedElement()
    {
        var index = 0;
        // Turns the tab's index into a share of the way: of 5 tabs, index 2 gives 2 / 4 = 0.5 and
        // index 4 gives 1. The cast prevents whole-number division, and Max keeps the divisor from
        // being 0. A group that has no tab leaves the scroll where it is.
        if (_categoryList.TryGetIndex(CanvasContext.BundleGroup, ref index))
            _scrollRect.HorizontalPosition = index < 1 ? 0 : (float)index / Math.Max(1, _categoryList.Count - 1);
    }

    public void RefreshAppearance()
    {
        _aboutToRefreshEventDelegates?.Raise(this);
        foreach (var tab in Tabs)
        {
            tab.Selected = tab.Context.Category == CanvasContext?.ShopCategory;
            tab.RefreshAppearance();
        }

        _didRefreshEventDelegates?.Raise(this);
    }

    public bool RequestSelect(IDataContextReceiver trigger, BundleGroupConfig context)
    {
        OnCategoryButtonClick(context);
        return true;
    }

    public void OnCategoryButtonClick(BundleGroupConfig targetBundleGroup)
    {
        // A press may come in the frame in which the screen goes.
        if (CanvasContext is not { } context)
            return;

        context.BundleGroup = targetBundleGroup;
        // Pressing the tab that is already open clears its marks too, since the two groups aren't
        // compared.
        Forget(_previousBundleGroup);
        _previousBundleGroup = targetBundleGroup;
    }

    /// <summary>What was new on a shelf is old when the player leaves it.</summary>
    static void Forget(BundleGroupConfig left)
    {
        if (left.Category == ShopCategory.Gacha)
            Pips.GetTypeManager<GachaPipManager>()?.ClearPips();
        if (left.Category == ShopCategory.Consumables)
            Pips.GetTypeManager<ConsumablesPipManager>()?.ClearPips();

        // Who has looked at all of the refinery hasn't seen each thing.
        if (left.Category == ShopCategory.Refining || Pips.GetTypeManager<RefineryCanAffordPipManager>() is not { } refinery)
            return;
        // Only shelves that the refinery manager counts are cleared. The tab for the whole
        // refinery has returned above, so leaving it keeps these marks.
        foreach (var shelf in left.Shelves.Where(refinery.IsCategoryRelevant))
            refinery.ClearPipsByShopCategory(shelf);
    }

    /// <summary>Any answer leads back.</summary>
    public void BackButtonClick(MessageBox.ButtonResult result) => BackButtonClick();

    public void BackButtonClick()
    {
        DownloadCacheManager.ReleasePictures();
        SectionManager.GoBack();
    }

    void OnContextUpdateEventCallback(int flags)
    {
        // Rebuilding the list also renews its selection, but an opening is reported only if the
        // current group changed. With both flags set the list is rebuilt first, so that the
        // selection below works on the new tabs.
        if ((flags & ShopSectionContext.Elements.SupportedGroups) != 0)
            RefreshCategoryList();
        if ((flags & ShopSectionContext.Elements.CurrentGroup) == 0)
            return;

        canvasController.RefreshAppearance();
        RefreshCategorySelection();
        TellOpened();
    }

    void TellOpened()
    {
        var category = CanvasContext.ShopCategory;
        if (_clearFlagsOnCategorySelection)
            ShopSceneManager.Instance.ClearFlags(category);
        // The report is about the shelf and not about an offer, so the name is empty and the id is
        // -1.
        Hub.AnalyticsSystem.PostStoreEvent(AnalyticsTarget.Halvane, "open_shop", category.Key, "", -1);
    }

    void HandleShopStateChange(CurrencyTypeMask currencies) => RefreshAppearance();

    void OnStoreInitialisation(bool success)
    {
        if (success)
            return;

        SemaphoreManager.ClearSemaphore((int)GameEvents.SHOP_UI_LOAD);
        var error = MessageBoxContext.Message(Texts.ShopBundlesNetworkErrorTitle, Texts.ShopBundlesNetworkErrorMessage);
        (error.TitleDecorMode, error.ButtonColorMode, error.OnSelection) = (MessageBox.TitleDecorMode.Error, MessageBox.ButtonColorMode.Green, BackButtonClick);
        MessageBox.Show(error);
    }
}
