namespace Vantro.Orvex.Inventories;

/// <summary>Boosts of one category.</summary>
public class ConsumableGroup(ConsumableCategoryConfig config) : IGroupingData
{
    public ConsumableCategoryConfig Config { get; set; } = config;
    public IdRefs IdRefs { get; set; } = new() { ArtId = config.ArtId, LocaId = config.LocaId };
    public long CategoryId => Config.Id;
    public int SortingOrder => Config.SortOrder;
    public object[]? LocaParams => null;

    public bool ContainsElement(object? element) => element is InventoryItem { ConsumableSpec: { } boost } && boost.Category == CategoryId;
}
