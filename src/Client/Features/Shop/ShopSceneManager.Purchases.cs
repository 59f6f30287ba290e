using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What the player pays for: whether it can be had, and the request. All buttons that buy are busy until it is answered.</summary>
public partial class ShopSceneManager
{
    /// <summary>The lock of everything that buys or opens.</summary>
    public const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;

    const int MessageBoxCategory = (int)GameEvents.SHOP_UI_MESSAGE_BOX;
    const int DefaultTimeout = -1;

    /// <summary>Said for orders that were granted elsewhere.</summary>
    const int CannotGrantGoods = 303;

    // What comes next from the server belongs to the offer with this id, which the player has just bought.
    long? _ordered;

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) =>
        type != ActionType.Purchase ? ActionStatus.Unsupported : target == null ? ActionStatus.Unknown : ActionStatus.Ready;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, type == ActionType.View ? index : 1, target?.GetActionCost(type)?.ToList(), behaviourMask, null);

    /// <param name="index">How many to buy, or the shelf to look at.</param>
    /// <param name="callback">Isn't called: listen to <see cref="ShopEvents"/>.</param>
    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type == ActionType.Purchase)
            HalvanePlatform.LeaveErrorReportingBreadcrumb($"[ShopSceneManager] RequestAction - purchase: {index}");
        if (target is Bundle bundle)
            return CanRequest(bundle, type, index) && Pay(bundle, type, index, costs, behaviourMask);
        if (type != ActionType.View || _mainContext == null)
            return false;

        _mainContext.BundleGroup = _shopCategories.GetBundleGroupForCategory(index);
        return true;
    }

    public bool TryPurchaseChest(Bundle chest, uint quantity) => TryPurchaseChest(chest, chest.GetCostForQuantity(quantity), quantity);

    public bool TryPurchaseChest(Bundle chest, ResourceCostData? costData, uint quantity) =>
        RequestAction(chest, ActionType.Purchase, (int)quantity, costData == null ? null : [costData], ActionBehaviour.Default, null);

    public bool TryPurchaseMultipleBundles(IList<Bundle>? chests, IList<uint> quantities)
    {
        if (chests == null || chests.Any(static chest => chest.BundleType != BundleType.SoftCurrency))
            return false;

        SemaphoreManager.RaiseSemaphore(PurchaseCategory);
        Store.PurchaseMultipleBundles(chests, quantities, new CallbackContainer<IList<long>>(static _ => ReleasePurchase(), OnPurchaseFailure));
        return true;
    }

    /// <summary>Whether a mission comes with the offer. No shop may give the player more than can be had at once.</summary>
    public static bool DoesBundleContainMission(Bundle bundle) =>
        (bundle.Content?.Static?.Items ?? []).Concat((bundle.Content?.Dynamic ?? []).SelectMany(static list => list.Items)).Any(static item => item.Type == "mission");

    /// <summary>Shows one box at a time: a second is dropped while the first is open.</summary>
    public void ShowMessageBox(MessageBox.TitleDecorMode type, MessageBox.ButtonLayoutMode buttonsType, LocaleTextContext title, LocaleTextContext message,
        LocaleTextContext? leftButtonKey, LocaleTextContext? rightButtonKey)
    {
        if (!SemaphoreManager.RaiseSemaphore(MessageBoxCategory, MainContext.GetHashCode(), DefaultTimeout))
            return;

        var box = MessageBoxContext.Message(title, message);
        (box.TitleDecorMode, box.ButtonMode) = (type, buttonsType);
        if (buttonsType == MessageBox.ButtonLayoutMode.Custom)
            (box.CustomButtonLeftKey, box.CustomButtonRightKey) = (Button(leftButtonKey), Button(rightButtonKey));
        box.OnSelection = _ => SemaphoreManager.ClearSemaphore(MessageBoxCategory, MainContext.GetHashCode());
        box.ShowInTurn();

        static GenericButtonContext? Button(LocaleTextContext? text) =>
            text == null ? null : new GenericButtonContext { OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = text };
    }

    public void ShowPlatformErrorMessageBox(int code)
    {
        if (IgnoreShopErrorCode.Contains(code) && !IsAlwaysShown(code))
            return;

        // A refusal is nothing for the support.
        var isRefusal = _errorLocaleSettings.TryGetRefusal(code, out var title, out var message);
        ShowMessageBox(isRefusal ? MessageBox.TitleDecorMode.Off : MessageBox.TitleDecorMode.Error, MessageBox.ButtonLayoutMode.Ok, title, message, null, null);
    }

    /// <summary>The server may want players to be told of what the game keeps to itself.</summary>
    static bool IsAlwaysShown(int code) => GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.EnabledErrorCodes?.Contains(code) == true;

    /// <summary>Whoever refuses has said why.</summary>
    bool CanRequest(Bundle bundle, ActionType type, int quantity)
    {
        if (!bundle.SupportedActions.Contains(type) || quantity < 0 || !bundle.GetActionStatus(type).IsSameOrder(ActionStatus.Ready))
            return false;

        if (!MissionManager.Instance.CanBuyBundleWithMissions(bundle))
        {
            ShowMessageBox(MessageBox.TitleDecorMode.Ok, MessageBox.ButtonLayoutMode.Ok, Texts.MaxNumberOfMissionsTitle, Texts.MaxNumberOfMissionsBody, null, null);
            return false;
        }

        return Store.CanPurchase(bundle) && (bundle.BundleType == BundleType.SoftCurrency || bundle.BundleType == BundleType.Loot || bundle.BundleType == BundleType.Alliance);
    }

    bool Pay(Bundle bundle, ActionType type, int quantity, List<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        CostUtility.Category = MainContext.ShopCategory;
        var isPaid = CostUtility.Pay(bundle, type, quantity, costs, behaviourMask, () => Send(bundle, (uint)quantity));
        if (!isPaid)
            Report("validation", bundle, "cant_afford");
        return isPaid;
    }

    void Send(Bundle bundle, uint quantity)
    {
        var type = bundle.BundleType;
        SemaphoreManager.RaiseSemaphore(PurchaseCategory);
        MainContext.Choose(bundle);
        MainContext.OrderedQuantity = quantity;
        _ordered = type == BundleType.SoftCurrency ? bundle.BundleId : null;
        if (type == BundleType.SoftCurrency)
            Store.PurchaseBundle(bundle, new CallbackContainer<long>(OnPurchaseSuccess, OnPurchaseFailure), quantity);
        else if (type == BundleType.Alliance)
            Inventory.OpenInventoryAndGetContent(InventoryId.Alliance, bundle, new CallbackContainer<OpenedChestsContent>(OnOpenAllianceChestSuccess, OnOpenAllianceChestFailure));
        else if (bundle.BundleId == AnyLootChest)
            Inventory.OpenChestsAndGetContent(bundle.Amount, LootCallbacks());
        else
            Inventory.OpenChestAndGetContent([bundle.BundleId], LootCallbacks());
    }

    void OnPurchaseSuccess(long bundleId)
    {
        NewFlagType.AffordableStoreItem.Forget(bundleId);
        ReleasePurchase();
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"[{nameof(ShopSceneManager)}] {nameof(OnPurchaseSuccess)}: {bundleId}");
    }

    void OnPurchaseFailure(GSError? error)
    {
        if (error?.Type == GSError.ErrorType.PLATFORM)
        {
            OnOpenLootChestFailure(error);
            return;
        }

        // An equal order is still on its way: its answer ends the waiting.
        if (error is { Type: GSError.ErrorType.NETWORK, Code: (int)DefaultErrorCodes.DUPLICATE_REQUEST })
            return;

        ReleasePurchase();
        ShowMessageBox(MessageBox.TitleDecorMode.Error, MessageBox.ButtonLayoutMode.Ok, _errorLocaleSettings.Title, _errorLocaleSettings.NoAnswerMessage, null, null);
    }

    void OnChestPurchaseCompleted(Bundle? bundle)
    {
        if (bundle != null)
            Report("response", bundle, "TransactionComplete");
        MainContext.MarkResourcesDirty();
    }

    void Report(string action, Bundle bundle, string result) =>
        Hub.AnalyticsSystem.PostChestPurchaseInfo(AnalyticsTarget.Halvane, action, SceneObject.Name, bundle.BundleId.ToString(CultureInfo.InvariantCulture), result);

    static void ReleasePurchase() => SemaphoreManager.ClearSemaphore(PurchaseCategory);
}
