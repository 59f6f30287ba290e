/*
 * Holds one test of a named parameter, read from text by TryParse and answered by Holds.
 * Animator.Holds asks a list of them in turn and stops at the first that fails, so an empty list
 * passes. The animator also reads them as start values: On sets 1, and the other tests set Value.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>A test of a parameter. As text "Name", "!Name", "Name=2", "Name!=2", "Name&gt;0.5" or "Name&lt;0.5".</summary>
public readonly record struct AnimatorCondition(string Parameter, AnimatorTest Test = AnimatorTest.On, float Value = 0) : IParsable<AnimatorCondition>
{
    /// <summary>What an undeclared parameter of this name must be.</summary>
    internal AnimatorParameterKind Kind => Test switch
    {
        AnimatorTest.On => AnimatorParameterKind.Trigger,
        AnimatorTest.Off => AnimatorParameterKind.Bool,
        AnimatorTest.Equal or AnimatorTest.NotEqual => AnimatorParameterKind.Int,
        _ => AnimatorParameterKind.Float,
    };

    public static AnimatorCondition Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var condition) ? condition : throw new FormatException($"'{s}' is no condition of an animator.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out AnimatorCondition condition)
    {
        condition = default;
        if (string.IsNullOrEmpty(s))
        {
            return false;
        }

        if (s[0] == '!')
        {
            // Value stays 0, so as a start value "!Name" switches the parameter off.
            condition = new(s[1..], AnimatorTest.Off);
            return s.Length > 1;
        }

        var at = s.IndexOfAny(['=', '!', '>', '<']);
        if (at < 0)
        {
            condition = new(s);
            return true;
        }

        var test = s[at] switch
        {
            '=' => AnimatorTest.Equal,
            '!' => AnimatorTest.NotEqual,
            '>' => AnimatorTest.Above,
            _ => AnimatorTest.Below,
        };
        // "Name!=2" has its '!' at 4, so the number starts at 6; the other operators take one
        // character.
        var number = s.AsSpan(at + (test == AnimatorTest.NotEqual ? 2 : 1));
        var isNumber = float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        condition = new(s[..at], test, value);
        // An operator without a name or a number fails, though condition is already filled; go by
        // the result alone.
        return at > 0 && isNumber;
    }

    /// <summary>
    /// Value widens from float to double exactly, so a parameter set from the same float is equal.
    /// Above and Below leave out the limit itself: "Name&gt;0.5" fails at 0.5.
    /// </summary>
    internal bool Holds(double parameter) => Test switch
    {
        AnimatorTest.On => parameter != 0,
        AnimatorTest.Off => parameter == 0,
        AnimatorTest.Equal => parameter == Value,
        AnimatorTest.NotEqual => parameter != Value,
        AnimatorTest.Above => parameter > Value,
        _ => parameter < Value,
    };
}
