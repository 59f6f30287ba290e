using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Vantro.Orvex.Combat;

namespace Vantro.Orvex.Shop;

/// <summary>One offer from close by: all that is inside and how likely it is, and a button for each price.</summary>
public partial class ShopShowcaseViewController : ViewController<ShopSectionContext>
{
    /// <summary>A companion lasts for a month of days.</summary>
    const int CompanionDays = 30;

    static readonly int TwoColumnLayout = NameHash.Of("TwoColumnLayout"), HasOneThing = NameHash.Of("HasOneThing"), IsCrate = NameHash.Of("IsCrate");

    [Stored(Optional = true)] BundleDataLocaleSettings? _bundleDataLocale;
    [Stored] TextLocalizer _rewardsTitle;
    [Stored] GenericButtonWidget _chanceInfoButtonWidget;
    [Stored] BundleDataWidget _bundleWidget;

    /// <summary>A crate as it opens later on. Anything else is a drawing.</summary>
    [Stored] RenderTextureWidget _crate;

    /// <summary>Drawn anew when the player's resources change.</summary>
    [Stored] SceneObject _resourcesContainer;
    [Stored] BaseListContainer _bundleContents;
    [Stored] BaseListContainer _bundleContentsLeft;
    [Stored] BaseListContainer _bundleContentsRight;
    [Stored] BackButtonViewController _backButton;
    [Stored] GenericButtonWidget _purchaseMinButton;
    [Stored] GenericButtonWidget _purchaseMidButton;
    [Stored] GenericButtonWidget _purchaseMaxButton;

    /// <summary>Asks how many.</summary>
    [Stored] GenericButtonWidget _purchaseCustomButton;
    [Stored] MessageBoxContext _infoMessageBoxContext;

    /// <summary>Shows the same of a crate with pictures.</summary>
    [Stored] GenericLoadAndShowUI _chances;
    [Stored] MessageBoxContext _missingBundleMessageBoxContext;
    [Stored] Animator _animator;
    [Stored(Optional = true)] FlyByRewardsController? _rewardsController;

    readonly LocaleTextContext _oddsInfoTitleTextContext = new("odds_info_title", BundleDataLocaleSettings.ShopCategoryKey);
    readonly LocaleTextContext _infoPopupOddsTextContext = new("info_popup_odds", BundleDataLocaleSettings.ShopCategoryKey);
    readonly LocaleTextContext _infoPopupDescriptionWithOddsTextContext = new("info_popup_description_with_odds", BundleDataLocaleSettings.ShopCategoryKey);
    readonly LocaleTextContext[] _buttonTextContexts = [new(), new(), new()];

    /// <summary>Boosts that would end when what the offer brings begins.</summary>
    readonly List<(EntitySlot Slot, ConsumableSpec New)> _consumablesToBeReplaced = [];

    bool _isRefining;
    Bundle? _targetBundle;
    Bundle? _targetSecondaryBundle;

    BundleDataLocaleSettings Texts => _bundleDataLocale != null ? _bundleDataLocale : BundleDataLocaleSettings.SharedSettings;
    string TargetId => _targetBundle!.BundleId.ToString(CultureInfo.InvariantCulture);
    Action[] BuyActions => [OnBuyMin, OnBuyMid, OnBuyMax];
    GenericButtonWidget?[] BuyButtons => [_purchaseMinButton, _purchaseMidButton, _purchaseMaxButton];
    static ConsumableManager Consumables => ConsumableManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        _targetBundle = m_context.TargetBundleOverride ?? m_context.TargetBundle;
        _targetSecondaryBundle = m_context.TargetSecondaryBundle;
        if (_targetBundle == null)
        {
            Debug.LogError("[ShopShowcaseViewController] Missing target bundle");
            ShowTargetBundleError();
            return;
        }

