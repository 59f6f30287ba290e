using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>What happens when the player uses a thing.</summary>
public partial class InventoryManager
{
    /// <summary>The lock of the buttons that open chests: one pile after the other, since each brings a screen of rewards.</summary>
    public const int OpenChestsCategory = 0x4F434853;

    static readonly BundleGroupConfig _resourceBundleGroupConfig = new(ShopCategory.Resources, CurrencyType.Virtual, false);
    static readonly BundleGroupConfig _refiningBundleGroupConfig = new(ShopCategory.Refining, CurrencyType.Virtual, false);
    static readonly BundleGroupConfig _refiningArtifactsBundleGroupConfig = new(ShopCategory.Refining_Artifacts, CurrencyType.Virtual, false);

    /// <summary>The lock that is up while such a thing is being used.</summary>
    public static int CategoryOf(InventoryItem item) => item.ClientSideType switch
    {
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => OpenChestsCategory,
        InventoryItemType.InventoryConsumable => ConsumableManager.ActivateCategory,
        InventoryItemType.InventoryShield => ShieldCategory,
        _ => (int)GameEvents.UI_JOB_BUTTON_RESOURCEBATCH
    };

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target.GetActionStatus(type);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        var price = target.GetInstantCost(type);
        var costs = (behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup)) == 0 ? target.GetActionCost(type)?.ToList()
            : price == null || ResourcesUtilities.IsNullOrFree(price) ? []
            : [price];
        return RequestAction(target, type, index, costs, behaviourMask, callback);
    }

    /// <param name="index">How many, where several can be used at once.</param>
    /// <returns>True for everything that the player owns; jobs answer for themselves.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is not InventoryItem item)
            return Hub.JobsManager.RequestAction(target, type, index, costs, behaviourMask, callback);

        var tooltip = Popups.TooltipLoader;
        if (tooltip.IsShownOrShowing)
            tooltip.Hide();

        switch (item.ClientSideType)
        {
            case InventoryItemType.InventoryChest:
                OpenLootChest(item);
                break;
            case InventoryItemType.InventoryStack:
                OpenLootChestStack(item);
                break;
            case InventoryItemType.InventoryResource or InventoryItemType.InventorySpeedup:
                GoToSource(item.ResourceSpec);
                break;
            case InventoryItemType.InventoryConsumable:
                UseConsumable(item, type, index, costs, behaviourMask);
                break;
            case InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard:
                LeaveChestSummary(() => SectionID.OfficerShowcase.Enter(item.Officer));
                break;
            case InventoryItemType.InventoryResourceBatch when type == ActionType.Purchase:
                CostUtility.Pay(item, type, index, costs, behaviourMask, () => UnpackResourceBatch(item, Math.Max(1, index)));
                break;
            case InventoryItemType.InventoryResourceBatch when type == ActionType.Claim:
                ShowPopupInternal(ResourceSubtype.ResourceBatch, null, ActionType.View, item.ResourceData, null, null);
                break;
            case InventoryItemType.InventoryResourceBatch:
                CostUtility.Pay(item, type, index, costs, behaviourMask, static () => { });
                break;
            case InventoryItemType.InventoryShield:
                // Whoever has agreed to the price was asked before whether to replace a truce.
                UsePeaceShield(item, type, index, costs ?? [new ResourceCostData(new ResourceData(item.ResourceSpec, 1), item.ResourceData)], behaviourMask,
                    (behaviourMask & ActionBehaviour.HardCurrencySpendConfirmed) != 0);
                break;
        }

        return true;
    }

    /// <summary>Whether a button for the thing would lead anywhere: not all that things come from is open yet.</summary>
    public bool HasUse(InventoryItem item)
    {
        if (item.ItemType is InventoryItemType.InventoryChest or InventoryItemType.InventoryStack)
            return item is { IsOwned: true, Amount: > 0 };

        // One can look at an officer who hasn't joined.
        if (item.ItemType is InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard)
            return item is { IsRewardOrShopItem: false, Officer: not null } && SectionSceneChangeController.IsOpen(SectionID.OfficerShowcase);
        if (IsForRefinery(item))
            return SectionSceneChangeController.IsOpen(SectionID.Shop_Refining_List);
        if (item.SupportedActions.Contains(ActionType.Invalid))
            return false;
        return item.ClientSideType switch
        {
            InventoryItemType.InventoryResource => SectionSceneChangeController.IsOpen(SourceOf(item.ResourceSpec).Section),
            InventoryItemType.InventoryShield or InventoryItemType.InventoryConsumable =>
                item.Amount > 0 || IsConvertible(item) || SectionSceneChangeController.IsOpen(SectionID.Shop_List),
            InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => false,
            _ => true
        };
    }

    /// <summary>Finds the text of the button that uses it, by the kind of the thing and what it is.</summary>
    public static object[] WordsOfUse(InventoryItem item) => IsForRefinery(item) ? [(int)InventoryItemType.InventoryResource, (int)ResourceSubtype.RefinedMaterial]
        : item.WasUsedFromChestSummary ? [(int)InventoryItemType.InventoryOfficer, 0] // VIEW: it is looked for in the inventory
        : Array.ConvertAll(item.ButtonContextIdentifierParameters, static id => (object)id);

    /// <summary>Pieces that their artifact no longer needs.</summary>
    static bool IsForRefinery(InventoryItem item) => item is { IsRewardOrShopItem: false, Amount: > 0 } && ArtifactHallManager.Instance.IsRefinableArtifactResource(item.ResourceSpec);

    public void OpenLootChest(InventoryItem item) => OpenChests([item.ID], item);

    /// <summary>All that lie on the pile.</summary>
    public void OpenLootChestStack(InventoryItem item) => OpenChests(item.StackContentIDs, item);

    public void OnOpenLootChestSuccess(OpenedChestsContent content)
    {
        PersistentPrefsManager.Instance.SetBool(HasOpenedChestsKey, true, true);
        var rewards = _localeSettings!.LootChestRewardContext;
        rewards.SetRewardItems(content.itemList);
        rewards.SetClaimAction(null, content, this, ClaimBehaviour.Unknown);
        Popups.ShowAnimatedRewards(rewards);
    }

    /// <summary>What was in the chests is the player's already; the way leads back to where they were opened.</summary>
    public void TriggerClaim()
    {
        _localeSettings!.LootChestRewardContext.ResetClaimState();
        SectionManager.GoBack();
    }

    public void OnOpenLootChestFailure(GSError? error) => Debug.LogErrorFormat("Unable to open loot chests: {0}", error);

    public void UnpackResourceBatch(InventoryItem item, int amount) => Resources.UnpackResourceBatch(item.ResourceData, amount, new SemaphoreCallbackContainer<int>(
        _ => ResourceBatchOpenedCallback(), error => Debug.LogErrorFormat("Cannot unpack resource batch: {0}", error), (int)GameEvents.UI_JOB_BUTTON_RESOURCEBATCH, 0));

    /// <summary>Begins a boost, in a slot if it needs one. Where none is free, the player is led to those that are taken.</summary>
    public void UseConsumable(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        if (target is not InventoryItem item)
        {
            Debug.LogErrorFormat("{0}::UseConsumable - Unable to use consumable as target is not InventoryItem", GetType().Name);
            return;
        }

        if (IsHeldByChestSummary(item) || IsSoldOut(item))
            return;

        var consumables = ConsumableManager.Instance;
        if (item.ConsumableSpec is not { } spec)
        {
            Show(consumables.GetValidationErrorMessageBoxContext());
            Debug.LogErrorFormat("{0}::UseConsumable - Failed Consumable Spec validation for item {1}!", GetType().Name, item.Id);
            return;
        }

        if (!spec.RequiresSlot)
        {
            Pay(null);
            return;
        }

        if (!consumables.HasUnlockedSlotForConsumable(spec))
        {
            Show(consumables.GetNoSlotForConsumablePresentMessageBoxContext(spec));
            return;
        }

        if (consumables.IsConsumableActiveInSlot(spec, out var slot))
        {
            Pay(slot);
            return;
        }

        if (consumables.TryGetAvailableSlotForConsumable(spec, out var available, out var unavailable))
        {
            Pay(available);
        }
        else if (unavailable == null)
        {
            Debug.LogErrorFormat("{0}::UseConsumable - Unable to find any slots for consumable {1}!", GetType().Name, spec.Id);
        }
        else if (!SectionID.Consumables.IsCurrent)
        {
            ConsumablesSectionContext.Open(spec.TargetType, unavailable.Id);
        }

        void Pay(EntitySlot? place) => CostUtility.Pay(item, type, index, costs, behaviourMask,
            () => consumables.ActivateConsumable(spec, place, () => MarkUseFromChestSummary(item)));
    }

    /// <summary>The things that a chest has just brought are listed there, but don't belong to the player yet.</summary>
    static void MarkUseFromChestSummary(InventoryItem item)
    {
        item.WasUsedFromChestSummary |= !item.IsOwned;
        item.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    static void Show(MessageBoxContext? box)
    {
        if (box != null)
            MessageBox.Show(box);
    }

    static void GoToSource(ResourceSpec? resource)
    {
        var (section, arguments) = SourceOf(resource);
        section.Enter(arguments, section == SectionID.Shop_Refining_List ? new ShopListSectionStorageInfo { Payment = resource?.Id } : null);
    }

    static (SectionID Section, object Arguments) SourceOf(ResourceSpec? resource) => resource?.Subtype switch
    {
        ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial => (SectionID.Shop_Refining_List, _refiningBundleGroupConfig),
        ResourceSubtype.ScrappedMaterial => (SectionID.ShipScrapping_List, resource.ResourceId),
        _ when ArtifactHallManager.Instance.IsRefinableArtifactResource(resource) => (SectionID.Shop_Refining_List, _refiningArtifactsBundleGroupConfig),
        _ => (SectionID.Shop_List, _resourceBundleGroupConfig)
    };

    void OpenChests(IList<long> chests, InventoryItem kind)
    {
        if (chests.Count == 0 || SemaphoreManager.IsActive(OpenChestsCategory))
            return;

        // The screen shows the crate that opens.
        _localeSettings!.LootChestRewardContext.SetHeader((int)(kind.IdRefs?.ArtId ?? 0), chests.Count);
        _inventoryServiceCache.Required.OpenChestAndGetContent(chests, new SemaphoreCallbackContainer<OpenedChestsContent>(OnOpenLootChestSuccess, OnOpenLootChestFailure, OpenChestsCategory, 0));
    }

    bool IsHeldByChestSummary(InventoryItem item)
    {
        if (item.WasUsedFromChestSummary)
            LeaveChestSummary(() => SectionID.InventoryList.Enter(item));
        return item.WasUsedFromChestSummary;
    }

    /// <summary>Asks first while crates are still closed.</summary>
    void LeaveChestSummary(Action leave)
    {
        if (SectionID.Shop_Summary.IsCurrent && ShopSceneManager.Instance.HasClosedCrates)
            _localeSettings!.LeaveChestSummaryWarningMessageContext.Ask(leave);
        else
            leave();
    }

    /// <summary>What the player has none of, and can't buy on the spot, is in the shop.</summary>
    bool IsSoldOut(InventoryItem item)
    {
        if (item.Amount != 0 || IsConvertible(item))
            return false;
        SectionID.Shop_List.Enter(ShopCategory.Lumerac);
        return true;
    }
}
