using Vantro.Client.UI;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.NewFlags;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>Whom the player has looked at isn't new any more. The crumb that leads to who can be promoted stays.</summary>
public class OfficerNewFlagClearerWidget : InventoryNewFlagClearerWidget
{
    protected override void ClearNewFlag()
    {
        if (m_context.Officer is not { } officer)
            return;

        m_context.IsNew = false;
        if (NewFlagsManager.Instance.IsKnown(NewFlagType.InventoryItemOfficers, m_context.RefId, out var isNew) && isNew)
            NewFlagsManager.Instance.ClearNew(NewFlagType.InventoryItemOfficers, m_context.RefId, !officer.HasEnoughShardsAndRankToPromote);
    }
}
