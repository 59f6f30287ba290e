using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>
/// Where a property stands at a time in seconds, and how it gets there from the key before. As text "time:value" or
/// "time:value:ease".
/// </summary>
public readonly record struct AnimationKey(float Time, AnimationValue Value, Ease Ease = Ease.InOutQuad) : IParsable<AnimationKey>
{
    public static AnimationKey Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var key) ? key : throw new FormatException($"'{s}' is no key of an animation.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out AnimationKey key)
    {
        key = default;
        var parts = s?.Split(':') ?? [];
        var ease = Ease.InOutQuad;
        if (parts.Length is not (2 or 3)
            || !float.TryParse(parts[0], NumberStyles.Float, CultureInfo.InvariantCulture, out var time)
            || !AnimationValue.TryParse(parts[1], provider, out var value)
            || parts.Length == 3 && !Enum.TryParse(parts[2], ignoreCase: true, out ease))
        {
            return false;
        }

        key = new(time, value, ease);
        return true;
    }
}
