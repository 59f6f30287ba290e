/*
 * Draws the card from the bound offer. Binding sets up what depends on the offer, such as its
 * group, its list and its buttons. SetWidgetData then works out _currentState and _buttonType, and
 * the Show and Set methods read these two instead of judging the offer anew. Two flags save work
 * between draws: _buttonStateDirty forces the button to be written again, and _arePricesShown
 * keeps the price list until ShowThings resets it. Release ends the purchase following, drops the
 * parts and resets the state.
 */
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What the card tells.</summary>
public partial class BundleDataWidget
{
    protected override void OnDidBindContext()
    {
        _groupConfig = new BundleGroupConfig(m_context.Category, m_context.CurrencyType, false);
        // A provider of another kind leaves the field as it is, which is null after a release.
        _scrollerController = m_provider switch { BundleWidget cell => cell.ScrollerController, ShopListScrollerViewController list => list, _ => _scrollerController };
        _requirementsWidget.Present(this, m_context.ShopRequirements);
        ShowThings();
        SubscribeToButtons();
        // Without this, a new offer with the same button type would keep the label or price of the
        // last one.
        _buttonStateDirty = true;
    }

    protected override void OnAboutToReleaseContext()
    {
        // The purchase handlers read m_context, so they must not be called once the offer is gone.
        StopFollowingPurchase();
        foreach (var part in (Widget?[])[_requirementsWidget, _expiryTimerWidget, _cooldownTimerWidget, _invTooltip, _backupItemDisplay, _newFlag])
            part.Drop();
        (_currentState, _buttonType, _scrollerController) = (ItemState.None, BundleButtonType.None, null);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        (_currentState, _buttonType) = (EvaluateState(), EvaluateButtonType());
        ShowPicture();
        ShowWords();
        _animator.SetIntegerSafe(BundleState, m_context.CurrentState);
        SetButtonState();
        _requirementsWidget.Present(this, m_context.ShopRequirements);
        _animator.SetBoolSafe(HasExpiryTimer, Is(ItemState.ExpiryTimerOn));
        _expiryTimerWidget.Present(this, Is(ItemState.ExpiryTimerOn) ? m_context.ExpiryTimerData : null);
        _animator.SetBoolSafe(HasCooldownTimer, Is(ItemState.CooldownTimerOn));
        _cooldownTimerWidget.Present(this, Is(ItemState.CooldownTimerOn) ? m_context.CooldownTimerData : null);
        _animator.SetBoolSafe(ShowView, Is(ItemState.ShowViewButton));
        _animator.SetBoolSafe(ShowLimits, Is(ItemState.ShowPurchaseLimits));
        _animator.SetBoolSafe(ShowMaximum, Is(ItemState.ShowMaxPurchases));
        // Index 0 exists because EvaluateState sets ShowItemRarity only with at least one static
        // item. An override of it has to keep that rule. The animator gets -1 when there is no
        // rarity to show.
        _animator.SetIntegerSafe(Rarity, Is(ItemState.ShowItemRarity) ? (int)m_context.StaticItems[0].Rarity : -1);
        _animator.SetBoolSafe(IsSpecial, Is(ItemState.Highlighted));
        ShowPrices();
        SetPip();
        // A gift already taken gets no flag, nor does a card in a list that is mostly new.
        _newFlag.Present(this, Rests || _scrollerController is { IsMostlyNew: true } ? null : m_context);
        SetInfoHeader();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        // Only a change of the offer itself rebuilds the things inside and, through
        // _arePricesShown, the prices. Other changes redraw the rest.
        if ((dirtyFlags & Bundle.DirtyFlagsConsts.OFFER) != 0)
            ShowThings();
        // Marks the button dirty, so that the next SetButtonState writes it again even if its type
        // is the same.
        RefreshButton();
        RefreshAppearance();
    }

    /// <summary>
    /// Puts the parameters on a new context, so that the shared one from the settings stays as it
    /// was.
    /// </summary>
    static LocaleTextContext Of(LocaleTextContext text, params object[] parameters) => new(text) { TextParameters = parameters };

