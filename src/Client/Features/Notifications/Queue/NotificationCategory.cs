namespace Vantro.Orvex.Notifications;

/// <summary>Of each the player sees one at a time.</summary>
public enum NotificationCategory
{
    General, Mission, PlatformChests, Faction, Alliance, IncomingAttack, TargetLost, Ignore
}
