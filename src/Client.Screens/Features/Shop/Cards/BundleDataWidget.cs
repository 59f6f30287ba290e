using System;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// The card of an offer: what is inside, what it costs, and whether it can be had. What it looks like in each state is up to its animators; each part of it
/// may be left out.
/// </summary>
public partial class BundleDataWidget : Widget<Bundle>, IDataContextProvider, IScrollerElementVisibilityChecker
{
    const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;

    /// <summary>More don't fit on a card.</summary>
    const int ThingsShown = 5;

    static readonly int BundleState = NameHash.Of("BundleState"), ButtonState = NameHash.Of("ButtonState"), IsSpecial = NameHash.Of("IsSpecial"), IsFree = NameHash.Of("IsFree"),
        HasExpiryTimer = NameHash.Of("HasExpiryTimer"), HasCooldownTimer = NameHash.Of("HasCooldownTimer"), HasDiscount = NameHash.Of("HasDiscount"), HasPrices = NameHash.Of("HasPrices"), ShowView = NameHash.Of("ShowViewButton"),
        ShowLimits = NameHash.Of("ShowPurchaseLimits"), ShowMaximum = NameHash.Of("ShowMaxPurchases"), IsTrade = NameHash.Of("IsTrade"), Rarity = NameHash.Of("Rarity");

    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _count;

    /// <summary>There is more than one of the only thing inside.</summary>
    [Stored] SceneObject _pile;
    [Stored] TextLocalizer _purchaseLimitsAmount;

    /// <summary>How often it can be had, when nobody counts what is left.</summary>
    [Stored(Optional = true)] TextLocalizer? _maxPurchasesAmount;
    [Stored(Optional = true)] GenericButtonWidget? _button;

    /// <summary>Opens the offer to look inside.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _auxiliaryViewButton;
    [Stored] ChestImage _chestImage;
    [Stored] ImageDownloader _liveOpsImage;

    /// <summary>What one thing is made of, or traded for.</summary>
    [Stored(Optional = true)] ImageSelector? _tradedFor;

    /// <summary>How much of that for one.</summary>
    [Stored(Optional = true)] TextLocalizer? _tradedAmount;

    /// <summary>A shelf whose offers always have the game's own pictures.</summary>
    [Stored(Optional = true)] string? _shopIgnoredForLiveOpsImage;
    [Stored] TextLocalizer _marketingMessage;

    /// <summary>How much more it brings than the same price does elsewhere.</summary>
    [Stored] TextLocalizer _discountText;

    /// <summary>Tells what the only thing inside is for, when nothing is written about the offer.</summary>
    [Stored] InventoryItemInfoWidget _backupItemDisplay;

    /// <summary>Where there is room for it. Elsewhere <see cref="_infoTooltipTrigger"/> tells it.</summary>
    [Stored] TextLocalizer _description;

    /// <summary>What the offer boasts of, or else the first things inside.</summary>
    [Stored(Optional = true)] BaseListContainer? _showcaseItems;
    [Stored] TimerWidget _expiryTimerWidget;
    [Stored] TimerWidget _cooldownTimerWidget;
    [Stored] Animator _animator;
    [Stored(Optional = true)] NotificationPipWidgetHelper? _pipWidget;
    [Stored] ShopRequirementsWidget _requirementsWidget;
    [Stored(Optional = true)] InventoryTooltipTriggerWidget? _invTooltip;

    /// <summary>The marketing text tells how many of these the player has.</summary>
    [Stored] long _limiterItemId;

    /// <summary>Serves offers whose things fly to their places at once. Cards in a list share that of the list.</summary>
    [Stored(Optional = true)] FlyByRewardsController? _rewardsController;
    [Stored(Optional = true)] TooltipTrigger? _infoTooltipTrigger;

    /// <summary>What one, ten or a hundred of it cost, when there is a choice.</summary>
    [Stored(Optional = true)] BaseListContainer? _prices;

    /// <summary>The player hasn't seen it yet.</summary>
    [Stored(Optional = true)] NewFlagWidget? _newFlag;

    ItemState _currentState;
    BundleButtonType _buttonType;
    BundleButtonType _shownButtonType;
    GenericButtonContext? _buttonContext;
    BundleGroupConfig _groupConfig = BundleGroupConfig.InvalidGroup;
    bool _buttonStateDirty;
    bool _arePricesShown;
    ShopListScrollerViewController? _scrollerController;

    /// <summary>What there is to show.</summary>
    [Flags]
    public enum ItemState
    {
        None = 0, Highlighted = 2, LegendOn = 4, ExpiryTimerOn = 8, RemoteImage = 32, Showcase = 256, HasBanner = 512, ShowViewButton = 1024, ShowMaxPurchases = 2048, ShowItemRarity = 4096,
        CooldownTimerOn = 16384, ShowPurchaseLimits = 65536
    }

    public BundleButtonType ButtonActionType => _buttonType;

