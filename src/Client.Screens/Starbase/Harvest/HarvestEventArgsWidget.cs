using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Starbase;

/// <summary>What one harvest brought, or that there was no room for it.</summary>
public class HarvestEventArgsWidget : Widget<StarbaseService.HarvestEventArgs>
{
    const string _kAmount = "positive";
    const string _kFull = "capacity_reached";

    [Stored(Optional = true)] TextLocalizer? _quantityLabel;
    [Stored(Optional = true)] ImageSelector? _resourceIcon;
    [Stored(Optional = true)] ColourSelector? _resourceColour;

    protected override void SetWidgetData()
    {
        if (_quantityLabel != null)
        {
            _quantityLabel.SetIdentifierParams(m_context.amount < 1 ? _kFull : _kAmount);
            _quantityLabel.SetTextParameters(m_context.amount);
        }

        if (_resourceIcon != null)
            _resourceIcon.SetIdentifierParams(m_context.ArtId);
        if (_resourceColour != null)
            _resourceColour.SetIdentifierParams(m_context.ArtId);
    }

    protected override void ClearWidgetData()
    {
        if (_quantityLabel != null)
        {
            _quantityLabel.SetIdentifierParams(_kAmount);
            _quantityLabel.SetTextParameters(0);
        }
    }
}
