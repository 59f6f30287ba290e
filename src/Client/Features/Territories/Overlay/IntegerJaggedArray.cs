using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Orvex.TerritoryCapture;

/// <inheritdoc/>
public sealed class IntegerJaggedArray : ContiguousJaggedArray<int>, IParsable<IntegerJaggedArray>
{
    public static IntegerJaggedArray Parse(string s, IFormatProvider? provider)
    {
        var made = new IntegerJaggedArray();
        made.Populate(s, static number => int.Parse(number, CultureInfo.InvariantCulture));
        return made;
    }

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out IntegerJaggedArray result) => throw new NotSupportedException();
}
