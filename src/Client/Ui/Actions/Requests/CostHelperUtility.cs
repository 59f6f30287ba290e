using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ManagerUtilities;

/// <summary>
/// The last step before a request: it gets what is to be done, and does that as soon as it can be paid. Whoever can't pay, or should think twice, is
/// asked first. Whatever else may forbid it or ask something comes before, or the player buys in vain what is missing.
/// </summary>
public class CostHelperUtility(IActionHandler handler)
{
    public const string CommonLocaleCategory = "shared_common";
    public const string SharedClose = "shared_close_caps";
    public const string JobLocaleCategory = "job_queue";
    public const string SpeedupConfirmTitleLocaleId = "speedup_confirm_title";
    public const string SpeedupConfirmBodyLocaleId = "speedup_confirm_body";
    public const string SpeedupConfirmButton = "speedup_button";

    const ActionBehaviour AtOnce = ActionBehaviour.Instant | ActionBehaviour.Speedup;

    static CachedService<ResourcesService> _resourcesServiceCached;
    static CachedService<PlatformSettingsService> _settingsServiceCached;

    readonly IActionHandler _handler = handler;
    MessageBoxContext? _messageBoxData;

    /// <summary>The largest amount first.</summary>
    public class CompareResourcesForBatch : IComparer<ResourceData>
    {
        public int Compare(ResourceData? x, ResourceData? y) => (y?.Amount ?? 0).CompareTo(x?.Amount ?? 0);
    }

    public Action? OnNonConvertiblePopupHidden { get; set; }

    /// <summary>What the shop is selling.</summary>
    public ShopCategory Category { get; set; }

    /// <summary>The player reads a question, chooses what to spend, or buys what is missing. What else there is to see comes afterwards.</summary>
    public static bool IsAsking => MessageBox.IsMessageBoxVisible || Inventory.IsInventoryPopupOpen || SemaphoreManager.IsActive(MessageBox.SemaphoreCategoryAsInt);

    static int SpendConfirmationAmount => _settingsServiceCached.Service?.PlatformConfig?.FeaturesConfig?.LumeracSpendConfirmationAmount ?? 0;
    static InventoryManager Inventory => InventoryManager.Instance;

    /// <returns>False when a popup took over. What the player accepts there makes the same request again.</returns>
    public bool Pay(IActionData target, ActionType type, int index, IList<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action send)
    {
        var canPay = EvaluateActionCosts(target, type, index, costs, behaviourMask);
        if (canPay)
            send();
        return canPay;
    }

    /// <summary>Does it for screens that ask the server themselves.</summary>
    /// <param name="costs">Those for the same resource are added up.</param>
    /// <param name="isStillTrue">Whether there is still something to buy the rest for; null where nobody else can spoil it.</param>
    /// <returns>False when a popup took over. What the player buys there leads on to the deed.</returns>
    public static bool Pay(IList<ResourceCostData>? costs, Action deed, Func<bool>? isStillTrue = null)
    {
        var canPay = EvaluateCosts(costs, true, () => Pay(costs, deed, isStillTrue), null, true, false, isStillTrue);
        if (canPay)
            deed();
        return canPay;
    }

    /// <summary>Whether the player can't even buy what is missing: nobody has to be asked before that is said.</summary>
    public static bool IsBeyondMeans(IList<ResourceCostData>? costs)
    {
        var resources = _resourcesServiceCached.Required;
        MutableResourceData? price = null;
        return resources.GetMainHardCurrency() is { } owned
            && resources.TryConvertCostShortfallToCurrency(costs ?? [], owned.Spec, ref price, out _) == ResourcesService.CurrencyConversionResult.Success && price?.Amount > owned.Amount;
    }

    /// <summary>Buys the rest for whoever has been offered packages of it already.</summary>
    public static void BuyRest(IList<ResourceCostData> costs, Action bought) => EvaluateCosts(costs, true, bought, null, false, false);

