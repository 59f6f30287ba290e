using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Rewards;

/// <summary>The room in which one sees what one has won.</summary>
public static class PrizeRoom
{
    static readonly int Rarity = NameHash.Of("Rarity");

    /// <summary>Gives the room the colour of the best thing.</summary>
    public static void ShineFor(this Animator? room, IEnumerable<InventoryItem> things) =>
        room.SetIntegerSafe(Rarity, things.Select(static thing => (int)thing.Rarity.Value).DefaultIfEmpty().Max());
}
