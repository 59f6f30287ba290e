namespace Vantro.Orvex.Inventories;

/// <summary>Something that money can't buy, and how much of it there is and has to be: a resource, or workers.</summary>
public class NonConvertibleCostData
{
    readonly WorkerSpec? _workerSpec;
    readonly long _costAmount = -1;
    readonly long _ownedAmount = -1;

    public NonConvertibleCostData(ResourceCostData resourceCostData) => ResourceCostData = resourceCostData;

    public NonConvertibleCostData(WorkerSpec? workerSpec, long costAmount, long ownedAmount) => (_workerSpec, _costAmount, _ownedAmount) = (workerSpec, costAmount, ownedAmount);

    public ResourceCostData? ResourceCostData { get; }
    public IdRefs? IdRefs => ResourceCostData != null ? ResourceCostData.Spec.IdRefs : _workerSpec?.IdRefs;
    public long CostAmount => ResourceCostData?.Cost.Amount ?? _costAmount;
    public long OwnedAmount => ResourceCostData != null ? ResourceCostData.Owned?.Amount ?? 0 : _ownedAmount;

    /// <summary>Whether only scrapped ships yield it.</summary>
    public bool IsScrapyardExclusive => ResourceCostData?.IsScrapyardExclusive() == true;
    public long SpecId => ResourceCostData?.Spec.Id ?? _workerSpec?.Id ?? -1;
}