    bool EvaluateActionCosts(IActionData target, ActionType type, int index, IList<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        if (costs == null || (behaviourMask & (ActionBehaviour.Collect | ActionBehaviour.AskHelp)) != 0)
            return true;

        var asksBeforeSpending = (behaviourMask & ActionBehaviour.HardCurrencySpendConfirmed) == 0 && ShopSceneManager.Instance.IsHardCurrencySpendConfirmationOn;
        var offersConversion = true;
        if ((behaviourMask & AtOnce) != 0)
        {
            var instantCost = target.GetInstantCost(type);
            if (costs.Count == 0 || costs.Count == 1 && ReferenceEquals(costs[0], instantCost))
            {
                if (instantCost != null && !ResourcesUtilities.IsNullOrFree(instantCost))
                    return EvaluateInstantCost(instantCost, asksBeforeSpending, Retry);
            }
            else if (!ResourcesUtilities.CanAfford(costs) && ShowResourceBatchPopup(costs, Retry))
            {
                return false;
            }

            offersConversion = costs.Count > 1 || costs.Count == 1 && costs[0].SubType is not (ResourceSubtype.SpeedupToken or ResourceSubtype.PeaceShieldToken);
        }
        else
        {
            if (ShowResourceBatchPopup(costs, Retry))
                return false;

            // Whoever can't pay reads that at once, and is asked whether to buy the rest if it can be had.
            if (asksBeforeSpending && SectionID.Shop_Sarnith.IsCurrent && target is Bundle offer && ResourcesUtilities.CanAfford(costs))
            {
                var name = new LocaleTextContext($"title_{offer.BundleId}", BundleDataLocaleSettings.BundleCategoryKey);
                MessageUtility.ShowPurchaseConfirmationPopUp(LocaleUtilities.Localize(name, false, false), LocaleUtilities.List(costs.Select(static cost => LocaleUtilities.Amount(cost.Cost))), Retry);
                return false;
            }
        }

        return EvaluateCosts(costs, offersConversion, Retry, OnNonConvertiblePopupHidden, true, asksBeforeSpending);

        void Retry() => _handler.RequestAction(target, type, index, AsList(costs), behaviourMask | ActionBehaviour.HardCurrencySpendConfirmed, null);
    }

    /// <param name="displayPremiumConversionPopup">False buys what is missing without a word, or after the confirmation of a large sum.</param>
    /// <param name="retryCallback">Makes the request again once it can be paid.</param>
    static bool EvaluateCosts(IList<ResourceCostData>? costs, bool displayPremiumConversionPopup, Action retryCallback,
        Action? onNonConvertiblePopupHiddenCallback, bool allowResourceBatches, bool shouldRequestSpendConfirmation, Func<bool>? isStillTrue = null)
    {
        costs = AddUp(costs ?? []);
        if (ResourcesUtilities.CanAfford(costs))
            return true;
        if (allowResourceBatches && ShowResourceBatchPopup(costs, retryCallback))
            return false;

        if (_resourcesServiceCached.Required.GetMainHardCurrency() is not { } owned)
            return false;

        // The currency can't be bought for itself. What the deed takes of it has to be left after the purchase.
        var kept = costs.Where(cost => cost.Cost.ID == owned.ID).Sum(static cost => cost.Cost.Amount);
        var missing = ResourcesUtilities.GetShortfallList(costs).FindAll(cost => cost.Cost.ID != owned.ID);
        if (missing.Count == 0)
        {
            MessageUtility.ShowCannotAffordHardCost();
            return false;
        }

        var shortfalls = ResourcesUtilities.GetShortfallResourceData(missing);
        MutableResourceData? price = new(owned.Spec, 0);
        var result = _resourcesServiceCached.Required.TryConvertToCurrency(shortfalls, owned.Spec, ref price, out _);
        if (result == ResourcesService.CurrencyConversionResult.ErrorNotConvertible)
            ExplainMissing(missing, onNonConvertiblePopupHiddenCallback);
        else if (result != ResourcesService.CurrencyConversionResult.Success || price == null)
            Debug.LogError("Unsupported conversion error");
        else if (displayPremiumConversionPopup)
            MessageUtility.DoPopUpPremiumConversionMessage(missing, price, Convert, isStillTrue);
        else if (shouldRequestSpendConfirmation && price.Amount > SpendConfirmationAmount && HasEnough())
            MessageUtility.ShowHardCurrencySpendConfirmation(price.Amount, retryCallback);
        else
            Convert();
        return false;

        bool HasEnough() => owned.Amount >= price.Amount + kept;

        void Convert()
        {
            // A fleet may have brought it while the player was asked.
            if (ResourcesUtilities.CanAfford(costs))
            {
                retryCallback();
                return;
            }

            // Asked before the lock: the box that says so needs its buttons.
            if (!HasEnough())
            {
                MessageUtility.ShowCannotAffordHardCost();
                return;
            }

            SemaphoreManager.RaiseSemaphore(MessageBox.SemaphoreCategoryAsInt);
            PlayerResourcesManager.Instance.BuyResources(shortfalls, new CallbackContainer<int>(_ =>
            {
                GameEvents.SHOP_CONVERTED_RESOURCES.Post();
                ReleaseMessageBoxes();
                retryCallback();
            }, static error =>
            {
                ReleaseMessageBoxes();
                error.Show();
            }));
        }
    }

    /// <summary>A line for each resource.</summary>
    static List<ResourceCostData> AddUp(IList<ResourceCostData> costs) =>
        [.. costs.GroupBy(static cost => cost.Cost.ID).Select(static same => same.Aggregate(static (sum, cost) => new ResourceCostData(sum.Cost + cost.Cost, sum.Owned)))];

