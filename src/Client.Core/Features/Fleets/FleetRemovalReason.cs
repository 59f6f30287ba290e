namespace Vantro.OrvexServer.Models;

public enum FleetRemovalReason
{
    None, Destroyed, ExitedActiveSystem, Recalled, Hazard
}
