using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Slots;

/// <summary>Places of one kind that a player has. Found by its type. Ids are unique over all kinds.</summary>
internal interface ISlots
{
    EntityType Owner => EntityType.Player;

    IEnumerable<EntitySlot> Of(Player player);
}
