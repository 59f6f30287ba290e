using System;

namespace Vantro.Engine;

/// <summary>The one random generator of the scene, seeded at the start. For the main thread only.</summary>
public static class SharedRandom
{
    private static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>Both ends are possible.</summary>
    public static float Range(float min, float max) => min + (max - min) * (random.Next(1 << 24) / (float)((1 << 24) - 1));

    /// <summary>The upper end is not.</summary>
    public static int Range(int min, int max) => random.Next(min, max);
}
