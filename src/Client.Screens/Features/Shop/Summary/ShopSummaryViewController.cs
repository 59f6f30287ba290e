using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>All that came out of the crates so far, and what to do next: open another one, all of them, buy as many again, or go on.</summary>
public class ShopSummaryViewController : ViewController<ShopSectionContext>
{
    /// <summary>One lock for all buttons, from a press until the player is elsewhere.</summary>
    const int ButtonCategory = (int)GameEvents.SHOP_CINEMATIC_READY;
    const int ButtonIdentifier = 1;
    const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;

    const string OpenAllButtonKey = "open_all_button";
    const string ContinueButtonKey = "continue_button";
    const string OpenNextButtonKey = "open_next_button";

    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] SmartScrollerGrid _dynamicItemsList;
    [Stored] TextLocalizer _openedChestsNumber;

    [Stored] Animator _room;
    [Stored] GenericButtonWidget _leftScreenOpenChestButton;
    [Stored] GenericButtonWidget _middleScreenOpenChestButton;
    [Stored] GenericButtonWidget _rightScreenOpenChestButton;

    /// <summary>Whose offers can be bought again from here.</summary>
    [Stored] ShopCategory[] _supportedRepurchaseCategories = [];
    [Stored] GenericButtonWidget _repurchaseButton;
    [Stored] BackButtonViewController _backButtonViewController;

    CachedService<OfficerService> _officers;
    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);
    bool _isRemote;
    bool _ignoreContextUpdate;
    int _purchasedChests;

    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;

    /// <summary>The back key presses the first that can be seen.</summary>
    (GenericButtonWidget Button, Action Press)[] BackButtonOrder =>
        [(_leftScreenOpenChestButton, OpenAllChestsButtonClick), (_middleScreenOpenChestButton, OnNextOrContinueButtonClick), (_rightScreenOpenChestButton, OnOpenNextButtonClick)];

    int ClosedChests => CanvasContext?.AllItemsList?.Count ?? 0;
    bool IsLootStack => CanvasContext?.TargetBundle is { Amount: > 0 } bundle && bundle.BundleType == BundleType.Loot;
    bool HasClosedChests => IsLootStack || ClosedChests > 0;

    /// <summary>Only what can be had as often as one likes, at the price that was paid.</summary>
    public static bool CanShowRepurchaseButton(Bundle? bundle, ShopCategory[] categories) =>
        bundle is { Amount: <= 0, PurchasesRemaining: < 0, CooldownTimerData: null } && bundle.CurrencyType == CurrencyType.Virtual && bundle.CurrentState == BundleState.Ready
        && categories.Contains((ShopCategory)bundle.Category) && (bundle.ExpiryTimerData is not { } expiry || expiry.RemainingTime > TimeSpan.Zero);

    /// <returns>-1 when so many can't be bought at once.</returns>
    public static int GetBundleRollIndex(Bundle? bundle, int quantity)
    {
        for (var i = 0; i < bundle?.RollCosts.Count; i++)
        {
            if (bundle.RollCosts[i].Quantity == quantity)
                return i;
        }

        return -1;
    }

    protected override void AboutToShow()
    {
        _ignoreContextUpdate = false;
        if (CanvasContext is { } context)
        {
            _purchasedChests = context.PurchasedChestsNumber;
            context.DirtyFlagsObservable.Subscribe(OnContextUpdatedEventCallback);
        }

        InitButton(_leftScreenOpenChestButton, Texts.SummaryOpenAllButtonContext, OpenAllChestsButtonClick);
        InitButton(_middleScreenOpenChestButton, Texts.SummaryDoneButtonContext, OnNextOrContinueButtonClick);
        InitButton(_rightScreenOpenChestButton, Texts.SummaryOpenNextButtonContext, OnOpenNextButtonClick);
        _repurchaseButton.SetShown(false);
        Hear(ref _backButtonViewController.OnBackButtonClicked, OnBackButtonClickedHandler);
        UpdateTarget();
        OnContextUpdatedEventCallback(ShopSectionContext.Elements.Everything);
    }

    protected override void AboutToHide()
    {
        CanvasContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdatedEventCallback);
        ReleaseButton(_leftScreenOpenChestButton, OpenAllChestsButtonClick);
        ReleaseButton(_middleScreenOpenChestButton, OnNextOrContinueButtonClick);
        ReleaseButton(_rightScreenOpenChestButton, OnOpenNextButtonClick);
        ReleaseButton(_repurchaseButton, OnRepurchaseBundle);
        ClearShopEvents();
        SemaphoreManager.ClearSemaphore(PurchaseCategory);
        SemaphoreManager.ClearSemaphore(ButtonCategory, ButtonIdentifier);
        foreach (var item in (CanvasContext?.FlattenedItemsList ?? []).Concat(CanvasContext?.CurrentItemsList ?? []))
            item.ShownInShopSummary(_officers.Required);
    }

    void OnContextUpdatedEventCallback(int flags)
    {
        if (_ignoreContextUpdate)
        {
            _ignoreContextUpdate = false;
            return;
        }

        if ((flags & ShopSectionContext.Elements.TargetBundle) != 0)
            UpdateTarget();
        if ((flags & ShopSectionContext.Elements.ContentList) == 0)
            return;
        PopulateSummary();

        // What was bought again and has no cards to show is listed here at once.
        if (!Sections.IsSectionChangeInProgress)
            SemaphoreManager.ClearSemaphore(ButtonCategory, ButtonIdentifier);
    }

    void UpdateTarget() => _isRemote = CanvasContext?.TargetBundle is { } bundle && bundle.BundleType != BundleType.Loot;

    void PopulateSummary()
    {
        UpdateItemsList();
        SetupButtons();
        SetOpenedChestsNumber();
    }

    void UpdateItemsList()
    {
        _filteredRewards.Clear();
        InventoryItem.GetItemsExcludingFilter(CanvasContext?.FlattenedItemsList, ShowInInventoryRule.Hidden, ref _filteredRewards);
        foreach (var item in _filteredRewards)
        {
            item.ClearJustUnlockedFlag();
            item.ShownInShopSummary(_officers.Required);
        }

        // The best comes first; lucky finds before that, as the list lets so many of the first ones fly in.
        _filteredRewards = [.. _filteredRewards.OrderByDescending(static item => item.Jackpot).ThenByDescending(static item => (int)item.Rarity.Value)];
        _room.ShineFor(_filteredRewards);
        _dynamicItemsList.ClearAndGenerateContents(this, _filteredRewards, CanvasContext?.JackpotCount ?? 0);
    }

    void SetupButtons()
    {
        foreach (var (button, _) in BackButtonOrder)
            button.SetShown(false);
        _repurchaseButton.SetShown(false);

        if (_isRemote && HasClosedChests)
        {
            if (Texts.SummaryOpenAllButtonContext.MainTextContext is { } openAll)
                _leftScreenOpenChestButton.OverrideTextContext(new LocaleTextContext(openAll) { TextParameters = [(long)ClosedChests] });
            _leftScreenOpenChestButton.SetShown(true);
            _rightScreenOpenChestButton.SetShown(true);
            return;
        }

        _middleScreenOpenChestButton.SetShown(true);
        TryShowRepurchaseButton();
    }

    /// <summary>Goods that lay in no crate just come. Presents are nothing that the player has opened, and a mission is found elsewhere.</summary>
    void SetOpenedChestsNumber()
    {
        var hasMission = _filteredRewards.Exists(static item => item.ItemType == InventoryItemType.InventoryMissionAccess);
        if (hasMission || CanvasContext is { TargetBundle: null })
        {
            _openedChestsNumber.SetShown(true);
            _openedChestsNumber.SetContext(new LocaleTextContext(hasMission ? "mission_came" : "presents_came", "chests") { OverrideBaseIdentifier = true });
            return;
        }

        _openedChestsNumber.SetShown(CanvasContext?.TargetBundle is not { IsThereDynamicContent: false } bundle || bundle.BundleType != BundleType.SoftCurrency);
        var opened = _purchasedChests - ClosedChests;
        _openedChestsNumber.SetContext(new LocaleTextContext(_purchasedChests == 1 || opened == 1 ? Texts.OpenedChestsNumberSingular : Texts.OpenedChestsNumberPlural) { TextParameters = [opened] });
    }

    void TryShowRepurchaseButton()
    {
        if (CanvasContext?.TargetBundle is not { } bundle || !CanShowRepurchaseButton(bundle, _supportedRepurchaseCategories)
            || GetBundleRollIndex(bundle, QuantityAgain(bundle)) is not (>= 0 and var price))
            return;

        ShopShowcaseViewUtils.ConfigureButton(_repurchaseButton, price, bundle, ShopShowcaseViewUtils.GetVirtualButtonContext(bundle, price, Texts, false), OnRepurchaseBundle, null);
        _repurchaseButton.OverrideAppearance(ButtonAppearanceType.Secondary);
        _repurchaseButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ButtonCategory, ButtonIdentifier);
    }

    /// <summary>As many as before. Whatever is sold in any number has only the price of one.</summary>
    int QuantityAgain(Bundle bundle) =>
        bundle.IsThereDynamicContent ? _purchasedChests : CanvasContext is { OrderedQuantity: var ordered } && GetBundleRollIndex(bundle, (int)ordered) >= 0 ? (int)ordered : 1;

    void OpenAllChestsButtonClick()
    {
        Report(OpenAllButtonKey);
        DoOpenNext(true);
    }

    void OnOpenNextButtonClick() => DoOpenNext(false);

    void OnNextOrContinueButtonClick()
    {
        if (_isRemote && HasClosedChests)
            DoOpenNext(false);
        else
            DoContinue();
    }

    void DoOpenNext(bool flatten)
    {
        if (!flatten)
            Report(OpenNextButtonKey);
        if (CanvasContext is not { } context || !context.Owner.TryOpenNext(flatten))
        {
            DoContinue();
            return;
        }

        // What it changed is shown at once.
        _ignoreContextUpdate = !IsLootStack;
        PopulateSummary();
    }

    void DoContinue()
    {
        Report(ContinueButtonKey);
        SemaphoreManager.RaiseSemaphore(ButtonCategory, ButtonIdentifier);
        DownloadCacheManager.ReleasePictures();

        // Goes on also right after the arrival, as after quick taps through the cards: nobody would end the lock.
        var goesOn = TryGetNextSection(out var next, out var argument) ? next.Enter(argument) : SectionManager.GoBack(force: true);
        if (!goesOn)
            SemaphoreManager.ClearSemaphore(ButtonCategory, ButtonIdentifier);
    }

    /// <summary>Whoever has bought what opens something sees it open.</summary>
    bool TryGetNextSection(out SectionID next, out object? argument)
    {
        (next, argument) = (SectionID.ZDummyTerminator, null);
        var seasons = TournamentManager.Instance.GetActiveBattlePasses();
        foreach (var thing in CanvasContext?.TargetBundle?.Content?.Static?.Items ?? [])
        {
            if (seasons.FirstOrDefault(season => season.UnlockResourceData?.ID.ToString(CultureInfo.InvariantCulture) == thing.Id) is { } opened)
            {
                TournamentManager.Instance.SetUnlockRevealFlag(true);
                (next, argument) = (SectionID.BattlePass_Main, opened);
                return true;
            }

            if (TreasuryManager.Instance.UnlockReveal && thing.Id == TreasuryManager.DesealingRodIdToCheck)
            {
                next = SectionID.Treasury;
                return true;
            }
        }

        return false;
    }

    void OnRepurchaseBundle()
    {
        if (CanvasContext?.TargetBundle is not { } bundle)
            return;

        ShopEvents.PurchaseStartedEvent += OnPurchaseStartedEventHandler;
        if (!CanvasContext.Owner.TryPurchaseChest(bundle, (uint)QuantityAgain(bundle)))
            ClearShopEvents();
    }

    void OnPurchaseStartedEventHandler(Bundle bundle)
    {
        ShopEvents.PurchaseStartedEvent -= OnPurchaseStartedEventHandler;
        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompletedEventHandler;
        ShopEvents.PurchaseFailedEvent += OnPurchaseFailedEventHandler;
        SemaphoreManager.RaiseSemaphore(ButtonCategory, ButtonIdentifier);
    }

    void OnPurchaseCompletedEventHandler(Bundle bundle)
    {
        ClearShopEvents();
        _repurchaseButton.OverrideInteractable(false);
    }

    void OnPurchaseFailedEventHandler(Bundle bundle, PurchaseFailureReason reason, GSError? error)
    {
        ClearShopEvents();
        SemaphoreManager.ClearSemaphore(ButtonCategory, ButtonIdentifier);
    }

    void ClearShopEvents()
    {
        ShopEvents.PurchaseStartedEvent -= OnPurchaseStartedEventHandler;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEventHandler;
        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailedEventHandler;
    }

    bool OnBackButtonClickedHandler()
    {
        if (!SemaphoreManager.IsActive(ButtonCategory, ButtonIdentifier))
            Array.Find(BackButtonOrder, static way => way.Button.SceneObject.ActiveSelf).Press?.Invoke();
        return true;
    }

    void Report(string button)
    {
        var bundle = CanvasContext?.TargetBundle;
        var count = bundle == null ? 0 : IsLootStack ? bundle.Amount : ClosedChests;
        AnalyticsSystem.PostTap(canvasController.Name, bundle?.Id.ToString(CultureInfo.InvariantCulture) ?? "", button, count);
    }

    static void InitButton(GenericButtonWidget button, GenericButtonContext words, Action action)
    {
        button.SemaphoreButtonListener.SetSemaphoreIdentifiers(ButtonCategory, ButtonIdentifier);
        button.SubscribeToOnClick(action);
        button.OverrideTextContext(words.MainTextContext);
        button.SetShown(false);
    }

    static void ReleaseButton(GenericButtonWidget button, Action action)
    {
        button.UnsubscribeFromOnClick(action);
        button.ClearTextContext();
        button.ReleaseDataContext();
        button.SetShown(false);
    }
}
