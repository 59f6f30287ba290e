/*
 * Decides which items fall into a group by comparing their grade, cut to an int, with its own;
 * whatever has no grade falls into none.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>Things of one grade.</summary>
public partial class InventoryGroup : IGroupingData
{
    object[]? IGroupingData.LocaParams => null;

    public bool ContainsElement(object? element) => element is InventoryItem { Grade: { } grade } && (int)grade.CurrentValue == Grade;
}
