/*
 * Turns a text context into the string that a label would show. Localise looks the text up by hash
 * and category, falls back to the identifier, fills in the parameters through Fill and changes the
 * letters last through InCase. TryConvertToNumber decides which values count as numbers;
 * TextArguments and StringExtensions call it too, for formatting and for choosing a plural form.
 * Its reading of strings depends on the current culture.
 */
using System;
using System.Globalization;

namespace Vantro.Client.Localization;

/// <summary>Gives a text as a label would show it, for code that has no label.</summary>
public static class Localizer
{
    const int MostDecimals = 10;

    public static string Localise(LocaleTextContext? localeTextContext, bool forceCommas, TextLocalizer.TextCase textCase)
    {
        if (localeTextContext.IsNullOrEmpty())
            return "";

        // What has no category is a text already.
        var text = string.IsNullOrEmpty(localeTextContext.Category) ? null : LocaleUtilities.Localize(localeTextContext.IdentifierHash, localeTextContext.Category);
        // Also reached when the lookup finds nothing, so a missing translation shows its
        // identifier.
        if (string.IsNullOrEmpty(text))
            text = localeTextContext.Identifier;
        // Without parameters nothing is formatted, and braces in the text stay as they are.
        if (localeTextContext.TextParameters is { } parameters)
            text = Fill(text, localeTextContext, parameters, forceCommas);
        return InCase(text, textCase);
    }

    /// <summary>Texts that read as a number count as one, but players are called "007", "1e9" and "Nan".</summary>
    public static bool TryConvertToNumber(object? value, BoxedDouble boxedNumber)
    {
        // Zeroed first, so that a reused box keeps no old number when the value is refused.
        boxedNumber.DoubleValue = 0;
        switch (value)
        {
            case string text:
                return !IsName(text) && TryRead(text, out boxedNumber.DoubleValue);
            case IConvertible number and not (Enum or bool or char or DateTime):
                boxedNumber.DoubleValue = number.ToDouble(CultureInfo.InvariantCulture);
                return true;
            default:
                return false;
        }

        // Refuses what has no digit 0 to 9 and what starts with a zero before another digit: "007"
        // is a name, "0.5" is not.
        static bool IsName(string text) => !text.AsSpan().ContainsAnyInRange('0', '9') || text is ['0', >= '0' and <= '9', ..];
    }

    // "17.220" comes from a label that has written it in German, "17.22" from a server.
    static bool TryRead(string text, out double number)
    {
        var culture = LocaleUtilities.GetCurrentCulture();
        // In German "17.220" reads as 17220 and is written back the same, so it stands. "17.22"
        // reads as 1722 but would be written "1.722", so the invariant reading gives 17.22.
        return (double.TryParse(text, NumberStyles.Number, culture, out number) && IsWritten(text, number, culture))
            || double.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);
    }

    static bool IsWritten(string text, double number, CultureInfo culture)
    {
        var point = text.IndexOf(culture.NumberFormat.NumberDecimalSeparator, StringComparison.Ordinal);
        var decimals = point < 0 ? 0 : text.Length - point - culture.NumberFormat.NumberDecimalSeparator.Length;
        return decimals < MostDecimals && number.ToString("N" + decimals, culture) == text;
    }

    internal static string InCase(string text, TextLocalizer.TextCase textCase) => textCase switch
    {
        TextLocalizer.TextCase.ToLower => text.ToLowerVantro(),
        TextLocalizer.TextCase.ToUpper => text.ToUpperVantro(),
        _ => text
    };

    static string Fill(string text, LocaleTextContext context, object?[] parameters, bool forceCommas)
    {
        var options = new NumberLocaleSettings(context.AbbreviateNumbers, context.TruncateDecimals, context.SignificantDecimals);
        // Without either option the parameters go in unconverted, and forceCommas has no effect.
        if (options.AbbreviateNumbers || options.TruncateDecimals)
            parameters = new TextArguments().Convert(parameters, options, forceCommas);
        try
        {
            return StringExtensions.Format(LocaleUtilities.GetCurrentCulture(), text, parameters);
        }
        catch (FormatException exception)
        {
            Debug.LogErrorFormat("Trying to output:`{0}:{1}` with {2} parameters\n\n{3}", text, context.Identifier, parameters.Length, exception);
            // A text whose places don't match its parameters is logged and shown unfilled.
            return text;
        }
    }
}
