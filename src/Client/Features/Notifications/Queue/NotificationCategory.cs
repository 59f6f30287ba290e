namespace Vantro.Orvex.Notifications;

/// <summary>The kinds of notices that wait for their turn. The player sees one of each at a time.</summary>
public enum NotificationCategory
{
    General, Mission, PlatformChests, Faction, Alliance, IncomingAttack, TargetLost, Ignore
}
