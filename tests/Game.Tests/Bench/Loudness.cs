using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;

namespace Orvex.Game.Tests.Bench;

/// <summary>How loud a sound is to people, after ITU-R BS.1770, in LUFS. A sine at full level on one side has -3.</summary>
/// <param name="Whole">Without its silences.</param>
/// <param name="Loudest">Of the loudest 0.4 s.</param>
/// <param name="Peak">In decibels below the largest number that a device takes.</param>
public readonly record struct Loudness(double Whole, double Loudest, double Peak)
{
    private const double Moment = 0.4;
    private const double Silence = -70;

    /// <param name="stereo">Left and right in turn, at the mixer's rate.</param>
    public static Loudness Of(ReadOnlySpan<float> stereo)
    {
        var heard = Weigh(stereo);
        int length = (int)(Moment * Mixer.Rate);
        var moments = new List<double>();
        for (int i = 0; i == 0 || i + length < heard.Length; i += length / 4)
            moments.Add((heard[Math.Min(i + length, heard.Length - 1)] - heard[i]) / length);

        double peak = 1e-9;
        foreach (float sample in stereo)
            peak = Math.Max(peak, Math.Abs(sample));

        // What is far quieter than the rest doesn't make the rest quieter.
        var audible = moments.Where(static energy => Level(energy) > Silence).DefaultIfEmpty(0).ToList();
        double gate = Level(audible.Average()) - 10;
        return new(Level(audible.Where(energy => Level(energy) > gate).DefaultIfEmpty(0).Average()), Level(moments.Max()), 20 * Math.Log10(peak));
    }

    private static double Level(double energy) => -0.691 + 10 * Math.Log10(Math.Max(energy, 1e-12));

    /// <summary>The energy up to each sample, as the ear weighs it: less of the deep, more of the bright.</summary>
    private static double[] Weigh(ReadOnlySpan<float> stereo)
    {
        var sums = new double[stereo.Length / 2 + 1];
        for (int side = 0; side < 2; side++)
        {
            double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
            for (int i = 0; i < stereo.Length / 2; i++)
            {
                double a = stereo[i * 2 + side] + 1.69065929318241 * a1 - 0.73248077421585 * a2;
                double bright = 1.53512485958697 * a - 2.69169618940638 * a1 + 1.19839281085285 * a2;
                (a1, a2) = (a, a1);
                double b = bright + 1.99004745483398 * b1 - 0.99007225036621 * b2;
                double heard = b - 2 * b1 + b2;
                (b1, b2) = (b, b1);
                sums[i + 1] += heard * heard;
            }
        }

        for (int i = 1; i < sums.Length; i++)
            sums[i] += sums[i - 1];
        return sums;
    }
}
