using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>How many models the map may show at each zoom level.</summary>
public class NavLODSetting
{
    public Dictionary<ZoomLevels, int> MaxModelsAtLevel { get; } = new();
}
