using System;

namespace Halvane;

public class ExponentialBackOffStrategy : IBackOffStrategy
{
    public long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent) =>
        Ticks.Round(Math.Exp(numRetry) * baseDelay * scaleFactor);
}
