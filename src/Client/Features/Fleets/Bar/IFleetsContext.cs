namespace Vantro.Orvex.HUD;

/// <summary>Names one of the player's fleets.</summary>
public interface IFleetsContext
{
    int CurrentIndex { get; }
    FleetPlayerData? CurrentFleet { get; }
}
