namespace Vantro.OrvexServer.Services;

public enum FleetNotificationType
{
    None = 0,
    RedAlert = 1,
    XPGained = 2,
    LevelUp = 3,
    MaxLevelReached = 4,
    CargoCollected = 5,
    EnRoute = 11,
    WarpCancelled = 12
}
