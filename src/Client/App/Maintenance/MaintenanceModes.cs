namespace Vantro.Orvex.MaintenanceMode;

public enum MaintenanceModes
{
    Off,

    /// <summary>All servers.</summary>
    Stack,

    /// <summary>The player's server.</summary>
    Instance
}
