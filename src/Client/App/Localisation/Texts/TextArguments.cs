using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Localization;

/// <summary>
/// Makes of a text's parameters what its places show: numbers in the player's way, and texts that are looked up themselves. Keeps its
/// boxes for the next time.
/// </summary>
sealed class TextArguments
{
    const double FirstWithCommas = 1000;
    const double FirstShortened = 10000;

    readonly List<BoxedDouble> _boxes = new();
    object?[] _converted = [];

    /// <param name="forceCommas">Whole numbers from 1000 on have group separators, unless they are shortened.</param>
    public object?[] Convert(object?[] parameters, NumberLocaleSettings options, bool forceCommas)
    {
        if (_converted.Length != parameters.Length)
            _converted = new object?[parameters.Length];
        while (_boxes.Count < parameters.Length)
            _boxes.Add(new BoxedDouble());

        for (var i = 0; i < parameters.Length; i++)
        {
            if (!(IsName(parameters[i]) && !forceCommas && !options.AbbreviateNumbers) && Localizer.TryConvertToNumber(parameters[i], _boxes[i]))
                _converted[i] = forceCommas && HasCommas(_boxes[i].DoubleValue, options)
                    ? LocaleUtilities.LocalizeNumberNoZeroes(_boxes[i].DoubleValue)
                    : WithOptions(_boxes[i], options);
            else
                _converted[i] = parameters[i] is LocaleTextContext inner ? Localize(inner, i) ?? "" : parameters[i];
        }

        return _converted;
    }

    /// <summary>For texts that nobody has given any options.</summary>
    public static object? WithSeparators(object? parameter)
    {
        var box = new BoxedDouble();
        return parameter is not string && Localizer.TryConvertToNumber(parameter, box) ? box : parameter;
    }

    /// <summary>A player may be called "2500".</summary>
    static bool IsName(object? parameter) => parameter is string text && text.All(char.IsAsciiDigit);

    static bool HasCommas(double number, NumberLocaleSettings options) =>
        number >= FirstWithCommas && (number < FirstShortened || !(options.AbbreviateNumbers && options.TruncateDecimals));

    static BoxedDouble WithOptions(BoxedDouble box, NumberLocaleSettings options)
    {
        box.SetNumberLocalizerSettings(options);
        return box;
    }

    static string? Localize(LocaleTextContext text, int position)
    {
        if (!text.IsNullOrEmpty())
            return LocaleUtilities.Localize(text, false, false);

        Debug.LogErrorFormat("TextLocalizer:Localize –\u00a0Text Localizer at position {0} with empty identifier passed for localization. Skipping.", position);
        return null;
    }
}
