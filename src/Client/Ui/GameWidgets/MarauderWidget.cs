/*
 * Shows the icon of a marauder's hull by the lower-case name of its HullType, so that Destroyer
 * asks for "destroyer", and clears it when the widget is cleared.
 */
#nullable enable
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.UI;

/// <summary>What marauders fly.</summary>
public class MarauderWidget : Widget<MarauderInfo>
{
    [Stored(Optional = true)] ImageSelector? _iconImage;

    protected override void SetWidgetData()
    {
        if (_iconImage != null)
            _iconImage.SetIdentifierParams(m_context.HullType.ToString().ToLowerInvariant());
    }

    protected override void ClearWidgetData()
    {
        if (_iconImage != null)
            _iconImage.ClearIdentifierParams();
    }
}
