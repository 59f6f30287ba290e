using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// One way to pay in the popup in which things are spent: so many of an item, or the premium currency. It works out what the picked amount does
/// and costs.
/// </summary>
public class InventoryForPopup : IReactiveObservable
{
    static readonly ActionType[] _spendingActions = [ActionType.Purchase, ActionType.Upgrade, ActionType.Promote, ActionType.Repair, ActionType.Claim];

    readonly InventoryItem? _inventoryItem;
    readonly TimerDataContext _totalTimeContext = new(0);
    readonly List<ResourceCostData> _cachedCostList = new(1);
    readonly ResourceSubtype _resourceType;
    long _maxItemsToUse = 1;

    /// <summary>What the player has picked.</summary>
    public int AmountSelected = 1;

    /// <summary>Gives to the alliance.</summary>
    public bool IsDonationUse;

    /// <summary>What one donation earns.</summary>
    public int AlliancePointsGained;

    /// <summary>Buys chests.</summary>
    public bool IsChestPurchase;

    public static class DirtyFlags
    {
        public const int MaxItemsToUse = 2;
        public const int InstantCost = 4;
    }

    /// <param name="inventoryItem">Null for the row that pays with the premium currency.</param>
    /// <param name="isConvertible">What is missing of the item can be bought.</param>
    /// <param name="resource">What the player is after.</param>
    public InventoryForPopup(ResourceData? instantCost, InventoryItem? inventoryItem, bool isConvertible, IActionData? target, IActionHandler handler, ResourceData? resource)
    {
        (InstantCost, _inventoryItem, IsConvertible, ActionTarget, ActionHandler, Resource) = (instantCost, inventoryItem, isConvertible, target, handler, resource);
        Job = target as IJob;
    }

    public InventoryForPopup(ResourceData? instantCost, ResourceData? resource, ResourceSubtype type, IActionData? target, IActionHandler handler)
        : this(instantCost, null, false, target, handler, resource) => _resourceType = type;

    /// <summary>Listeners hear of each change at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public InventoryItem? InventoryItem => _inventoryItem;
    public bool IsLumeracUse => _inventoryItem == null;
    public bool IsConvertible { get; }
    public IJob? Job { get; }
    public IActionData? ActionTarget { get; }
    public IActionHandler ActionHandler { get; }
    public ResourceData? InstantCost { get; }
    public ResourceData? Resource { get; }

    /// <summary>All that the popup is to bring together.</summary>
    public ResourceData? TotalResourceRequired { get; set; }

    /// <summary>Whether the player may hurry the job: ranks of an alliance may forbid it for shared jobs, never for the player's own.</summary>
    public bool HasPermisionToSpeedUpJob => Job is not { IsAllianceJob: true } || AllianceStarbaseManager.Instance.HasPermissionToSpeedupJob();

    public ResourceSubtype ResourceType => _inventoryItem?.ResourceData?.ResourceType ?? _resourceType;
    public ActionBehaviour ActionBehaviour => ResourceType == ResourceSubtype.SpeedupToken ? ActionBehaviour.Speedup : ActionBehaviour.Instant;
    public int SpeedupTimeReductionInSeconds => ResourceType == ResourceSubtype.SpeedupToken ? (int)(_inventoryItem?.ResourceSpec?.SpeedupParams?.ReductionInSeconds ?? 0) : 0;

    /// <summary>What is given comes from the stores, which change all the time; anything else lies in the inventory.</summary>
    public long AmountOwned => (IsDonationUse ? _inventoryItem?.ResourceData?.Amount : _inventoryItem?.Amount) ?? 0;
    public long AmountToBuy => AmountSelected - AmountOwned;
    public int Generation => _inventoryItem?.ResourceData?.Generation ?? 0;
    public IdRefs? IdRefs => _inventoryItem != null ? _inventoryItem.IdRefs : InstantCost?.Spec.IdRefs;