    /// <summary>Whoever looks at a card is told of it once in a visit.</summary>
    public bool RequiresVisibilityUpdate => m_context != null && _scrollerController != null && !_scrollerController.HasBundleBeenReported(m_context.BundleId);

    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;
    bool IsGift => m_context.IsGift;
    FlyByRewardsController? Flights => _rewardsController?.IsSetup() == true ? _rewardsController : _scrollerController != null ? _scrollerController.RewardsController : null;
    bool FliesOut => Flights?.IsSetup() == true && m_context?.AnimationOnClaimType == AnimationOnClaimType.Flyout;

    bool IsIn(params ReadOnlySpan<ShopCategory> categories) => categories.Contains((ShopCategory)m_context.Category);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            RefreshAppearance();
    }

    public bool Is(ItemState state) => Is(state, _currentState);
    public bool Is(ItemState state, ItemState stateToTest) => (state & stateToTest) != 0;

    /// <summary>The list that holds the card.</summary>
    public ShopListScrollerViewController? GetScrollerController() => m_provider is BundleWidget cell ? cell.ScrollerController : null;

    public void HandleVisibilityChange(bool visible)
    {
        if (visible && RequiresVisibilityUpdate)
            _scrollerController!.ReportBundleImpression(m_context.BundleId, m_context.ExternalId);
    }

    /// <summary>What the button does may change with the offer.</summary>
    public void RefreshButton()
    {
        _buttonType = EvaluateButtonType();
        _animator.SetIntegerSafe(ButtonState, (int)_buttonType);
        _buttonStateDirty = true;
    }

    public virtual ItemState EvaluateState()
    {
        if (m_context.BundleType == BundleType.Invalid)
            return ItemState.None;

        var offer = m_context;
        var isReady = offer.CurrentState == Shop.BundleState.Ready;
        var isMixed = offer.AllContents.Count > 1 || offer.IsThereDynamicContent;
        var isSingle = !isMixed && offer.StaticItems.Count > 0;
        return If(ItemState.RemoteImage, offer.Metadata?.AssetFilename is { Length: > 0 } and not "None")
            | If(ItemState.LegendOn, offer.BundleType != BundleType.Loot)
            | If(ItemState.ExpiryTimerOn, offer.ExpiryTimerData != null && isReady)
            | If(ItemState.CooldownTimerOn, offer.CooldownTimerData is { } cooldown && cooldown.TimerState != TimerStates.Complete)
            | If(ItemState.ShowViewButton, isMixed)
            | If(ItemState.ShowItemRarity, isSingle)
            | If(ItemState.ShowPurchaseLimits, offer.Amount >= 1 && offer.PurchasesRemaining >= 0 && isReady)
            | If(ItemState.ShowMaxPurchases, offer.Amount > 1 && offer.PurchasesRemaining < 0 && isReady)
            | If(ItemState.Highlighted, offer.IsSpecial)
            | If(ItemState.HasBanner, offer.Hinting?.Popularity == true)
            | If(ItemState.Showcase, offer.ShowcaseItems.Count > 0);

        static ItemState If(ItemState state, bool isOn) => isOn ? state : ItemState.None;
    }

    public BundleButtonType EvaluateButtonType()
    {
        if (m_context is not { } offer)
            return BundleButtonType.None;
        if (offer.BundleType == BundleType.Loot)
            return offer.Amount > 0 ? BundleButtonType.Claim : BundleButtonType.None;
        if (offer.BundleType == BundleType.Alliance)
            return BundleButtonType.Claim;
        if (offer.CurrentState != Shop.BundleState.Ready)
            return BundleButtonType.None;

        // There is nothing to think about.
        if (IsGift && offer.CurrencyType == CurrencyType.Virtual)
            return BundleButtonType.Claim;
        if (_groupConfig.IsRefiningCategory())
            return BundleButtonType.OpenRefineryShowcase;
        return _groupConfig.Category == ShopCategory.Factions || _groupConfig.Category == ShopCategory.Chests || _groupConfig.Category == ShopCategory.Sarnith
            ? GetButtonTypeBasedOnContents()
            : BundleButtonType.VirtualShowcase;
    }

    public BundleButtonType GetButtonTypeBasedOnContents() =>
        m_context.CurrencyType == CurrencyType.Virtual ? SwitchVirtualType(m_context.StaticItems.Count + m_context.GiftItems.Count) : BundleButtonType.VirtualShowcase;

    /// <summary>What has one price is bought here; where there is something to choose, the offer is opened.</summary>
    public BundleButtonType SwitchVirtualType(int totalContentCount) => m_context.RollCosts switch
    {
        null => totalContentCount < 2 ? BundleButtonType.VirtualPrice : BundleButtonType.VirtualShowcase,
        [] => BundleButtonType.Claim,
        [{ BundleCost.CurrentCost.Cost.Amount: 0 }] => BundleButtonType.Claim,
        [_] => BundleButtonType.VirtualPrice,
        _ => BundleButtonType.VirtualShowcase
    };
}
