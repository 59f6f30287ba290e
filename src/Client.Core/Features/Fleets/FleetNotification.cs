namespace Vantro.OrvexServer.Services;

/// <summary>What a fleet of the player has to tell, for a moment and in place of its state.</summary>
public class FleetNotification(FleetNotificationType type, int number, object? data)
{
    public FleetNotification(FleetNotificationType type, int number) : this(type, number, null)
    {
    }

    public FleetNotification(FleetNotificationType type, object data) : this(type, 0, data)
    {
    }

    public FleetNotificationType Type { get; } = type;
    public int Number { get; } = number;

    /// <summary>What it tells of, such as the cargo that was collected.</summary>
    public object? Data { get; } = data;

    /// <summary>The newest always takes the place of the one that is shown.</summary>
    public bool CanNotificationCancel(FleetNotificationType currentNotification) => true;
}
