using System.Collections.Generic;

namespace Vantro.Orvex.Officers;

/// <summary>The crumbs that lead to the list have done their work, except those that lead to an officer who can be promoted.</summary>
public class OfficerListNewFlagsClearerWidget : InventoryListNewFlagsClearerWidget
{
    protected override void ClearNewFlags(List<InventoryItem> list)
    {
        foreach (var item in list)
        {
            if (item.Officer is { HasEnoughShardsAndRankToPromote: false } officer)
                NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.InventoryItemOfficers, officer.Id);
        }
    }
}
