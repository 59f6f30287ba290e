using System;

namespace Vantro.Orvex.Missions;

/// <summary>Kinds of notices, the most urgent first.</summary>
[Flags]
public enum MissionNotificationPriority
{
    Announcement = 1, ObjectiveProgress = 2, MissionComplete = 4, ObjectiveStarted = 8, None = 64
}
