/*
 * Sums octaves of folded gradient noise from NoiseUtils, each scaled by lacunarity and persistence
 * and seeded one higher than the last.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>Noise like clouds: octaves of ever finer and fainter waves.</summary>
public class BillowNoiseGenerator
{
    public double frequency = 1;
    public double lacunarity = 2;
    public int octaveCount = 10;
    public double persistence = 0.49;
    public int seed;

    public double GetValue(double x, double y, double z)
    {
        var (sum, amplitude, scale) = (0.5, 1.0, frequency);
        for (var octave = 0; octave < octaveCount; octave++)
        {
            var signal = NoiseUtils.GradientCoherentNoise3D(
                NoiseUtils.MakeInt32Range(x * scale), NoiseUtils.MakeInt32Range(y * scale), NoiseUtils.MakeInt32Range(z * scale), seed + octave);
            // The fold maps a signal of 0 to -1 and one of 1 or -1 to 1, so creases form where the
            // noise crosses 0.
            sum += amplitude * (2 * Math.Abs(signal) - 1);
            scale *= lacunarity;
            amplitude *= persistence;
        }

        return sum;
    }
}
