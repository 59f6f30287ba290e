/*
 * Writes 0 into the optional label when the bound ship has no proposed stats or the widget is
 * cleared; otherwise it leaves the label alone.
 */
#nullable enable
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>0 for a ship of which nothing is proposed.</summary>
public class ThreatLevelWidget : Widget<ShipStatsContext>
{
    [Stored(Optional = true)] TextLocalizer? _label;

    protected override void SetWidgetData()
    {
        if (m_context.ProposedStats == null)
            ClearWidgetData();
    }

    protected override void ClearWidgetData()
    {
        if (_label != null)
            _label.SetTextParameters(0);
    }
}
