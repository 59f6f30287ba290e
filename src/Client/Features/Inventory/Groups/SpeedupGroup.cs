namespace Vantro.Orvex.Inventories;

/// <summary>What shortens a kind of job.</summary>
public class SpeedupGroup(int sortingOrder, IdRefs idRefs, JobType requiredJobType) : IGroupingData
{
    readonly JobType _requiredJobType = requiredJobType;

    public int SortingOrder { get; set; } = sortingOrder;
    public IdRefs IdRefs { get; set; } = idRefs;
    public object[]? LocaParams => null;

    public bool ContainsElement(object? element) => element is InventoryItem { ResourceSpec.SpeedupParams: { } speedup } && speedup.SupportedJobs.Contains(_requiredJobType);
}
