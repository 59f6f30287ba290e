/*
 * Looks through the rewards of all research levels once, when it is made, and keeps those that are
 * workers. ShutFor then compares them with the player's stored levels at each call.
 */
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Research;

/// <summary>Keeps the workers shut that a level of research brings, until the player has that level.</summary>
internal sealed class ResearchedWorkers(ResearchLevels levels, StaticTables tables) : IShutPlaces
{
    private readonly List<(JobType Type, long Project, int Level, int Count)> _workers = Find(levels, tables);

    /// <summary>
    /// With one worker at level 2 and one at level 3 of a project, a player at level 2 has one
    /// shut: 2 &lt; 2 fails, 2 &lt; 3 holds.
    /// </summary>
    public int ShutFor(Player player, JobType type) => _workers.Where(worker => worker.Type == type && levels.Of(player, worker.Project) < worker.Level).Sum(worker => worker.Count);

    private static List<(JobType Type, long Project, int Level, int Count)> Find(ResearchLevels levels, StaticTables tables)
    {
        var kinds = tables.Get<StaticSyncWorkerResponse>().Spec.ToDictionary(worker => worker.Id, worker => worker.JobType);
        // Index counts from 0, so the first entry's workers belong to level 1.
        return [.. from project in levels.Projects
                   from level in project.Value.Levels.Index()
                   from reward in level.Item.Rewards
                   where reward.Type == InventoryItemType.InventoryWorker
                   select (kinds[reward.CommonParams.RefId], project.Key, level.Index + 1, (int)reward.Count)];
    }
}
