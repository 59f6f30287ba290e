/*
 * Turns a share of the time into an eased share. At settles both ends, Linear and Step itself,
 * then splits the enum's number into a family and a form. In holds one curve per family, so the
 * families in Ease must keep the order of its cases.
 */
using System;

namespace Vantro.Engine;

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>The eased share for a share of the time; both ends are exact.</summary>
    public static float At(Ease ease, float t)
    {
        // Negated so that NaN ends here too and gives 0.
        if (!(t > 0))
        {
            return 0;
        }

        if (t >= 1)
        {
            return 1;
        }

        if (ease is Ease.Linear or Ease.Step)
        {
            return ease == Ease.Linear ? t : 0;
        }

        // The named eases stand in families of in, out, in-out, so the "in" form of each is enough.
        var (family, form) = Math.DivRem((int)ease - 1, 3);
        // InOutQuad is 6, so family 1 and form 2: at 0.75 it gives 1 - 0.5² / 2 = 0.875.
        return form switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2,
        };
    }

    /// <summary>
    /// The exponential case subtracts a shrinking 2^-10, so that it starts at exactly 0.
    /// </summary>
    private static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)) - 0.0009765625f * (1 - t),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        8 => t * t * ((Overshoot + 1) * t - Overshoot),
        _ => 1 - Bounce(1 - t),
    };

    private static float Bounce(float t)
    {
        const float span = 1 / 2.75f;
        return t switch
        {
            < span => 7.5625f * t * t,
            < 2 * span => 7.5625f * (t - 1.5f * span) * (t - 1.5f * span) + 0.75f,
            < 2.5f * span => 7.5625f * (t - 2.25f * span) * (t - 2.25f * span) + 0.9375f,
            _ => 7.5625f * (t - 2.625f * span) * (t - 2.625f * span) + 0.984375f,
        };
    }
}
