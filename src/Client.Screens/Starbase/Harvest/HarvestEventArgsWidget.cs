namespace Vantro.Orvex.Starbase;

/// <summary>What one harvest brought, or that there was no room for it.</summary>
public class HarvestEventArgsWidget : Widget<StarbaseService.HarvestEventArgs>
{
    const string _kAmount = "positive";
    const string _kFull = "capacity_reached";

    [Stored] TextLocalizer _quantityLabel;
    [Stored] ImageSelector _resourceIcon;
    [Stored] ColourSelector _resourceColour;

    protected override void SetWidgetData()
    {
        _quantityLabel.SetIdentifierParams(m_context.amount < 1 ? _kFull : _kAmount);
        _quantityLabel.SetTextParameters(m_context.amount);

        _resourceIcon.SetIdentifierParams(m_context.ArtId);
        _resourceColour.SetIdentifierParams(m_context.ArtId);
    }

    protected override void ClearWidgetData()
    {
        _quantityLabel.SetIdentifierParams(_kAmount);
        _quantityLabel.SetTextParameters(0);
    }
}
