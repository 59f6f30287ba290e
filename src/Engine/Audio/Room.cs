using System;

namespace Vantro.Engine;

/// <summary>
/// The room that a sound stands in: eight delays that feed each other. They sway a little, or single notes would ring louder than their
/// neighbours.
/// </summary>
internal sealed class Room
{
    private const int Count = 8;

    /// <summary>Samples that a delay sways by.</summary>
    private const int Sway = 30;

    private const float Share = 0.22f;

    /// <summary>Seconds without a common measure, so that no echo meets another.</summary>
    private static readonly float[] Lengths = [0.0397f, 0.0471f, 0.0531f, 0.0607f, 0.0692f, 0.0779f, 0.0877f, 0.0971f];

    private static readonly float[] Scatterings = [0.0047f, 0.0079f, 0.0113f, 0.0151f];

    private readonly float[][] lines = Array.ConvertAll(Lengths, static seconds => new float[((int)(seconds * Mixer.Rate) | 1) + Sway * 2 + 4]);
    private readonly Scatter[] left = Array.ConvertAll(Scatterings, static seconds => new Scatter(seconds));
    private readonly Scatter[] right = Array.ConvertAll(Scatterings, static seconds => new Scatter(seconds * 1.07f));
    private readonly float[] first = new float[(int)(0.024f * Mixer.Rate) * 2];
    private readonly float[] gains;
    private readonly int[] places = new int[Count];
    private readonly float[] sways = new float[Count];
    private readonly float[] dull = new float[Count];
    private float lowLeft;
    private float lowRight;
    private int firstPlace;
    private long frame;

    /// <param name="seconds">Until it has fallen silent.</param>
    public Room(float seconds) => gains = Array.ConvertAll(Lengths, length => MathF.Pow(10, -3 * length / seconds));

    /// <summary>Adds what the room makes of the sent sound.</summary>
    public void AddTo(Span<float> stereo, ReadOnlySpan<float> sent)
    {
        for (var i = 0; i < stereo.Length; i += 2)
        {
            // The first wall is some steps away.
            var (l, r) = (first[firstPlace], first[firstPlace + 1]);
            (first[firstPlace], first[firstPlace + 1]) = (sent[i], sent[i + 1]);
            firstPlace = (firstPlace + 2) % first.Length;

            // Nothing below 200 Hz goes in: it would only be mud.
            lowLeft += (l - lowLeft) * 0.026f;
            lowRight += (r - lowRight) * 0.026f;
            (l, r) = (l - lowLeft, r - lowRight);
            for (var n = 0; n < Scatterings.Length; n++)
            {
                (l, r) = (left[n].Pass(l), right[n].Pass(r));
            }

            var (toLeft, toRight) = Reflect(l, r);
            stereo[i] += toLeft * Share;
            stereo[i + 1] += toRight * Share;
        }
    }

    private (float Left, float Right) Reflect(float l, float r)
    {
        if ((frame++ & 63) == 0)
        {
            var seconds = (float)(frame % (1000L * Mixer.Rate)) / Mixer.Rate;
            for (var n = 0; n < Count; n++)
            {
                sways[n] = Sway + (Sway - 2) * MathF.Sin(seconds * MathF.Tau * (0.23f + 0.11f * n) + n * 2);
            }
        }

        var sum = 0f;
        for (var n = 0; n < Count; n++)
        {
            var line = lines[n];
            var place = places[n] + sways[n];
            var whole = (int)place;
            var part = place - whole;
            var a = whole >= line.Length ? whole - line.Length : whole;
            var b = a + 1 == line.Length ? 0 : a + 1;
            dull[n] += ((line[a] + (line[b] - line[a]) * part) * gains[n] - dull[n]) * 0.55f;
            sum += dull[n];
        }

        var (toLeft, toRight) = (0f, 0f);
        for (var n = 0; n < Count; n++)
        {
            lines[n][places[n]] = dull[n] - sum / (Count / 2) + (n % 2 == 0 ? l : r);
            places[n] = places[n] + 1 == lines[n].Length ? 0 : places[n] + 1;
            var heard = n % 4 < 2 ? dull[n] : -dull[n];
            (toLeft, toRight) = n % 2 == 0 ? (toLeft + heard, toRight) : (toLeft, toRight + heard);
        }

        return (toLeft, toRight);
    }

    /// <summary>Smears a sound over time without colouring it.</summary>
    private sealed class Scatter(float seconds)
    {
        private const float Strength = 0.6f;

        private readonly float[] line = new float[(int)(seconds * Mixer.Rate)];
        private int place;

        public float Pass(float value)
        {
            var late = line[place];
            var kept = value + late * Strength;
            line[place] = kept;
            place = place + 1 == line.Length ? 0 : place + 1;
            return late - kept * Strength;
        }
    }
}
