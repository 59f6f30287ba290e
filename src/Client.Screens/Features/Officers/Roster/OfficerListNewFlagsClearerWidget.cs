using System.Collections.Generic;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.NewFlags;
using Vantro.OrvexServer.Models;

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
