namespace Vantro.Orvex.Inventories;

/// <summary>The name of a group above its things.</summary>
public class InventoryHeaderWidget : Widget<IGroupingData>
{
    [Stored] TextLocalizer _headerText;

    protected override void SetWidgetData()
    {
        _headerText.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        if (m_context.LocaParams is { } parameters)
            _headerText.SetTextParameters(parameters);
    }
}
