namespace Vantro.Orvex.Navigation;

/// <summary>A ship of the player's that is shown large.</summary>
public class OnScreenShip
{
    public bool IsActive;
    public required SceneObject ShipObject;
    public HullType ShipHullType;
    public long ShipId;
}
