using System;

namespace Halvane;

static class Ticks
{
    /// <summary>What is too much becomes the most there is.</summary>
    public static long Round(double ticks) => ticks >= long.MaxValue ? long.MaxValue : (long)Math.Round(ticks);
}
