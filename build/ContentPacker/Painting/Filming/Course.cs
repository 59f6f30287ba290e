using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Orvex.ContentPacker.Filming;

/// <summary>How some numbers change with time: "0:800,450 4:900,400" is at one place first, and four seconds later at the other. Without times they stay.</summary>
internal sealed class Course((float Time, float[] Values)[] keys)
{
    public static Course Parse(string text)
    {
        try
        {
            return new Course([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static key => key.Split(':') is [var time, var values]
                ? (Read(time), values.Split(',').Select(Read).ToArray())
                : (0, key.Split(',').Select(Read).ToArray()))]);
        }
        catch (FormatException)
        {
            throw new InvalidDataException($"\"{text}\" is no course: write it as \"0:800,450 4:900,400\".");
        }

        static float Read(string number) => float.Parse(number, CultureInfo.InvariantCulture);
    }

    /// <summary>Starts and ends gently.</summary>
    public float[] At(float time)
    {
        int next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0)
            return next < 0 ? keys[^1].Values : keys[0].Values;
        var (from, to) = (keys[next - 1], keys[next]);
        float share = (time - from.Time) / (to.Time - from.Time);
        share *= share * (3 - 2 * share);
        return [.. from.Values.Zip(to.Values, (a, b) => a + (b - a) * share)];
    }
}