    /// <summary>Offers to unpack batches of what is missing, beginning with what is missing most.</summary>
    /// <returns>False also when something else would still be missing then.</returns>
    public static bool ShowResourceBatchPopup(IList<ResourceCostData> costs, Action? retry)
    {
        var resources = _resourcesServiceCached.Required;
        IList<ResourceData>? shortfalls = null;
        if (!resources.TryGetCostShortfalls(costs, ref shortfalls) || resources.GetMainHardCurrency() is not { } owned)
            return false;

        if (shortfalls!.Where(static missing => Inventory.AmountInOwnedBatches(missing) > 0).Order(new CompareResourcesForBatch()).FirstOrDefault() is not { } most)
            return false;

        // What is in no package is bought afterwards. Who can't do that should read it before anything is opened or bought.
        var rest = shortfalls!.Where(other => other.ID != most.ID).Select(static other => new ResourceData(other.Spec, other.Amount - Inventory.AmountInOwnedBatches(other)))
            .Where(static other => other.Amount > 0).ToList();
        MutableResourceData? kept = new(owned.Spec, costs.Where(cost => cost.Cost.ID == owned.ID).Sum(static cost => cost.Cost.Amount));
        if (resources.TryConvertToCurrency(rest, owned.Spec, ref kept, out _) != ResourcesService.CurrencyConversionResult.Success || kept!.Amount > owned.Amount)
            return false;

        Inventory.ShowResourceBatchPopup(costs.First(cost => cost.Cost.ID == most.ID).Cost, ActionType.Claim, new ResourceCostData(kept, owned), (_, _) => retry?.Invoke());
        return true;
    }

    /// <summary>Nothing is missing but what money buys.</summary>
    public static bool MeetsNonConvertibleRequirements(IEnumerable<ResourceCostData>? resourceRequirements) =>
        resourceRequirements?.All(static cost => cost.IsNonConvertibleReqSatisfied()) ?? true;

    public static bool HasNonConvertibleRequirements(IEnumerable<ResourceCostData>? resourceRequirements) =>
        resourceRequirements?.Any(static cost => !cost.Spec.CanBePurchased) ?? false;

    /// <summary>Asks before a job is hurried, if its price is any.</summary>
    /// <returns>True when the player is being asked.</returns>
    public bool RequireConfirmation(IActionData target, ActionType type, int index, IList<ResourceCostData> costs, ActionBehaviour behaviourMask)
    {
        if ((behaviourMask & ActionBehaviour.RequestConfirmation) == 0 || (behaviourMask & AtOnce) == 0 || ResourcesUtilities.IsNullOrFree(target.GetInstantCost(type)))
            return false;

        ShowActionConfirmation(target, type, index, costs, behaviourMask);
        return true;
    }

    public void ShowActionConfirmation(IActionData target, ActionType type, int index, IList<ResourceCostData> costs, ActionBehaviour behaviourMask)
    {
        if (_messageBoxData == null)
            _messageBoxData = MakeSpeedupBox();
        var price = costs.Count > 0 ? costs[0].Cost : null;
        _messageBoxData.CustomButtonRightKey?.ResourceData = price;
        if (price is not null)
            _messageBoxData.CustomButtonRightKey?.LayoutType = ButtonLayoutType.LabelAndCost;
        _messageBoxData.Ask(() => _handler.RequestAction(target, type, index, AsList(costs), behaviourMask & ~ActionBehaviour.RequestConfirmation, null));
    }

    static bool EvaluateInstantCost(ResourceCostData instantCost, bool asksBeforeSpending, Action retry)
    {
        if (!instantCost.CanAfford)
        {
            MessageUtility.ShowCannotAffordHardCost();
            return false;
        }

        if (!asksBeforeSpending || instantCost.Cost.Amount <= SpendConfirmationAmount)
            return true;

        MessageUtility.ShowHardCurrencySpendConfirmation(instantCost.Cost.Amount, retry);
        return false;
    }

    static void ExplainMissing(IList<ResourceCostData> costs, Action? onHidden)
    {
        if (costs.FirstOrDefault(static cost => !cost.IsNonConvertibleReqSatisfied()) is { } missing)
            Inventory.ShowNonConvertibleResourcePopup(missing, null, onHidden, InventoryManager.ButtonLayoutMode.CancelStore);
    }

    static void ReleaseMessageBoxes() => SemaphoreManager.ClearSemaphore(MessageBox.SemaphoreCategoryAsInt);

    static List<ResourceCostData> AsList(IList<ResourceCostData> costs) => costs as List<ResourceCostData> ?? [.. costs];

    static MessageBoxContext MakeSpeedupBox()
    {
        var box = MessageBoxContext.Message(Job(SpeedupConfirmTitleLocaleId), Job(SpeedupConfirmBodyLocaleId));
        box.ButtonColorMode = MessageBox.ButtonColorMode.NavyGreen;
        box.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        box.CustomButtonLeftKey = Button(new LocaleTextContext(SharedClose, CommonLocaleCategory) { OverrideBaseIdentifier = true });
        box.CustomButtonRightKey = Button(Job(SpeedupConfirmButton));
        return box;

        static LocaleTextContext Job(string identifier) => new(identifier, JobLocaleCategory) { OverrideBaseIdentifier = true };
        static GenericButtonContext Button(LocaleTextContext text) => new() { OverrideLabelConfiguration = true, MainTextContext = text };
    }
}
