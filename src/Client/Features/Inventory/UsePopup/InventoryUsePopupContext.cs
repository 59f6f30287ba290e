using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>What the popup is for in which things are spent, and the ways to pay there.</summary>
public class InventoryUsePopupContext(ResourceSubtype resourceSubtype, ResourceCostData? cost) : IReactiveObservable, IActionContext
{
    CachedService<ResourcesService> _resourcesServiceCache;
    Action<bool, ActionBehaviour>? _onJobCompletedCallback;
    IJob? _targetAsIJob;

    /// <summary>Whether the player only looks at the inventory; nothing waits for it.</summary>
    public bool IsUseFromInventory;

    public static class DirtyFlags
    {
        public const int List = 1;
        public const int Target = 2;
        public const int JobDone = 4;
    }

    /// <summary>Listeners hear of each change at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The kind of thing that is spent.</summary>
    public ResourceSubtype ResourceSubtype { get; } = resourceSubtype;

    /// <summary>What is missing, for packages.</summary>
    public ResourceCostData? Cost { get; } = cost;

    /// <summary>What has to be left of the premium currency when the rest is bought for it.</summary>
    public ResourceCostData? Kept { get; set; }
    public List<InventoryForPopup> UsableItems { get; } = [];
    public IActionHandler Owner { get => Late.Of(field); private set; }
    public IActionData? Target { get; private set; }
    public IList<IActionData>? Targets => Target == null ? null : [Target];
    public ActionLocaleSetting? ActionSettings => null;
    public IList<ActionLocaleSetting>? ActionSettingsList => null;
    public object[]? ButtonContextIdentifierParameters => null;
    public StarbaseShieldData? ShieldData { get; private set; }
    public bool IsDonationUse { get; set; }
    public AllianceProfile? AllianceProfile { get; set; }

    /// <summary>Heads the popup of a thing without a title of its own.</summary>
    public LocaleTextContext? TitleTextContext { get; set; }

    public IJob? ActionableJob => _targetAsIJob;
    public JobType JobType => _targetAsIJob?.Type ?? 0;
    public JobState JobState => _targetAsIJob?.State ?? JobState.Inactive;

    /// <summary>Whether the popup has served its purpose.</summary>
    public bool CanAutoClose
    {
        get
        {
            if (IsDonationUse)
                return true;
            if (ResourceSubtype != ResourceSubtype.ResourceBatch)
                return _targetAsIJob is { State: JobState.Collected };
            if (IsUseFromInventory)
                return UsableItems.Count == 0;
            IList<ResourceData>? missing = null;
            return Cost == null || !_resourcesServiceCache.Required.TryGetCostShortfalls([Cost], ref missing);
        }
    }

    /// <param name="callback">Once, when the job is done or the price can be paid.</param>
    public void UpdateContext(IActionHandler owner, IActionData? target, Action<bool, ActionBehaviour>? callback, StarbaseShieldData? shieldData)
    {
        var isNewTarget = !ReferenceEquals(target, Target);
        UnsubscribeJobEvent();
        (Owner, Target, _onJobCompletedCallback, ShieldData) = (owner, target, callback, shieldData);
        _targetAsIJob = target as IJob;
        _targetAsIJob?.DirtyFlagsObservable.Subscribe(HandleJobReactiveEvent);
        DirtyFlagsObservable.SetFlag(isNewTarget ? DirtyFlags.List | DirtyFlags.Target : DirtyFlags.List);
    }

    public void ListChanged() => DirtyFlagsObservable.SetFlag(DirtyFlags.List);

    public void UnsubscribeJobEvent() => _targetAsIJob?.DirtyFlagsObservable.Unsubscribe(HandleJobReactiveEvent);

    public void ClearOnJobCompletedCallback() => _onJobCompletedCallback = null;

    public void CallOnJobCompletedCallback()
    {
        var callback = _onJobCompletedCallback;
        _onJobCompletedCallback = null;
        callback?.Invoke(true, ActionBehaviour.Collect);
    }

    void HandleJobReactiveEvent(int dirtyFlags)
    {
        if ((dirtyFlags & Job.DirtyFlagsConsts.REMAINING_TIME) != 0)
        {
            foreach (var row in UsableItems)
                row.MaxItemsToUse = Hub.InventoryManager.CalculateMaxUsesForItem(row, Cost);
        }

        if ((dirtyFlags & Job.DirtyFlagsConsts.SPEEDUP_COST) != 0)
            UsableItems.ForEach(static row => row.InstantCostChanged());

        if (JobState is not (JobState.Complete or JobState.Collected))
            return;
        CallOnJobCompletedCallback();
        if (JobState == JobState.Collected)
            UnsubscribeJobEvent();
        DirtyFlagsObservable.SetFlag(DirtyFlags.JobDone);
    }
}
