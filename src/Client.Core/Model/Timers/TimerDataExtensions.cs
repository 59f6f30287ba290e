namespace Vantro.OrvexServer.Models;

public static class TimerDataExtensions
{
    /// <summary>Whether both tell the same time. Their labels play no part.</summary>
    public static bool HasSameValues(this ITimerData timer, ITimerData other) =>
        timer.TimerType == other.TimerType && timer.TimerState == other.TimerState &&
        timer.TotalDuration == other.TotalDuration && timer.RemainingTime == other.RemainingTime &&
        timer.StartTime == other.StartTime && timer.DueTime == other.DueTime && timer.CountDirection == other.CountDirection;
}
