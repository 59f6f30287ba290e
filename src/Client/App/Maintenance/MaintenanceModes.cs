namespace Vantro.Orvex.MaintenanceMode;

public enum MaintenanceModes
{
    Off,

    /// <summary>All servers rest.</summary>
    Stack,

    /// <summary>The player's server rests.</summary>
    Instance
}
