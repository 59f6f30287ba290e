namespace Vantro.Orvex.ShipConstruction;

/// <summary>Who appears when a new ship is shown.</summary>
public enum ShipConActorIds
{
    Storyboard = -1, Background, Camera, Effect, DetailScreen, Ship, StarbaseExterior, StarbaseInterior
}
