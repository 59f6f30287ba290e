using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Research;

/// <summary>Levels of research that come without any work: by a consumable, or by the look that is all that a project would bring.</summary>
internal sealed class UnlockedResearch
{
    private readonly ResearchLevels _levels;
    private readonly Dictionary<long, ResearchUnlockSpecParams> _unlocks;
    private readonly Dictionary<long, long> _projectsOfLooks;

    public UnlockedResearch(ResearchLevels levels, StaticTables tables, Database database, Wardrobe wardrobe)
    {
        _levels = levels;
        _unlocks = tables.Get<StaticSyncConsumableSpecsResponse>().Spec
            .Where(static spec => spec.ConsumableUnlockSpecParams?.ResearchProject != null).ToDictionary(static spec => spec.Id, static spec => spec.ConsumableUnlockSpecParams.ResearchProject);
        _projectsOfLooks = levels.Projects.Where(static project => project.Value.Levels is [{ Rewards: [{ Type: InventoryItemType.InventoryCosmetics }] }])
            .ToDictionary(static project => project.Value.Levels[0].Rewards[0].CommonParams.RefId, static project => project.Key);

        // Looks that were earned before this was known.
        foreach (var (look, project) in _projectsOfLooks)
        {
            wardrobe.OwnersOf(look).ForEach(player => database.Run($"insert or ignore into research (player, project, level) values ({player}, {project}, 1)"));
        }
    }

    /// <summary>Levels come one after the other. All else is always of use.</summary>
    public bool IsOfUse(Player player, Find thing) =>
        thing.Type != InventoryItemType.InventoryConsumable || !_unlocks.TryGetValue(thing.Id, out var unlock) || _levels.Of(player, unlock.ResearchId) == unlock.Level - 1;

    /// <returns>False for a consumable that unlocks none.</returns>
    public bool TryUnlock(Player player, long consumable)
    {
        if (!_unlocks.TryGetValue(consumable, out var unlock))
        {
            return false;
        }

        if (_levels.Of(player, unlock.ResearchId) < unlock.Level)
        {
            _levels.Set(player, unlock.ResearchId, unlock.Level);
        }

        return true;
    }

    /// <summary>Whoever has a look needs no research for it.</summary>
    public void Know(Player player, long look)
    {
        if (_projectsOfLooks.TryGetValue(look, out var project) && _levels.Of(player, project) == 0)
        {
            _levels.Set(player, project, 1);
        }
    }

    public bool IsUnlocked(long project) => _unlocks.Values.Any(unlock => unlock.ResearchId == project);
}