    void ShowPicture()
    {
        // The RemoteImage bit is set only if the metadata has a file name, so the metadata can be
        // read below without a null check.
        var isRemote = Is(ItemState.RemoteImage) && !string.Equals(m_context.Category, _shopIgnoredForLiveOpsImage, System.StringComparison.OrdinalIgnoreCase);
        _chestImage.SetShown(!isRemote);
        _liveOpsImage.SetShown(isRemote);
        if (!isRemote)
            _chestImage.SetImage(m_context.Metadata?.AssetId ?? "", m_context.Rarity);
        else if (isRemote && _liveOpsImage.CurrentPath != m_context.Metadata!.AssetFilename)
            _liveOpsImage.SetLiveOpsImageID(m_context.Metadata.AssetFilename, clearFirst: true, keepInCache: false);
        ShowTrade();
    }

    /// <summary>What money can buy is no trade, unless money itself is refined.</summary>
    void ShowTrade()
    {
        if (_tradedFor == null)
            return;
        // Only an offer with exactly one certain thing can be a trade. One item for 50 of some
        // other resource counts as one; the same item for 50 of the main hard currency doesn't,
        // except in a refining category.
        var isOneThing = !IsGift && m_context is { IsThereDynamicContent: false, StaticItems.Count: 1 };
        var given = isOneThing && m_context.TryGetCostAtIndex(0, out var price)
            && (_groupConfig.IsRefiningCategory() || price!.ID != PlayerResourcesManager.Instance.GetMainHardCurrency()?.ID) ? price : null;
        // Written before the return, so that a card that showed a trade before stops showing it.
        _animator.SetBoolSafe(IsTrade, given != null);
        if (given == null)
            return;
        _tradedFor.SetIdentifierParams(given.Spec.IdRefs.ArtId);
        if (_tradedAmount != null)
            _tradedAmount.SetContext(Of(Texts.SingleItemQuantityLocale, given.Amount));
    }

    void ShowWords()
    {
        var (id, texts) = (m_context.BundleId, Texts);
        _name.SetContext(NameOf(m_context, texts) ?? texts.EmptyMessage);
        // A mixed offer counts as one chest, whatever it holds. A single thing with a quantity of
        // 5 shows 5 and the pile; with a quantity of 1 it shows no pile.
        var isMixed = m_context.AllContents.Count > 1 || m_context.IsThereDynamicContent;
        _pile.SetActive(!isMixed && m_context.SingleItemQuantity > 1);
        _count.SetContext(isMixed ? Of(texts.ChestQuantityLocale, 1) : Of(texts.SingleItemQuantityLocale, m_context.SingleItemQuantity));

        // EvaluateState never sets both limit bits together. When ready, an Amount of 3 with 2
        // purchases remaining shows 2 here; with -1 remaining it shows 3 in the text below.
        if (Is(ItemState.ShowPurchaseLimits))
            _purchaseLimitsAmount.SetContext(Of(texts.RemainingCountLabel, (int)m_context.PurchasesRemaining));
        if (_maxPurchasesAmount != null && Is(ItemState.ShowMaxPurchases))
            _maxPurchasesAmount.SetContext(Of(texts.ChestQuantityLocale, m_context.Amount));
        var hasMessage = Is(ItemState.LegendOn) && Is(ItemState.HasBanner);
        _marketingMessage.SetShown(hasMessage);
        if (hasMessage)
            _marketingMessage.SetContext(new LocaleTextContext(texts.MarketingLabel) { IdentifierParameters = [id], TextParameters = Limiter() });

        var hasDiscount = m_context.Hinting?.BonusLabel == true;
        _animator.SetBoolSafe(HasDiscount, hasDiscount);
        if (hasDiscount)
            _discountText.SetContext(new LocaleTextContext(texts.DiscountLabel) { IdentifierParameters = [id] });

        // Gives null when no limiter is set or the player's inventory has no such item; the
        // marketing text then gets no parameters.
        object[]? Limiter() => _limiterItemId != 0 && Hub.InventoryManager.FindInventoryItemByRefId(InventoryId.Resources, _limiterItemId) is { } limiter ? [limiter.Amount] : null;
    }

