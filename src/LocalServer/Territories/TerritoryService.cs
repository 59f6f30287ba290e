using System.Collections.Generic;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

/// <summary>Something that the owner of a territory can switch on for all members.</summary>
/// <param name="Buff">What it does (records/consumable_buffs.xml).</param>
/// <param name="FromTier">Lower territories don't offer it.</param>
/// <param name="Price">From the alliance's bank.</param>
internal sealed record TerritoryService(long Id, long Buff, int FromTier, Rarity Rarity, IReadOnlyDictionary<long, long> Price);
