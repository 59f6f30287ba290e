using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Research;

/// <summary>Levels of research that a consumable brings at once, without any work.</summary>
internal sealed class UnlockedResearch(ResearchLevels levels, StaticTables tables)
{
    private readonly Dictionary<long, ResearchUnlockSpecParams> _unlocks = tables.Get<StaticSyncConsumableSpecsResponse>().Spec
        .Where(static spec => spec.ConsumableUnlockSpecParams?.ResearchProject != null).ToDictionary(static spec => spec.Id, static spec => spec.ConsumableUnlockSpecParams.ResearchProject);

    /// <summary>Levels come one after the other. All else is always of use.</summary>
    public bool IsOfUse(Player player, Find thing) =>
        thing.Type != InventoryItemType.InventoryConsumable || !_unlocks.TryGetValue(thing.Id, out var unlock) || levels.Of(player, unlock.ResearchId) == unlock.Level - 1;

    /// <returns>False for a consumable that unlocks none.</returns>
    public bool TryUnlock(Player player, long consumable)
    {
        if (!_unlocks.TryGetValue(consumable, out var unlock))
        {
            return false;
        }

        if (levels.Of(player, unlock.ResearchId) < unlock.Level)
        {
            levels.Set(player, unlock.ResearchId, unlock.Level);
        }

        return true;
    }

    public bool IsUnlocked(long project) => _unlocks.Values.Any(unlock => unlock.ResearchId == project);
}
