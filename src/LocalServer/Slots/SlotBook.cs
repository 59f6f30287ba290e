using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Slots;

internal sealed class SlotBook(Components components)
{
    private readonly List<ISlots> _kinds = components.All<ISlots>();

    /// <param name="type">Null for all. The client forgets those of the type that aren't here.</param>
    public EntitySlotsData Of(Player player, SlotType? type)
    {
        var answer = new EntitySlotsData
        {
            EntitySlots =
            {
                _kinds.GroupBy(kind => kind.Owner).Select(kinds => new EntitySlotsData.Types.EntitySlots
                {
                    EntityType = kinds.Key, Slots = { kinds.SelectMany(kind => kind.Of(player)).Where(slot => type == null || slot.SlotType == type) },
                }),
            },
        };
        if (type is { } only)
        {
            answer.RequestedSlotTypes.Add(only);
        }

        return answer;
    }
}
