/*
 * Works out a wait that grows with the number of failures.
 */
using System;

namespace Vantro.Networking.Core;

public static class DelayCalculator
{
    /// <summary>0, 2, 4, 8 ... seconds, up to the maximum.</summary>
    public static TimeSpan ExponentialDelay(int failedAttempts, int maxDelayInSeconds)
    {
        // Gives 0.5, 1.5, 3.5 and 7.5 for 1 to 4 failures, which rounding to even turns into 0, 2,
        // 4 and 8.
        double delay = (Math.Pow(2, failedAttempts) - 1) * 0.5;
        return TimeSpan.FromSeconds(delay > maxDelayInSeconds ? maxDelayInSeconds : Math.Round(delay, MidpointRounding.ToEven));
    }
}