    /// <summary>Null for chests that nobody named.</summary>
    static LocaleTextContext? NameOf(Bundle offer, BundleDataLocaleSettings texts)
    {
        // Names of loot take no identifier; the others are looked up by the offer's id. ShowWords
        // replaces a null with the empty message.
        var name = texts.GetNameContext(offer.BundleType);
        if (name != null && offer.BundleType != BundleType.Loot)
            name.IdentifierParameters = [offer.BundleId.ToString(CultureInfo.InvariantCulture)];
        return name;
    }

    /// <summary>What the offer boasts of, or else the first things inside.</summary>
    void ShowThings()
    {
        var offer = m_context;
        // Stands before the return below, so that ShowPrices rebuilds its list even on a card
        // without a showcase.
        _arePricesShown = false;
        var isMixed = offer.IsThereDynamicContent || offer.StaticItems.Count > 1;
        _invTooltip.Present(this, offer.SingleItemQuantity < 0 || offer.IsThereDynamicContent ? null : offer.StaticItems.FirstOrDefault());
        if (_showcaseItems == null)
            return;
        // Showcase items come first, then the contents of a mixed offer. A single thing gives an
        // empty list, which also clears what was listed before. Of eight things, the first five
        // are shown.
        var things = offer.ShowcaseItems.Count > 0 ? offer.ShowcaseItems : isMixed ? offer.AllContents.Select(static element => element.Element).ToList() : [];
        _showcaseItems.ClearAndGenerateContents(this, things.Take(ThingsShown).ToList());
    }

    /// <summary>A single price stands on the button, unless that opens the offer.</summary>
    void ShowPrices()
    {
        var showsPrices = !IsGift && _buttonType is BundleButtonType.VirtualShowcase or BundleButtonType.OpenRefineryShowcase;
        _animator.SetBoolSafe(IsFree, IsGift && m_context.CurrentState == Shop.BundleState.Ready);
        _animator.SetBoolSafe(HasPrices, showsPrices);
        // The list is built once and kept through later redraws, until ShowThings resets the flag.
        if (_prices == null || !showsPrices || _arePricesShown)
            return;
        _prices.ClearAndGenerateContents(this, m_context.RollCosts.Where(IsWorthNaming).ToList());
        _arePricesShown = true;
    }

    /// <summary>Ten for ten times the price are nothing that the card has to tell.</summary>
    bool IsWorthNaming(Bundle.BundleCostHolder price)
    {
        // The first price is always named, as is one in another resource. The rest must be cheaper
        // per piece, compared by cross-multiplying rather than dividing. If 1 costs 100, then 10
        // for 1000 is left out, as 1000 × 1 isn't less than 100 × 10, while 10 for 900 is shown.
        var (one, cost) = (m_context.RollCosts[0], price.BundleCost.CurrentCost.Cost);
        var single = one.BundleCost.CurrentCost.Cost;
        return price == one || cost.ID != single.ID || cost.Amount * one.Quantity < single.Amount * price.Quantity;
    }

    void SetButtonState()
    {
        // Read before GetButtonContext fills _buttonContext, so the first draw always counts as
        // having no state.
        var hadState = _buttonContext != null && !_buttonStateDirty;
        _animator.SetIntegerSafe(ButtonState, (int)_buttonType);
        // The animator already has the type by now. With type None or no button the dirty flag
        // stays set, so the next type that can be drawn is written in full.
        if (hadState && _shownButtonType == _buttonType || _buttonType == BundleButtonType.None || _button == null)
            return;

        _shownButtonType = _buttonType;
        Texts.GetButtonContext(_buttonType, ref _buttonContext, false);
        var listener = _button.SemaphoreButtonListener;
        // These two types use the purchase semaphore that the buying half of the class clears. The
        // others get zeros, which replace what an earlier type had set.
        if (_buttonType is BundleButtonType.Claim or BundleButtonType.VirtualPrice)
            listener.SetSemaphoreIdentifiers(PurchaseCategory, 0);
        else
            listener.SetSemaphoreIdentifiers(0, 0);

        if (_buttonType == BundleButtonType.VirtualPrice)
        {
            _button.OverrideLayout(ButtonLayoutType.CostOnly);
            _button.OverrideResourceContext(m_context.TryGetCostAtIndex(0, out var price) ? price : null);
        }
        else
        {
            _button.OverrideLayout(ButtonLayoutType.LabelOnly);
            _button.OverrideTextContext(_buttonContext!.MainTextContext);
        }

        // Highlighting wins over being a gift. The look is written only here, so a change in it
        // alone waits until the button is dirty or its type changes.
        _button.OverrideAppearance(Is(ItemState.Highlighted) ? ButtonAppearanceType.Gold : IsGift ? ButtonAppearanceType.Help : ButtonAppearanceType.Primary);
        _buttonStateDirty = false;
    }

