/*
 * Blends two ulong values by their distance, taken as larger minus smaller because an unsigned
 * difference would wrap below zero.
 */
using System;

namespace Vantro.Orvex.SharedFeatures;

public static class UlongUtilities
{
    /// <summary>Exact at both ends, and never outside them.</summary>
    public static ulong Lerp(ulong a, ulong b, float normalisedValue)
    {
        var distance = Math.Max(a, b) - Math.Min(a, b);
        var t = Math.Clamp(normalisedValue, 0, 1);
        // The product is a float and may round above the distance, hence the cap. From 10 to 4 at
        // 0.5 the step is 3 and the result 7.
        var step = t == 1 ? distance : Math.Min((ulong)(t * distance), distance);
        return a < b ? a + step : a - step;
    }
}
