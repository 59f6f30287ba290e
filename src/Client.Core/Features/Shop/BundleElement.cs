using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>Names the list of an offer from which a thing comes.</summary>
public enum BundleElementType
{
    None = -1, Static, Dynamic, Gifts, Showcase, Multiplied
}

/// <summary>Something that lies in an offer.</summary>
public class BundleElement(InventoryItem element, BundleElementType type)
{
    public InventoryItem Element { get; set; } = element;
    public BundleElementType Type { get; set; } = type;

    /// <summary>The elements for those things that aren't in the list yet. Those that are there take the new type.</summary>
    public static List<BundleElement> ClassifyAndGetTheDifference(BundleElementType type, List<InventoryItem> minuend, List<BundleElement> subtrahend)
    {
        var result = new List<BundleElement>();
        foreach (var item in minuend.Where(static item => item != null))
        {
            if (subtrahend.Find(element => element?.Contains(item) == true) is { } known)
                known.Type = type;
            else
                result.Add(new BundleElement(item, type));
        }

        return result;
    }

    /// <summary>Leaves out what its static data keeps from lists.</summary>
    public static void GetBundleElementsExcludingFilter(IList<BundleElement>? allContent, ShowInInventoryRule inventoryRule, out ReadOnlyCollection<BundleElement> content) =>
        content = (allContent ?? []).Where(element => !element.Element.IsExcludedBy(inventoryRule)).ToList().AsReadOnly();

    /// <summary>Copies that say how much of each comes with so many of the offer.</summary>
    public static List<BundleElement> GetBundleElementsAmountMultiplied(IReadOnlyList<BundleElement> allContent, int multiplier) => allContent
        .Select(element => new BundleElement(new InventoryItem(element.Element) { AccumulatedAmount = element.Element.Amount * multiplier }, element.Type)).ToList();

    /// <summary>Plans have no number of their own, but that of what they are for.</summary>
    public bool Contains(InventoryItem itemData) => Element != null
        && (Element.ID, Element.ItemType, Element.Amount, Element.BlueprintSpec) == (itemData.ID, itemData.ItemType, itemData.Amount, itemData.BlueprintSpec);
}