    /// <summary>A gift that was taken is no news before the next one is there.</summary>
    bool Rests => IsGift && m_context.BundleType != BundleType.Loot && !m_context.CanBePurchased();

    void SetPip()
    {
        if (_pipWidget == null || _pipWidget.PipWidget == null)
            return;
        // A plain count of 1 becomes 0 unless the offer is a gift, while 3 stays 3. A negative
        // count becomes 0.
        var (count, icon) = CountNews();

        // The button shows that one can be paid.
        (_pipWidget.PipWidget.ControlledByPipManager, _pipWidget.PipWidget.IconType, _pipWidget.PipWidget.Count) = (false, icon,
            icon == PipNotificationIconType.Number && count == 1 && !IsGift ? 0 : System.Math.Max(0, count));
    }

    /// <summary>How many the player holds, or a mark for what waits.</summary>
    (long Count, PipNotificationIconType Icon) CountNews()
    {
        // The order matters: loot shows its amount before any shelf is considered, and a resting
        // gift is silent on each shelf.
        if (m_context.BundleType == BundleType.Loot)
            return (m_context.Amount, PipNotificationIconType.Number);
        if (Rests)
            return (0, PipNotificationIconType.Number);
        if (IsIn(ShopCategory.Gacha, ShopCategory.Events, ShopCategory.Consumables) || _groupConfig.IsRefiningCategory())
            return (IsGift && m_context.CanBePurchased() ? 1 : 0, PipNotificationIconType.Number);
        // Gifts of a faction skip this test, so a gift that can be taken is marked even if the
        // player has already looked at the wares.
        if (IsIn(ShopCategory.Factions) && !IsGift && !IsNewsOfFaction())
            return (0, PipNotificationIconType.Number);
        // The shelves named here get a mark instead of a number; a shelf that no test names gets
        // 0.
        return IsIn(ShopCategory.Factions, ShopCategory.Resources_DRP, ShopCategory.Territory_Capture, ShopCategory.Sarnith, ShopCategory.Alliances, ShopCategory.Away_Teams, ShopCategory.Artifacts)
            ? (m_context.CanBePurchased() ? 1 : 0, PipNotificationIconType.ExclamationMark)
            : (0, PipNotificationIconType.Number);
    }

    /// <summary>Whoever has looked at a faction's wares isn't told of them until the next day, here as on its tab.</summary>
    bool IsNewsOfFaction() =>
        m_context.FactionsID > 0 && Hub.PipManager.GetTypeManager<FactionsPipManager>() is { } factions && factions.CanShowPipsForType(factions.GetPipType(m_context.FactionsID, false));

    void SetInfoHeader()
    {
        var isTold = m_context.Hinting?.Description == true;
        var words = new LocaleTextContext(Texts.DescriptionLabel) { IdentifierParameters = [m_context.BundleId.ToString(CultureInfo.InvariantCulture)] };
        _infoTooltipTrigger.SetShown(isTold);
        _description.SetShown(isTold);
        if (_infoTooltipTrigger != null && isTold)
            (_infoTooltipTrigger.Header, _infoTooltipTrigger.Description) = (NameOf(m_context, Texts), words);
        if (isTold)
            _description.SetContext(words);
        // Stands in only when there is no description. It stays null, and hidden, for a negative
        // quantity, for dynamic content and for an offer without static items.
        var thing = isTold || m_context.SingleItemQuantity < 0 || m_context.IsThereDynamicContent ? null : m_context.StaticItems.FirstOrDefault();
        _backupItemDisplay.Present(this, thing);
        _backupItemDisplay.SetShown(thing != null);
    }
}
