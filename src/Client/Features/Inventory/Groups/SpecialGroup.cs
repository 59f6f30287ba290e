namespace Vantro.Orvex.Inventories;

/// <summary>Resources of one kind. Workers are no resources, and have the group of none.</summary>
public class SpecialGroup(int sortingOrder, IdRefs idRefs, ResourceSubtype resourceSubtype) : IGroupingData
{
    public int SortingOrder { get; set; } = sortingOrder;
    public IdRefs IdRefs { get; set; } = idRefs;
    public ResourceSubtype ResourceSubType { get; set; } = resourceSubtype;
    public object[]? LocaParams => null;

    public bool ContainsElement(object? element) => element is InventoryItem item && (item.ResourceSpec?.Subtype ?? ResourceSubtype.None) == ResourceSubType;
}
