namespace Vantro.Client.UI;

/// <summary>What stands above a group of a list.</summary>
public class GenericHeaderWidget : Widget<IGroupingData>
{
    [Stored] TextLocalizer _headerText;

    protected override void SetWidgetData()
    {
        _headerText.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        if (m_context.LocaParams != null)
            _headerText.SetTextParameters(m_context.LocaParams);
    }
}
