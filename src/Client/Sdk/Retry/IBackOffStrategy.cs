using System;

namespace Halvane;

/// <summary>Turns the number of a failed attempt into the time to wait, in ticks.</summary>
public interface IBackOffStrategy
{
    long GenerateDelay(int numRetry, long baseDelay, TimeSpan[] sequence, float scaleFactor, int exponent);
}
