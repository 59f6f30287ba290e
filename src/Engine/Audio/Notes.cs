using System;

namespace Vantro.Engine;

/// <summary>Names of notes, as in "C4", "F#3" or "Bb5"; A4 has 440 Hz.</summary>
public static class Notes
{
    private const string Steps = "C D EF G A B";

    public static bool TryRead(ReadOnlySpan<char> name, out float frequency)
    {
        frequency = 0;
        var step = name.Length >= 2 && name[0] != ' ' ? Steps.IndexOf(name[0]) : -1;
        var sign = step < 0 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        if (step < 0 || !int.TryParse(name[(sign == 0 ? 1 : 2)..], out var octave))
        {
            return false;
        }

        frequency = 440 * MathF.Pow(2, octave - 4 + (step + sign - 9) / 12f);
        return true;
    }
}
