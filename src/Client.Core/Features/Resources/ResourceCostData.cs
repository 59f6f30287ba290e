/*
 * Pairs a price with the owned amount of the same resource and derives from the two whether it can
 * be paid, what is missing or left over, and the progress towards it. Both objects are kept by
 * reference, so the answers follow later changes of their amounts without a rebuild. Listeners
 * join through AddUpdateEvents and leave through RemoveUpdateEvents.
 */
using System;
using System.Collections;

namespace Vantro.OrvexServer.Models;

/// <summary>A price beside what the player owns of the same resource.</summary>
public class ResourceCostData : IComparer
{
    readonly ResourceData _resourceCost;
    readonly ResourceData? _resourceOwned;
    ProgressData? _progressData;

    /// <param name="owned">May be missing.</param>
    public ResourceCostData(ResourceData cost, ResourceData? owned)
    {
        if (cost == null)
            throw new ArgumentException("Cannot construct a cost object with null cost. Please check the value of the cost object being supplied to the constructor.");
        // Subtracting different resources would only log an error and return the left amount, so a
        // mismatch is stopped here.
        if (owned != null && owned.ID != cost.ID)
            throw new ArgumentException($"Non-matching resource specs supplied to constructor. Please check the values and types & specs of both parameters supplied. cost: {cost.ID} owned: {owned.ID}");
        if (owned != null && owned.ResourceType != cost.ResourceType)
            throw new ArgumentException("Non-matching subtypes supplied to constructor. Please check the values and subtypes of both parameters supplied.");

        (_resourceCost, _resourceOwned) = (cost, owned);
    }

    /// <summary>
    /// Cost and MutableCost are the same object, so UpdateAmount on it moves the price used here.
    /// </summary>
    public ResourceCostData(MutableResourceData cost, ResourceData? owned) : this((ResourceData)cost, owned) => MutableCost = cost;

    public ResourceData Cost => _resourceCost;

    /// <summary>Null for a price that never changes.</summary>
    public MutableResourceData? MutableCost { get; }
    public ResourceData? Owned => _resourceOwned;
    public ResourceSpec Spec => _resourceCost.Spec;
    public ResourceSubtype SubType => _resourceCost.ResourceType;
    /// <summary>
    /// Without an owned object this is false, even for a price of 0.
    /// </summary>
    public bool CanAfford => _resourceOwned != null && _resourceOwned.Amount >= _resourceCost.Amount;

    /// <summary>Negative when more is owned than asked.</summary>
    public ResourceData Shortfall => _resourceOwned == null ? _resourceCost : _resourceCost - _resourceOwned;
    /// <summary>
    /// Negative when too little is owned: 30 owned of 100 asked gives -70.
    /// </summary>
    public ResourceData? Surplus => _resourceOwned == null ? null : _resourceOwned - _resourceCost;

    /// <summary>What is owned of what is asked.</summary>
    public ProgressData CostProgress
    {
        get
        {
            // One object is kept and refilled at each read, so its holder sees new numbers only
            // after this property is read again.
            _progressData ??= new ProgressData(_resourceOwned?.Amount ?? 0, _resourceCost.Amount);
            _progressData.CurrentValue = _resourceOwned?.Amount ?? 0;
            _progressData.MaxValue = _resourceCost.Amount;
            return _progressData;
        }
    }

    /// <summary>What money buys is never missing.</summary>
    public bool IsNonConvertibleReqSatisfied() => Spec.CanBePurchased || CanAfford;

    public bool IsScrapyardExclusive() => SubType == ResourceSubtype.ScrappedMaterial;

    public void AddUpdateEvents(Action action)
    {
        _resourceCost.OnUpdateEvent += action;
        if (_resourceOwned != null)
            _resourceOwned.OnUpdateEvent += action;
    }

    /// <summary>
    /// Needs the same handler that was added, or that one stays subscribed.
    /// </summary>
    public void RemoveUpdateEvents(Action action)
    {
        _resourceCost.OnUpdateEvent -= action;
        if (_resourceOwned != null)
            _resourceOwned.OnUpdateEvent -= action;
    }

    /// <summary>
    /// Sorts by rising SortingIndex, with null entries first.
    /// </summary>
    public int Compare(object? x, object? y) => Nullable.Compare(((ResourceCostData?)x)?.Spec.SortingIndex, ((ResourceCostData?)y)?.Spec.SortingIndex);
}