    public long MaxItemsToUse { get => _maxItemsToUse; set => DirtyFlagsObservable.Set(ref _maxItemsToUse, value, DirtyFlags.MaxItemsToUse); }

    /// <summary>What the picked amount could take off a job. The same object each time.</summary>
    public TimerDataContext TotalTime
    {
        get
        {
            _totalTimeContext.SetNewData((long)SpeedupTimeReductionInSeconds * AmountSelected);
            return _totalTimeContext;
        }
    }

    public bool CanFinishJob => Job != null && TotalTime.TotalDuration >= Job.RemainingTime;

    /// <summary>What it does take off this one: never more than is left.</summary>
    public TimeSpan TimeSaved => CanFinishJob ? Job!.RemainingTime : TotalTime.TotalDuration;

    /// <summary>How much of the resource its packages hold.</summary>
    public long TotalAmount
    {
        get
        {
            if (ResourceType == ResourceSubtype.ResourceBatch)
                return _inventoryItem != null ? AmountOfOne * AmountSelected : Resource?.Amount ?? 0;
            Debug.LogErrorFormat("TotalAmount should not be used on this resource type ({0})", ResourceType);
            return 0;
        }
    }

    /// <summary>What lies in one package.</summary>
    public long AmountOfOne => _inventoryItem?.ResourceSpec?.BatchParams?.ResourceAmount ?? 0;

    /// <summary>The price in the premium currency: all of it, or what the missing items cost.</summary>
    public ResourceData? TotalCost => _inventoryItem == null ? InstantCost : Hub.InventoryManager.GetResourceCost(_inventoryItem.ResourceSpec, AmountToBuy);

    /// <summary>What is spent of the item, or paid for what it stands for. The same list each time.</summary>
    public List<ResourceCostData> ActionCost
    {
        get
        {
            var owned = _inventoryItem!.ResourceData;
            _cachedCostList.Clear();
            _cachedCostList.Add(new ResourceCostData(new ResourceData(owned.Spec, AmountSelected * (IsDonationUse || IsChestPurchase ? InstantCost!.Amount : 1)), owned));
            return _cachedCostList;
        }
    }

    /// <summary>The one that things are spent on.</summary>
    public static ActionType ActionOf(IActionData target)
    {
        foreach (var type in _spendingActions)
        {
            if (target.SupportedActions.Contains(type))
                return type;
        }

        return target.SupportedActions.Contains(ActionType.Invalid) ? ActionType.Invalid : ActionType.Upgrade;
    }

    /// <summary>The premium currency leads; then what helps most with a job, the smallest packages, the shields that the player has.</summary>
    public static int Sort(InventoryForPopup a, InventoryForPopup b)
    {
        if (a.IsLumeracUse || b.IsLumeracUse)
            return b.IsLumeracUse.CompareTo(a.IsLumeracUse);
        if (a.ResourceType != b.ResourceType)
            return 0;

        var (x, y) = (a.InventoryItem!.ResourceSpec, b.InventoryItem!.ResourceSpec);
        return a.ResourceType switch
        {
            ResourceSubtype.SpeedupToken => b.SpeedupTimeReductionInSeconds.CompareTo(a.SpeedupTimeReductionInSeconds),
            ResourceSubtype.ResourceBatch => a.AmountOfOne.CompareTo(b.AmountOfOne),
            ResourceSubtype.PeaceShieldToken when a.AmountOwned > 0 != b.AmountOwned > 0 => b.AmountOwned.CompareTo(a.AmountOwned),
            ResourceSubtype.PeaceShieldToken => (x.PeaceShieldParams?.DurationInSeconds ?? 0).CompareTo(y.PeaceShieldParams?.DurationInSeconds ?? 0),
            _ => 0
        };
    }

    /// <summary>The premium price has moved on, as with the time that a job has left.</summary>
    public void InstantCostChanged() => DirtyFlagsObservable.SetFlag(DirtyFlags.InstantCost);
}
