using System;

namespace Halvane;

/// <summary>Waits longer with each failed attempt, by a power of its number. Of the base delay it counts only the seconds, without the minutes.</summary>
public class PolinomialBackOffStrategy : IBackOffStrategy
{
    public long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent)
    {
        var seconds = Math.Pow(numRetry * new TimeSpan(baseDelay).Seconds, exponent);
        return Ticks.Round((float)(Math.Round(seconds * 1000) * TimeSpan.TicksPerMillisecond) * scaleFactor);
    }
}
