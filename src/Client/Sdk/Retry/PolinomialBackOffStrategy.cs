using System;

namespace Halvane;

/// <summary>Counts only the seconds of the base delay, without its minutes.</summary>
public class PolinomialBackOffStrategy : IBackOffStrategy
{
    public long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent)
    {
        var seconds = Math.Pow(numRetry * new TimeSpan(baseDelay).Seconds, exponent);
        return Ticks.Round((float)(Math.Round(seconds * 1000) * TimeSpan.TicksPerMillisecond) * scaleFactor);
    }
}
