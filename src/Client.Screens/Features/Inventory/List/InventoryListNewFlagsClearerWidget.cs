using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>Decides what isn't new any more once the player has seen the list.</summary>
public abstract class InventoryListNewFlagsClearerWidget : Widget<List<InventoryItem>>
{
    protected abstract void ClearNewFlags(List<InventoryItem> list);

    protected override void SetWidgetData() => ClearNewFlags(m_context);
}
