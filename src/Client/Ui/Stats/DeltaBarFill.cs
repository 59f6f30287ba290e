using System;

namespace Vantro.Client.UI;

/// <summary>Two pictures that fill: what stays, in front of all.</summary>
public class DeltaBarFill : DeltaBar
{
    [Stored] Image _barBg;
    [Stored] Image _barFg;

    public override void RenderValue(float pNormalisedValue, float pDelta)
    {
        var (value, change) = (pNormalisedValue, pDelta);

        // Beyond its ends the bar shows a rise as full, and a fall not at all.
        if (!IsShare(value + change))
            change = Math.Clamp(value + change, 0, 1);
        else
            value = Math.Clamp(value, 0, 1);

        _barFg.FillAmount = Math.Min(value, value + change);
        _barBg.FillAmount = Math.Max(value, value + change);
        _barBg.Color = change > 0 ? _positiveColour : change < 0 ? _negativeColour : Hidden;
    }
}
