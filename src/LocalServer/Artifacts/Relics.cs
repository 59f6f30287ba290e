using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Artifacts;

/// <summary>Decides which artifact found pieces belong to: one that the player still lacks some of, common ones more often.</summary>
internal sealed class Relics
{
    /// <summary>The resource of the later levels of all artifacts.</summary>
    public const long Dust = 3166971098;

    // ResearchTreeType on the wire.
    private const int Artifacts = 4;

    private readonly ResearchLevels _levels;
    private readonly ResourceStock _stock;
    private readonly Random _dice;
    private readonly List<(long Project, long Pieces, int Weight)> _kinds;

    public Relics(ResearchLevels levels, ResourceStock stock, StaticTables tables, Random dice)
    {
        (_levels, _stock, _dice) = (levels, stock, dice);
        var resources = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs;
        _kinds = [.. tables.Get<StaticSyncResearchTreeSpecsResponse>().ResearchTrees.Where(static tree => tree.Type == Artifacts)
            .SelectMany(static tree => tree.Projects).Where(levels.Projects.ContainsKey)
            .Select(project => (project, levels.Projects[project].Levels[0].Costs[0].ResourceId))
            .Select(kind => (kind.project, kind.ResourceId, 1 + (int)Rarity.Epic - (int)resources[kind.ResourceId].Rarity))];
    }

    /// <summary>The resources that are pieces of artifacts.</summary>
    public IEnumerable<long> All => _kinds.Select(static kind => kind.Pieces);

    /// <summary>How many pieces of each the player lacks. The store is asked only here: many may be drawn at once.</summary>
    public Dictionary<long, long> LackedBy(Player player)
    {
        var owned = _stock.Of(player);
        return _kinds.ToDictionary(static kind => kind.Pieces, kind => _levels.Projects[kind.Project].Levels.Skip(_levels.Of(player, kind.Project))
            .SelectMany(static level => level.Costs).Where(cost => cost.ResourceId == kind.Pieces).Sum(static cost => cost.Value) - owned.GetValueOrDefault(kind.Pieces));
    }

    /// <param name="lacked">By the resource.</param>
    /// <returns>The resource; null when nothing is lacked.</returns>
    public long? Draw(IReadOnlyDictionary<long, long> lacked)
    {
        var wanted = _kinds.FindAll(kind => lacked[kind.Pieces] > 0);
        var thrown = _dice.Next(Math.Max(1, wanted.Sum(static kind => kind.Weight)));
        foreach (var (_, pieces, weight) in wanted)
        {
            thrown -= weight;
            if (thrown < 0)
            {
                return pieces;
            }
        }

        return null;
    }
}
