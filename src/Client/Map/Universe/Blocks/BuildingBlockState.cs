namespace Vantro.Orvex.Universe;

/// <summary>From where a piece of the universe is seen.</summary>
public enum BuildingBlockState
{
    /// <summary>From the map of its system.</summary>
    SystemView,

    /// <summary>From near by.</summary>
    PlanetView,
    MaxState,
}
