using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using static Vantro.OrvexServer.Services.ResourcesService;

namespace Vantro.Orvex.Inventories;

/// <summary>The one popup in which the player spends things: on a job, on what is missing, on a shield. It lists what fits, best first.</summary>
public partial class InventoryManager
{
    GenericLoadAndShowUI? _popupLoadAndShow;
    InventoryUsePopupContext? _popupContext;

    /// <summary>Also while it is on its way.</summary>
    public bool IsInventoryPopupOpen => _popupLoadAndShow != null && (_popupLoadAndShow.InProgress || _popupLoadAndShow.IsOpen());

    /// <summary>Offers all that shortens the job.</summary>
    /// <returns>False when there is nothing of that kind: then the job is hurried for its price.</returns>
    public bool ShowSpeedupPopup(IJob job, ActionType actionType, Action<bool, ActionBehaviour>? onJobDoneCallback)
    {
        if (job is not IActionData target || !PopulateAllItems(ResourceSubtype.SpeedupToken, target, null).Any())
            return false;

        ShowPopupInternal(ResourceSubtype.SpeedupToken, target, actionType, null, onJobDoneCallback, null);
        job.DirtyFlagsObservable.Subscribe(HandleJobReactiveEvent);
        return true;
    }

    public bool OwnsSpeedupFor(IJob job) => PopulateAllItems(ResourceSubtype.SpeedupToken, job as IActionData, null).Any(static item => item.Amount > 0);

    /// <summary>Offers packages that hold the resource.</summary>
    /// <param name="kept">What the order takes of the premium currency besides.</param>
    /// <param name="retry">When there is enough of it.</param>
    public void ShowResourceBatchPopup(ResourceData resource, ActionType actionType, ResourceCostData? kept, Action<bool, ActionBehaviour>? retry)
    {
        ShowPopupInternal(ResourceSubtype.ResourceBatch, null, actionType, resource, retry, null);
        _popupContext!.Kept = kept;
    }

    /// <summary>Buys what the player doesn't want to take out of packages.</summary>
    public void BuyRest(ResourceCostData cost) => CostHelperUtility.BuyRest(_popupContext?.Kept is { } kept ? [cost, kept] : [cost], ResourceBatchOpenedCallback);

    public void ShowPeaceShieldPopup(StarbaseShieldData? shieldData) =>
        ShowPopupInternal(ResourceSubtype.PeaceShieldToken, null, ActionType.Invalid, null, null, shieldData);

    public void HidePopup()
    {
        if (IsInventoryPopupOpen)
            _popupLoadAndShow!.Hide();
    }

    public void PeaceShieldUsed() => HidePopup();

    /// <summary>Looks whether one has run out.</summary>
    public void SpeedupUsed()
    {
        if (_popupContext is { ActionableJob: { } job } context && context.UsableItems.Exists(static row => row.InventoryItem is not { Amount: not 0 } && !row.IsConvertible))
            SortSpeedups(job);
    }

    /// <summary>How much of it is in the batches that the player holds.</summary>
    public long AmountInOwnedBatches(ResourceData resourceData) => GetOwnedBatches(resourceData).Sum(static item => item.Amount * item.ResourceSpec.BatchParams.ResourceAmount);

    /// <summary>The first that the player holds of those that unpack into it.</summary>
    public InventoryItem? FindOwnedBatches(ResourceData resourceData) => GetOwnedBatches(resourceData).FirstOrDefault();

    IEnumerable<InventoryItem> GetOwnedBatches(ResourceData resourceData) => GetInventory(InventoryId.Resources)?.Items.Where(item =>
        item is { ClientSideType: InventoryItemType.InventoryResourceBatch, Amount: > 0 } && item.ResourceSpec.BatchParams?.ResourceId == resourceData.ID) ?? [];

    /// <summary>Counts as many as it takes, of those that the player has or can buy.</summary>
    public long CalculateMaxUsesForItem(InventoryForPopup row, ResourceCostData? costData)
    {
        switch (row.ResourceType)
        {
            case ResourceSubtype.ResourceBatch:
                var missing = costData?.Shortfall.Amount ?? 0;
                var uses = missing > 0 && row.AmountOfOne > 0 ? Math.Min((missing + row.AmountOfOne - 1) / row.AmountOfOne, row.AmountOwned) : row.AmountOwned;
                return Math.Max(1, uses);
            case ResourceSubtype.SpeedupToken:
                if (row.SpeedupTimeReductionInSeconds < 1)
                    return 0;
                var wanted = (row.Job?.RemainingTime.TotalSeconds ?? 0) / row.SpeedupTimeReductionInSeconds;
                return Math.Max(0, (long)Math.Ceiling(row.IsConvertible ? wanted : Math.Min(wanted, row.AmountOwned)));
            default:
                return 1;
        }
    }

