using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>The buttons of the showcase, and what becomes of a purchase.</summary>
public partial class ShopShowcaseViewController : IActionHandler
{
    const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;

    public void OnBuyMin() => OnBuyButton(0, "buy_min");
    public void OnBuyMid() => OnBuyButton(1, "buy_mid");
    public void OnBuyMax() => OnBuyButton(2, "buy_max");

    /// <summary>Asks first when a boost at work would end.</summary>
    public void OnBuyButton(int index, string buttonID)
    {
        if (_targetBundle == null || index >= _targetBundle.RollCosts.Count)
        {
            Debug.LogErrorFormat("[ShopShowcaseViewController] Impossible to trigger purchase: {0}", _targetBundle == null ? "target bundle is missing" : $"there is no price {index}");
            return;
        }

        foreach (var (slot, next) in _consumablesToBeReplaced)
        {
            if (!Consumables.IsConsumableSlotActive(slot, out var active))
                continue;
            if (Consumables.GetReplaceActiveConsumableMessageBoxContext(active!, next) is not { } question)
                break;

            question.Ask(() => TryPurchaseChest(index, buttonID));
            return;
        }

        TryPurchaseChest(index, buttonID);
    }

    public void TryPurchaseChest(int rollCostsIndex, string buttonID)
    {
        var quantity = _targetBundle!.CurrencyType == CurrencyType.Virtual ? _targetBundle.RollCosts[rollCostsIndex].Quantity : 1;
        TellPurchase(buttonID, quantity);
        FollowPurchase();
        if (!CanvasContext.Owner.TryPurchaseChest(_targetBundle, quantity))
            StopFollowingPurchase();
    }

    public void TryPurchaseMultipleChests(ResourceCostData costData, uint quantity)
    {
        if (_targetBundle is not { AllowCustomQuantity: true })
        {
            Debug.LogError("[ShopShowcaseViewController] Trying to do a multiple purchase in an unsupported chest");
            return;
        }

        TellPurchase("+", quantity);
        FollowPurchase();
        if (!CanvasContext.Owner.TryPurchaseChest(_targetBundle, costData, quantity))
            StopFollowingPurchase();
    }

    public void OnPurchaseCustomButtonClicked() =>
        Hub.InventoryManager.ShowChestPopup(_targetBundle!, Texts.GetNameContext(_targetBundle!.BundleType) is { } name
            ? OfTarget(name)
            : Texts.EmptyMessage, _targetBundle.GetCostForQuantity(1), this);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    /// <summary>The player has said how many.</summary>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (!ReferenceEquals(target, _targetBundle) || costs is not [var cost, ..] || index < 1)
            return false;
        if (_targetBundle.GetCostForQuantity(1) == null)
        {
            Debug.LogError("[ShopShowcaseViewController] Trying to do a multiple purchase with a chest that doesn't have cost for quantity 1");
            return false;
        }

