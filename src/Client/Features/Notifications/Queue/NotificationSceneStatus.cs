namespace Vantro.Orvex.Notifications;

/// <summary>What may be shown where the player is.</summary>
public enum NotificationSceneStatus
{
    Off, GeneralOnly, All
}
