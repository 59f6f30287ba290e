namespace Vantro.Orvex.Universe;

public enum BuildingBlockSpawnType
{
    Star,
    Planet,
    Backdrop,
    Other,
}
