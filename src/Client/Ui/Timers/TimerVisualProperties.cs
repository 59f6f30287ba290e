using System;

namespace Vantro.Client.UI;

/// <summary>The colour of a timer, by the tier of its job.</summary>
[Serializable]
public class TimerVisualProperties
{
    /// <summary>Later ones have the colour of this.</summary>
    public const int LastTier = 4;

    [Stored(Optional = true)] ColourSelector? _colourSelector;

    public void ApplyVisualsFromTier(int tier)
    {
        if (_colourSelector != null)
            _colourSelector.SetIdentifierParams(Math.Clamp(tier, 0, LastTier));
    }

    public void SetDefaultVisuals() => ApplyVisualsFromTier(0);
}
