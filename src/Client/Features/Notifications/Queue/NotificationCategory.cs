namespace Vantro.Orvex.Notifications;

/// <summary>The player sees one notice of each at a time.</summary>
public enum NotificationCategory
{
    General, Mission, PlatformChests, Faction, Alliance, IncomingAttack, TargetLost, Ignore
}
