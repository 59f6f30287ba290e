using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>Resources of one kind.</summary>
public class SpecialGroup(int sortingOrder, IdRefs idRefs, ResourceSubtype resourceSubtype) : IGroupingData
{
    public int SortingOrder { get; set; } = sortingOrder;
    public IdRefs IdRefs { get; set; } = idRefs;
    public ResourceSubtype ResourceSubType { get; set; } = resourceSubtype;
    public object[]? LocaParams => null;

    public bool ContainsElement(object element) => element is InventoryItem { ResourceData: { } resource } && resource.Spec.Subtype == ResourceSubType;
}
