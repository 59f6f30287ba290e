using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Slots;

internal static class SlotPlaces
{
    private const int MostOfAKind = 100;

    /// <summary>All places of these kinds, still empty. Each keeps its id for good.</summary>
    public static IEnumerable<EntitySlot> Places(this IEnumerable<SlotSpec> specs) => specs.SelectMany(
        spec => Enumerable.Range(1, spec.MaxSlots).Select(place => new EntitySlot { Id = (spec.Id * MostOfAKind) + place, SlotSpecId = spec.Id, SlotType = spec.SlotType }));
}
