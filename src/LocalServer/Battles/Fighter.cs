using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Battles;

/// <summary>A ship while it fights.</summary>
/// <param name="hull">What is left of it, in whole points, as the report tells.</param>
/// <param name="shield">Likewise.</param>
internal sealed class Fighter(Ship ship, ShipFigures figures, long hull, long shield)
{
    public Ship Ship => ship;

    public ShipFigures Figures => figures;

    public long Hull { get; set; } = hull;

    public long Shield { get; set; } = shield;

    /// <summary>Its hits count so many times, thanks to its officers.</summary>
    public double Attack { get; init; } = 1;

    /// <summary>What hits it is divided by this, likewise.</summary>
    public double Endurance { get; init; } = 1;

    public bool IsAlive => Hull > 0;
}