    void ShowPopupInternal(ResourceSubtype kind, IActionData? target, ActionType actionType, ResourceData? resource, Action<bool, ActionBehaviour>? callback,
        StarbaseShieldData? shieldData)
    {
        ContextOfPopup(kind, target, actionType, resource, callback, shieldData);
        _popupLoadAndShow = Popups.InventoryItemUsePopup;
        ShowPopup();
    }

    internal InventoryUsePopupContext ContextOfPopup(ResourceSubtype kind, IActionData? target, ActionType actionType, ResourceData? resource, Action<bool, ActionBehaviour>? callback,
        StarbaseShieldData? shieldData)
    {
        ResetPopupCallbacks();
        _popupContext = new InventoryUsePopupContext(kind, resource is null ? null : Resources.TryConvertToResourceCost(resource))
        {
            IsUseFromInventory = kind == ResourceSubtype.ResourceBatch && actionType == ActionType.View
        };
        _popupContext.UsableItems.AddRange(PopulateAllItems(kind, target, resource).Select(item => CreateInventoryForPopup(kind, target, actionType, resource, item)));
        switch (kind)
        {
            case ResourceSubtype.PeaceShieldToken:
                SortPeaceShields();
                break;
            case ResourceSubtype.ResourceBatch:
                SortResourceBatches(resource!, _popupContext.Cost);
                break;
            default:
                SortSpeedups((IJob)target!);
                break;
        }

        _popupContext.UpdateContext(Hub.JobsManager, target, callback, shieldData);
        return _popupContext;
    }

    void ShowPopup()
    {
        _popupLoadAndShow!.OnHidden -= OnPopupHidden;
        _popupLoadAndShow.OnHidden += OnPopupHidden;
        _popupLoadAndShow.LoadAndShowWithContext(_popupContext!);
    }

    IEnumerable<InventoryItem> PopulateAllItems(ResourceSubtype kind, IActionData? target, ResourceData? resource)
    {
        var job = target as IJob;
        var items = GetInventory(job is { IsAllianceJob: true } ? InventoryId.Alliance : InventoryId.Resources)?.Items.ToList() ?? [];
        return items.Where(item => item.ResourceData?.ResourceType == kind && !ShouldSkipItem(kind, item, job, resource));
    }

    bool ShouldSkipItem(ResourceSubtype kind, InventoryItem item, IJob? job, ResourceData? resource)
    {
        if (kind == ResourceSubtype.PeaceShieldToken)
            return false;
        if (item.Amount == 0 && !IsConvertible(item))
            return true;
        if (kind == ResourceSubtype.ResourceBatch)
            return item.ResourceSpec.BatchParams?.ResourceId != resource?.ID && item.ResourceSpec.Id != resource?.ID;
        return job == null || item.ResourceSpec.OwnerType != (job.IsAllianceJob ? ResourceOwnerType.Alliance : ResourceOwnerType.Player)
            || item.ResourceSpec.SpeedupParams?.SupportedJobs.Contains(job.Type) != true || job.Tier != item.ResourceData.Generation;
    }

    InventoryForPopup CreateInventoryForPopup(ResourceSubtype kind, IActionData? target, ActionType actionType, ResourceData? resource, InventoryItem item)
    {
        var row = kind switch
        {
            ResourceSubtype.PeaceShieldToken => new InventoryForPopup(null, item, IsConvertible(item), item, this, null),
            ResourceSubtype.ResourceBatch => new InventoryForPopup(resource, item, IsConvertible(item), item, this, resource),
            ResourceSubtype.SpeedupToken => new InventoryForPopup(target!.GetInstantCost(actionType)?.Cost, item, IsConvertible(item), target, this, null),
            _ => throw new ArgumentException($"Invalid resource subtype: {kind}")
        };
        if (kind != ResourceSubtype.PeaceShieldToken)
            row.MaxItemsToUse = CalculateMaxUsesForItem(row, _popupContext!.Cost);
        return row;
    }

    /// <summary>The smallest that ends the job by itself, and all smaller ones. A job that may be ended for nothing needs none.</summary>
    void SortSpeedups(IJob job)
    {
        var rows = _popupContext!.UsableItems;
        var currencyRow = rows.Find(static row => row.IsLumeracUse);
        if (currencyRow != null && rows.Count == 1)
            return;

        rows.RemoveAll(static row => row.IsLumeracUse);
        var price = job.GetInstantCost();
        if (price is { Cost.Amount: not 0 })
        {
            rows.RemoveAll(static row => row.InventoryItem is not { Amount: not 0 } && !row.IsConvertible);
            rows.SafeSort(Comparer<InventoryForPopup>.Create(InventoryForPopup.Sort));
            var best = rows.FindLastIndex(row => job.RemainingTime.TotalSeconds <= row.SpeedupTimeReductionInSeconds);
            if (best > 0)
                rows.RemoveRange(0, best);
        }
        else
        {
            rows.Clear();
        }

        if (ResourcesUtilities.IsNullOrFree(price))
            rows.Insert(0, currencyRow ?? new InventoryForPopup(price?.Cost, null, ResourceSubtype.SpeedupToken, (IActionData)job, this));
        _popupContext.ListChanged();
    }

