/*
 * Answers questions about ranks, permissions and levels from three tables that the update methods
 * replace whole. The tables may come in any order, because HasPermissions brings ranks and
 * permissions together only when asked. Without its table a lookup finds nothing: no permission,
 * rank -1, rank id 0, no level detail. Rank ids and rank levels are different numbers, and GetRank
 * and GetRankId translate between them.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The rules of alliances: their ranks, what each may do, and how they grow. Unknown ranks may do nothing.</summary>
public class AllianceSettings
{
    const int InvalidRank = -1;
    const int LastLeadingRank = 1;

    /// <summary>The names that the server's table has for the permissions.</summary>
    static readonly Dictionary<string, AlliancePermission> _mapPermissionKeysStrings = new()
    {
        ["Perm_CanInvite"] = AlliancePermission.AddUser,
        ["Perm_RemoveUser"] = AlliancePermission.RemoveUser,
        ["Perm_Promote"] = AlliancePermission.Promote,
        ["Perm_Demote"] = AlliancePermission.Demote,
        ["Perm_Contribute"] = AlliancePermission.Contribute,
        ["Perm_TransferLeader"] = AlliancePermission.TransferLeader,
        ["Perm_ChangeSettings"] = AlliancePermission.ChangeSettings,
        ["Perm_EnterTournament"] = AlliancePermission.EnterTournament,
        ["Perm_SetDiplomacy"] = AlliancePermission.SetDiplomacy,
        ["Perm_JoinTakeover"] = AlliancePermission.JoinTakeover,
        ["Perm_ActivateServices"] = AlliancePermission.ActivateServices,
        ["Perm_AbandonZones"] = AlliancePermission.AbandonZones,
        ["Perm_ClearAllianceBuff"] = AlliancePermission.ClearAllianceBuff,
        ["Perm_RelocateAllianceStarbase"] = AlliancePermission.RelocateAllianceStarbase,
        ["Perm_BuildOrUpgradeAllianceModule"] = AlliancePermission.BuildOrUpgradeAllianceModule,
        ["Perm_CollectAllianceHarvester"] = AlliancePermission.CollectAllianceHarvester,
        ["Perm_RepairAllianceStarbase"] = AlliancePermission.RepairAllianceStarbase
    };

    /// <summary>
    /// The id under which the server's table has each permission. An entry counts only while the
    /// current table has that id too.
    /// </summary>
    readonly Dictionary<AlliancePermission, long> _mapPermissionKeys = new();
    IDictionary<int, AllianceLevelSpec>? _allianceLevels;
    IDictionary<long, AlliancePermissionSpec>? _alliancePermissions;
    int _maximumLevel = 1;

    public static AlliancePermission[] Permissions { get; } = Enum.GetValues<AlliancePermission>();

    public IDictionary<long, AllianceRankSpec>? RankDetails { get; private set; }
    public List<long> Ranks { get; } = [];

    /// <summary>The lowest rank has the largest number.</summary>
    public int LowestRank { get; private set; }

    public int GetMaximumAllianceLevel() => _maximumLevel;

    public void UpdateRankDetails(IDictionary<long, AllianceRankSpec> rankDetailModel)
    {
        RankDetails = rankDetailModel;
        // The appended 0 keeps Max from throwing on an empty table. Levels 1 to 5 give 5.
        LowestRank = rankDetailModel.Values.Select(static rank => rank.RankLevel).Append(0).Max();
        // Refilled in place, so whoever holds the list sees the new ids. They come in the table's
        // order, not sorted by level.
        Ranks.Clear();
        Ranks.AddRange(rankDetailModel.Keys);
    }

    public void UpdateContributions(IDictionary<int, AllianceLevelSpec> model)
    {
        _allianceLevels = model;
        // An empty table gives 1, the same as before any has come.
        _maximumLevel = model.Values.Select(static level => level.Level).Append(1).Max();
    }

    public void UpdatePermissions(IDictionary<long, AlliancePermissionSpec> permissionsModel)
    {
        _alliancePermissions = permissionsModel;
        foreach (var spec in permissionsModel.Values)
        {
            // A name that the map above lacks is skipped, so a new permission has no effect until
            // it is added there.
            if (_mapPermissionKeysStrings.TryGetValue(spec.Name, out var permission))
                _mapPermissionKeys[permission] = spec.Id;
        }
    }

    public void Clear() => (LowestRank, RankDetails, _allianceLevels, _alliancePermissions) = (0, null, null, null);

    /// <summary>
    /// Any missing link means no. The rank must have all bits of the permission: with Permissions
    /// 6, a Bit of 4 is granted (6 &amp; 4 is 4) and a Bit of 1 is not (6 &amp; 1 is 0).
    /// </summary>
    public bool HasPermissions(long rankId, AlliancePermission permissionFlag) => RankOf(rankId) is { } rank && _alliancePermissions != null
        && _mapPermissionKeys.TryGetValue(permissionFlag, out var id) && _alliancePermissions.TryGetValue(id, out var spec) && (rank.Permissions & spec.Bit) == spec.Bit;

    public int GetRank(long rankId) => RankOf(rankId)?.RankLevel ?? InvalidRank;

    /// <summary>0 when no rank has this level.</summary>
    public long GetRankId(long rankLevel) => RankDetails?.Values.FirstOrDefault(rank => rank.RankLevel == rankLevel)?.Id ?? 0;

    /// <summary>
    /// Takes a level, not a rank id. Smaller numbers stand higher.
    /// </summary>
    public bool IsHighestRank(long rankLevel) => rankLevel <= LastLeadingRank;
    /// <summary>
    /// Until the ranks have come LowestRank is 0, and every level from 0 up counts as lowest.
    /// </summary>
    public bool IsLowestRank(long rankLevel) => rankLevel >= LowestRank;

    public bool TryGetContributionDetail(long level, [NotNullWhen(true)] out AllianceLevelSpec? contributionDetail)
    {
        contributionDetail = null;
        // The comparison with true turns a missing table into false.
        return _allianceLevels?.TryGetValue((int)level, out contributionDetail) == true;
    }

    AllianceRankSpec? RankOf(long id) => RankDetails != null && RankDetails.TryGetValue(id, out var rank) ? rank : null;
}
