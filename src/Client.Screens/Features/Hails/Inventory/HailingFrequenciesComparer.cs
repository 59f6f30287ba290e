using System.Collections.Generic;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>What the player has comes first, and of that the rarest; the rest keeps its order.</summary>
public sealed class HailingFrequenciesComparer : IComparer<InventoryItem>
{
    public int Compare(InventoryItem? x, InventoryItem? y)
    {
        if (x == null || y == null)
            return (x == null).CompareTo(y == null);
        return y.IsOwned.CompareTo(x.IsOwned) is not 0 and var owned ? owned
            : ((int)y.Rarity).CompareTo((int)x.Rarity) is not 0 and var rarity ? rarity
            : x.Cosmetic.Sorting.CompareTo(y.Cosmetic.Sorting);
    }
}
