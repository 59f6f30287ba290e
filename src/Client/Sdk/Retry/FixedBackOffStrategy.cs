using System;

namespace Halvane;

/// <summary>Waits by a list of delays. The last one counts for all further attempts, as it is.</summary>
public class FixedBackOffStrategy : IBackOffStrategy
{
    public long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent) =>
        numRetry < sequence.Length ? Ticks.Round(sequence[numRetry].Ticks * scaleFactor) : sequence[^1].Ticks;
}
