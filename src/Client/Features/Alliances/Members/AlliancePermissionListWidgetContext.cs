using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Something that an alliance lets some of its ranks do.</summary>
public class AlliancePermissionListWidgetContext
{
    public AlliancePermission permission;

    /// <summary>The levels of the ranks: 0 leads.</summary>
    public List<long> Ranks { get; } = [];

    /// <summary>What most ranks may do comes first, and what nobody may comes last.</summary>
    public static List<AlliancePermissionListWidgetContext> All(AllianceSettings settings)
    {
        var rows = AllianceSettings.Permissions.Where(static permission => permission != AlliancePermission.Max).Select(permission =>
        {
            var row = new AlliancePermissionListWidgetContext { permission = permission };
            row.Ranks.AddRange(settings.Ranks.Where(rank => settings.HasPermissions(rank, permission)).Select(rank => (long)settings.GetRank(rank)));
            return row;
        }).ToList();
        rows.Sort(SortingPredicates.SortByNumPermissionsDescending);
        return rows;
    }
}
