using System;

namespace Halvane;

public class LinearBackOffStrategy : IBackOffStrategy
{
    public long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent) =>
        Ticks.Round((double)baseDelay * (numRetry + 1));
}