    void SortResourceBatches(ResourceData resourceData, ResourceCostData? costData)
    {
        var rows = _popupContext!.UsableItems;
        // Whoever looks into packages isn't short of anything.
        var isLooking = _popupContext.IsUseFromInventory;
        rows.RemoveAll(row => row.IsLumeracUse || row.InventoryItem is not { Amount: not 0 } && (isLooking || !row.IsConvertible));
        rows.SafeSort(Comparer<InventoryForPopup>.Create(InventoryForPopup.Sort));
        rows.ForEach(row => row.MaxItemsToUse = CalculateMaxUsesForItem(row, isLooking ? null : costData));
        if (!isLooking && CurrencyRowFor(resourceData) is { } currencyRow)
            rows.Insert(0, currencyRow);
        _popupContext.ListChanged();
    }

    /// <summary>What is still missing, for the premium currency.</summary>
    InventoryForPopup? CurrencyRowFor(ResourceData wanted)
    {
        var missing = new ResourceData(wanted.Spec, wanted.Amount - (Resources.TryGetResourceByID(wanted.ID, out var owned) ? owned.Amount : 0));
        if (Resources.GetMainHardCurrency() is not { } currency)
            return null;
        MutableResourceData? price = new(currency.Spec, 0);
        if (missing.Amount <= 0 || Resources.TryConvertToCurrency(missing, ref price) != CurrencyConversionResult.Success || price == null)
            return null;

        var item = new InventoryItem(missing, false);
        item.SetInstantCost(new ResourceCostData(price, currency));
        return new InventoryForPopup(price, missing, ResourceSubtype.ResourceBatch, item, this) { TotalResourceRequired = wanted };
    }

    void SortPeaceShields()
    {
        _popupContext!.UsableItems.SafeSort(Comparer<InventoryForPopup>.Create(InventoryForPopup.Sort));
        _popupContext.ListChanged();
    }

    /// <summary>A package was unpacked. What needed its contents goes on when there is enough.</summary>
    void ResourceBatchOpenedCallback()
    {
        if (_popupContext is not { ResourceSubtype: ResourceSubtype.ResourceBatch, Cost: { } cost } context)
            return;

        SortResourceBatches(cost.Cost, cost);
        IList<ResourceData>? missing = null;
        if (!Resources.TryGetCostShortfalls([cost], ref missing))
            context.CallOnJobCompletedCallback();
    }

    /// <summary>Sorts the rows anew as the time runs out: smaller ones do as well then.</summary>
    void HandleJobReactiveEvent(int flags)
    {
        if ((flags & Job.DirtyFlagsConsts.REMAINING_TIME) == 0 || _popupContext is not { ActionableJob: { } job, UsableItems: { Count: > 0 } rows })
            return;
        if (job.GetInstantCost() is not { Cost.Amount: not 0 } || rows.Skip(1).Any(row => row.SpeedupTimeReductionInSeconds >= job.RemainingTime.TotalSeconds))
            SortSpeedups(job);
    }

    void ResetPopupCallbacks() => _popupContext?.ActionableJob?.DirtyFlagsObservable.Unsubscribe(HandleJobReactiveEvent);

    void OnPopupHidden(CanvasController popup)
    {
        ResetPopupCallbacks();
        if (_heldRequest is { } held && _popupContext?.ActionableJob is { } job)
            ForgetUnlessFree(held, job).RunApart();
    }

    /// <summary>Whoever came from the list of busy workers and has made none free no longer sees that something waits for one.</summary>
    IEnumerator ForgetUnlessFree(JobQueueFullPopupContext held, IJob job)
    {
        // The server may still be to answer, and the job hears of its end a moment later.
        while (SemaphoreManager.IsActive((int)GameEvents.UI_JOB_BUTTON_COMPLETE, job.Id) || SemaphoreManager.IsActive((int)GameEvents.UI_JOB_BUTTON_SPEEDUP, job.Id))
            yield return null;
        if (job.State != JobState.Collected)
            yield return null;
        if (job.State != JobState.Collected && _heldRequest == held)
            ForgetHeldRequest();
    }
}
