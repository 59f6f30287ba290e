namespace Vantro.OrvexServer.Models;

/// <summary>What a timer counts.</summary>
public enum TimerTypes
{
    None = -1, Job = 0, Static = 1, Date = 2, TimeSince = 3
}
