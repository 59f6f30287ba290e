namespace Vantro.OrvexServer.Models;

/// <summary>How well a bridge officer goes with the captain. It is also the row of the table that a maneuver gains.</summary>
public enum SynergyLevel
{
    None, Minor, Major
}
