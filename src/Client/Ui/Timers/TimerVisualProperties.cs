using System;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>The colour of a timer, by the tier of its job.</summary>
[Serializable]
public class TimerVisualProperties
{
    [Stored(Optional = true)] ColourSelector? _colourSelector;

    public void ApplyVisualsFromTier(int tier)
    {
        if (_colourSelector != null)
            _colourSelector.SetIdentifierParams(tier);
    }

    public void SetDefaultVisuals() => ApplyVisualsFromTier(0);
}