        ShowContents();
        Hear(m_context.DirtyFlagsObservable, OnContextReactiveEventHandler, ShopSectionContext.Elements.TargetBundle);
        Hear(_targetBundle.DirtyFlagsObservable, TargetBundleReactiveEventHandler);
        Hear(_targetSecondaryBundle?.DirtyFlagsObservable, TargetBundleReactiveEventHandler);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _crate.Drop();
        _consumablesToBeReplaced.Clear();
        _purchaseCustomButton.SetShown(false);
    }

    protected override void AboutToShow()
    {
        if (_targetBundle == null)
            return;

        _isRefining = SectionID.Shop_Refining_Showcase.IsCurrent;
        Hear(ref _backButton.OnBackButtonClicked, BackButtonClick);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, ResourcesChangedEventHandler);
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"[ShopShowcaseViewController] Setup bundle: {TargetId}");
        ShowRewardsTitle();
        _chanceInfoButtonWidget.SetShown(CanvasContext.HasOddsInfo || CanvasContext.HasDescription);
        OnClick(_chanceInfoButtonWidget, ShowInfoPopup);

        SetupButtons();
        _bundleWidget.Present(this, _targetBundle);
        var crate = AssetDefinition.Find<StoryboardDefinition>(_targetBundle.Metadata?.AssetId ?? "")?.Crate is { IsEmpty: false } model ? new ModelRenderTextureContext(model) : null;
        _crate.Present(this, crate);
        _animator.SetBoolSafe(IsCrate, crate != null);
        _animator.SetBoolSafe(TwoColumnLayout, _targetSecondaryBundle != null);
        _animator.SetBoolSafe(HasOneThing, _targetSecondaryBundle == null && _targetBundle.AllContents.Count == 1);
    }

    protected override void AboutToHide()
    {
        StopFollowingPurchase();
        _bundleWidget.Drop();
        for (var i = 0; i < BuyActions.Length; i++)
        {
            if (BuyButtons[i] != null)
                BuyButtons[i]!.UnsubscribeFromOnClick(BuyActions[i]);
        }

        DownloadCacheManager.ReleasePictures();
    }

    public bool BackButtonClick()
    {
        PostTap(TargetId, "back", 0);
        return true;
    }

    /// <summary>What it is, and how likely each thing is.</summary>
    public void ShowInfoPopup()
    {
        if (CrateFind.In("bundle/odds_finds_{0}", _targetBundle!.BundleId) is { Count: > 0 } finds)
        {
            _chances.LoadAndShowWithContext(new OfferChances(OfTarget(_infoMessageBoxContext.TitleContext), CanvasContext.HasDescription ? OfTarget(Texts.DescriptionLabel) : null, finds));
            return;
        }

        string[] parts = [.. Parts()];
        if (parts.Length == 0)
            return;

        var popup = SettingsAsset.Create<MessageBoxContext>();
        popup.Copy(_infoMessageBoxContext);
        popup.TitleContext.IdentifierParameters = [TargetId];
        popup.DescriptionContext = new LocaleTextContext(_infoPopupDescriptionWithOddsTextContext) { ForceLocalizeParams = true, TextParameters = [parts[0], parts.ElementAtOrDefault(1) ?? ""] };
        MessageBox.Show(popup);

        IEnumerable<string> Parts()
        {
            if (CanvasContext.HasDescription)
                yield return Localise(OfTarget(Texts.DescriptionLabel));
            if (CanvasContext.HasOddsInfo)
                yield return Localise(new LocaleTextContext(_infoPopupOddsTextContext) { ForceLocalizeParams = true, TextParameters = [_oddsInfoTitleTextContext, OfTarget(Texts.OddsInfo)] });
        }

        static string Localise(LocaleTextContext text) => LocaleUtilities.Localize(text, true, false);
    }

    public void ShowTargetBundleError()
    {
        _missingBundleMessageBoxContext.OnSelection = static _ => SectionManager.GoBack();
        MessageBox.Show(_missingBundleMessageBoxContext);
    }

    LocaleTextContext OfTarget(LocaleTextContext text) => new(text) { IdentifierParameters = [TargetId] };

    void ShowContents()
    {
        var contents = Shown(_targetBundle!);
        _consumablesToBeReplaced.Clear();
        foreach (var element in contents)
        {
            if (WillItemAutoReplaceExistingConsumable(element.Element, out var slot))
                _consumablesToBeReplaced.Add((slot!, element.Element.ConsumableSpec!));
        }

        if (_targetSecondaryBundle == null)
        {
            Fill(_bundleContents, contents);
            return;
        }

        Fill(_bundleContentsLeft, contents);
        Fill(_bundleContentsRight, BundleElement.GetBundleElementsAmountMultiplied(Shown(_targetSecondaryBundle), CompanionDays));

        static IReadOnlyList<BundleElement> Shown(Bundle bundle)
        {
            BundleElement.GetBundleElementsExcludingFilter([.. bundle.AllContents], ShowInInventoryRule.Hidden, out var shown);
            return shown;
        }

        void Fill(BaseListContainer? list, IReadOnlyList<BundleElement> elements)
        {
            if (list != null)
                list.ClearAndGenerateContents(this, elements.ToList());
        }
    }

    void ShowRewardsTitle()
    {
        if (!_isRefining)
            _rewardsTitle.SetContext(_targetBundle!.DynamicItemCount < 1 ? Texts.GuaranteedReward : Texts.PossibleRewardsContext);
        else if (_targetBundle!.RollCosts.FirstOrDefault() is { } price)
            _rewardsTitle.SetContext(new LocaleTextContext(Texts.RefinementOutputContext) { TextParameters = [price.BundleCost.CurrentCost.Cost.Amount] });
    }

    void OnContextReactiveEventHandler(int dirtyFlags)
    {
        if (m_context.TargetBundle != _targetBundle && m_context.TargetBundleOverride != _targetBundle)
            ShowTargetBundleError();
    }

    /// <summary>Prices, contents or what is left may be others now.</summary>
    void TargetBundleReactiveEventHandler(int dirtyFlags)
    {
        if ((dirtyFlags & Bundle.DirtyFlagsConsts.OFFER) != 0)
            ShowContents();
        SetupButtons();
    }

    void ResourcesChangedEventHandler(PlayerResources resources) => canvasController.RefreshAppearance(_resourcesContainer);

    void PostTap(string id, string button, long amount) => AnalyticsSystem.PostTap(canvasController.SceneObject.Name, id, button, amount);
}
