using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Buffs;

/// <summary>Something that gives players buffs for all that they do: modules, research, boosts. Found by its type.</summary>
internal interface IBuffGiver
{
    IEnumerable<GlobalActiveBuff> BuffsOf(Player player);
}
