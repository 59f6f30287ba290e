namespace Vantro.Orvex.Navigation;

/// <summary>What a point of the map stands for. The first can't be tapped.</summary>
public enum InteractableType
{
    NonInteractable,
    Planet,
    Star,
    Starbase,
    Battle,
    Fleet,
    MissionLocation,
    MissionDelivery,
    LockedPath,
    OneWayPath,
    Armada,
    CelestialObject,
    AllianceStarbase,
    WaveDefenseCentralEntity
}
