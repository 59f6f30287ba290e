using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Alliances;

/// <summary>What the tables say about ranks, levels and limits.</summary>
internal sealed class AllianceRules(StaticTables tables)
{
    private readonly Dictionary<long, AllianceRankSpec> _ranks = tables.Get<StaticSyncAllianceRankSpecsResponse>().AllianceRankSpecs.ToDictionary();
    private readonly Dictionary<int, AllianceLevelSpec> _levels = tables.Get<StaticSyncAllianceLevelSpecsResponse>().AllianceLevelSpecs.ToDictionary();

    private readonly Dictionary<string, int> _rights =
        tables.Get<StaticSyncAlliancePermissionSpecsResponse>().AlliancePermissionSpecs.Values.ToDictionary(right => right.Name, right => right.Bit);

    public AllianceConfig Limits { get; } = tables.Get<StaticSyncAllianceConfResponse>().AllianceConfig;

    /// <summary>The resource that counts what other alliances think of a player.</summary>
    public long Reputation { get; } = tables.Get<StaticSyncFactionSpecsResponse>().FactionSpecs[tables.Get<StaticSyncAllianceConfResponse>().AllianceConfig.AllianceFactionId].ResourceId;

    public long Leader => RankAt(0);

    public long Newcomer => RankAt(_ranks.Values.Max(rank => rank.RankLevel));

    public int HighestLevel => _levels.Keys.Max();

    /// <summary>0 for the leader; the larger, the lower.</summary>
    public int LevelOf(long rank) => _ranks[rank].RankLevel;

    public long RankAt(int level) => _ranks.Values.First(rank => rank.RankLevel == level).Id;

    public bool Allows(long rank, Right right) => _rights[$"Perm_{right}"] is var bit && (_ranks[rank].Permissions & bit) == bit;

    public AllianceLevelSpec Level(int level) => _levels[Math.Clamp(level, 1, HighestLevel)];
}
