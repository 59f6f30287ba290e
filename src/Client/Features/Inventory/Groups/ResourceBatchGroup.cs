namespace Vantro.Orvex.Inventories;

/// <summary>Packages of one resource, whose name stands in the header.</summary>
public class ResourceBatchGroup(int sortingOrder, IdRefs idRefs, long unpackedResourceId, string resourceName) : IGroupingData
{
    public int SortingOrder { get; set; } = sortingOrder;
    public IdRefs IdRefs { get; set; } = idRefs;
    public long UnpackedResourceId { get; set; } = unpackedResourceId;
    public object[] LocaParams { get; set; } = [resourceName];

    public bool ContainsElement(object? element) => element is InventoryItem { ResourceSpec.BatchParams: { } batch } && batch.ResourceId == UnpackedResourceId;
}
