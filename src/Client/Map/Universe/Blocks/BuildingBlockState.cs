namespace Vantro.Orvex.Universe;

/// <summary>Says from where a piece of the universe is seen.</summary>
public enum BuildingBlockState
{
    /// <summary>Seen from the map of its system.</summary>
    SystemView,

    /// <summary>Seen from close up.</summary>
    PlanetView,
    MaxState,
}