        TryPurchaseMultipleChests(cost, (uint)index);
        return true;
    }

    public void SetupButtons()
    {
        if (_targetBundle == null)
            return;

        for (var i = 0; i < BuyButtons.Length; i++)
        {
            if (BuyButtons[i] != null)
                SetupButton(_targetBundle, BuyButtons[i]!, _buttonTextContexts[i], i, BuyActions[i]);
        }

        SetupPurchaseCustomButton();
    }

    public void SetupButton(Bundle targetBundle, GenericButtonWidget targetButton, LocaleTextContext buttonLocaleContext, int index, Action action) =>
        ShopShowcaseViewUtils.ConfigureButton(targetButton, index + 1,
        targetBundle, targetBundle.CurrencyType == CurrencyType.Virtual ? ShopShowcaseViewUtils.GetVirtualButtonContext(targetBundle, index, Texts, _isRefining) : null, action, buttonLocaleContext);

    public void SetupPurchaseCustomButton()
    {
        _purchaseCustomButton.SetShown(_targetBundle!.AllowCustomQuantity && _targetSecondaryBundle == null);
        if (!_targetBundle.AllowCustomQuantity)
            return;
        _purchaseCustomButton.OverrideInteractable(_targetBundle.GetCostForQuantity(1) is { CanAfford: true });
        _purchaseCustomButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(PurchaseCategory, BuyActions.Length + 1);
        OnClick(_purchaseCustomButton, OnPurchaseCustomButtonClicked);
    }

    /// <summary>Lets the buttons be pressed again after a purchase.</summary>
    public void ResetButtons() => SetInteractable(_targetBundle?.CanBePurchased() == true);

    /// <summary>Whether the item would begin at once, and all places for its kind are taken by others that may be replaced.</summary>
    public bool WillItemAutoReplaceExistingConsumable(InventoryItem item, [NotNullWhen(true)] out EntitySlot? unavailableSlot)
    {
        unavailableSlot = null;
        return item.ItemType == InventoryItemType.InventoryConsumable && item.ConsumableSpec is { RequiresSlot: true } spec
            && !Consumables.TryGetAvailableSlotForConsumable(spec, out _, out unavailableSlot) && unavailableSlot != null
            && SpecManager.Instance.GetSlotSpec(unavailableSlot.SlotSpecId)?.ConsumableSlotSpecParams is { AutoReplaceable: true };
    }

    void SetInteractable(bool isInteractable)
    {
        foreach (var button in BuyButtons.Append(_purchaseCustomButton))
        {
            if (button != null)
                button.SemaphoreButtonListener.Interactable = isInteractable;
        }
    }

    void TellPurchase(string buttonID, uint quantity)
    {
        PostTap(TargetId, buttonID, quantity);
        GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE.Post();
        HalvanePlatform.LeaveErrorReportingBreadcrumb(string.Format(CultureInfo.InvariantCulture, "[{0}] Trigger purchase: {1} - Quantity: {2}",
            nameof(ShopShowcaseViewController), TargetId, quantity));
    }

    void FollowPurchase()
    {
        StopFollowingPurchase();
        ShopEvents.PurchaseFailedEvent += OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompletedEventHandler;
        ShopSceneManager.Instance.OnItemsRewardedEvent += OnItemsRewardedEventHandler;
    }

    void StopFollowingPurchase()
    {
        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEventHandler;
        if (ShopSceneManager.Initialized)
            ShopSceneManager.Instance.OnItemsRewardedEvent -= OnItemsRewardedEventHandler;
    }

    /// <summary>The buttons wait until the player has seen what came.</summary>
    void OnPurchaseCompletedEventHandler(Bundle bundle)
    {
        if (bundle.BundleId != _targetBundle?.BundleId)
            return;

        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEventHandler;
        SemaphoreManager.ClearSemaphore(PurchaseCategory);
        SetInteractable(false);
        Hub.InventoryManager.HidePopup();
    }

    void OnPurchaseFailedEventHandler(Bundle bundle, PurchaseFailureReason reason, GSError? error)
    {
        if (bundle.BundleId == _targetBundle?.BundleId)
            StopFollowingPurchase();
    }

    void OnItemsRewardedEventHandler(List<InventoryItem> rewards)
    {
        StopFollowingPurchase();
        SemaphoreManager.ClearSemaphore(PurchaseCategory);
        if (_targetBundle?.AnimationOnClaimType != AnimationOnClaimType.Flyout)
        {
            ResetButtons();
            return;
        }

        if (_rewardsController?.IsSetup() != true)
        {
            Debug.LogError("ShopShowcaseViewController::OnItemsRewardedEventHandler – Claim animation is set to Flyout but _rewardsController is not setup properly.", (int)OrvexLogGroups.Shop);
            ResetButtons();
            return;
        }

        _rewardsController.SpawnRewards(rewards, () =>
        {
            if (this == null || _targetBundle == null)
                return;
            ShowContents();
            SetupButtons();
            ResetButtons();
        });
    }
}
