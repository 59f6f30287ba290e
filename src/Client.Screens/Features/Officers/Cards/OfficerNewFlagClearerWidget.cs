namespace Vantro.Orvex.Officers;

/// <summary>Whom the player has looked at isn't new any more. The crumb that leads to an officer who can be promoted stays.</summary>
public class OfficerNewFlagClearerWidget : InventoryNewFlagClearerWidget
{
    protected override void ClearNewFlag()
    {
        if (m_context.Officer is not { } officer)
            return;

        m_context.IsNew = false;
        if (NewFlagType.InventoryItemOfficers.IsNew(m_context.RefId))
            NewFlagsManager.Instance.ClearNew(NewFlagType.InventoryItemOfficers, m_context.RefId, !officer.HasEnoughShardsAndRankToPromote);
    }
}
