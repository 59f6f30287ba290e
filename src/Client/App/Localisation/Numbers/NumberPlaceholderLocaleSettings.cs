using System;
using System.Collections.Generic;

namespace Vantro.UI.Components;

/// <summary>The texts around numbers, so that each language puts signs, percent marks and the letters of short numbers in its own places.</summary>
public class NumberPlaceholderLocaleSettings : SettingsAsset
{
    public enum PlaceholderTypes { FlatValue, Percent, Count }

    public enum PlaceholderVariants { Default, Signed, Count }

    public enum AbbreviationTypes { None, Thousands, Millions, Billions, Trillions, Quadrillions, Quintillion, Count }

    [Stored] NumberPlaceholderVariants _flatValue = new();
    [Stored] NumberPlaceholderVariants _percentageValue = new();
    [Stored] string _thousands = "_k";
    [Stored] string _millions = "_m";
    [Stored] string _billions = "_b";
    [Stored] string _trillions = "_t";
    [Stored] string _quadrillions = "_qd";
    [Stored] string _quintillions = "_qn";

    readonly Dictionary<(LocaleTextContext, AbbreviationTypes), LocaleTextContext> _cachedResults = new();

    [Serializable]
    public class NumberPlaceholderVariants
    {
        [Stored] LocaleTextContext _signedFormatId = null!;
        [Stored] LocaleTextContext _defaultFormatId = null!;

        public LocaleTextContext GetContext(PlaceholderVariants variant) => variant == PlaceholderVariants.Signed ? _signedFormatId : _defaultFormatId;
    }

    /// <summary>Thousands make a million; in Japanese and Korean 10,000 of 万 or 만 make the next.</summary>
    static double StepOfLanguage => LocaleUtilities.GetCurrentCulture().TwoLetterISOLanguageName is "ja" or "ko" ? 10_000 : 1_000;

    /// <summary>The text that goes around the number. The number becomes what is to be written: 12 of 12,000.</summary>
    public LocaleTextContext GetContextAndCorrectValue(INumberLocaleSettings numberLocaleSettings, string? placeholderFormat, ref double value)
    {
        var abbreviation = AbbreviationTypes.None;
        if (numberLocaleSettings.AbbreviateNumbers)
        {
            // 9,999 stays whole, and where 10,000 of something make the next, 99,999.
            var (size, step, divisor) = (Math.Abs(value), StepOfLanguage, 1.0);
            for (; abbreviation < AbbreviationTypes.Quintillion && size > Math.Max(divisor * step, 10 * step) - 1; abbreviation++)
                divisor *= step;
            value /= divisor;
            // 1,234万 has figures enough.
            if (abbreviation != AbbreviationTypes.None && Math.Abs(value) >= 1000)
                value = Math.Truncate(value);
        }

        if (numberLocaleSettings.TruncateDecimals)
            value = TextLocalizer.TruncateDecimalDigits(value, numberLocaleSettings.SignificantDecimals);

        var format = FindFormat(placeholderFormat);
        if (!_cachedResults.TryGetValue((format, abbreviation), out var context))
            _cachedResults.Add((format, abbreviation), context = new LocaleTextContext(format.Identifier + GetAbbreviationSuffix(abbreviation), format.Category));
        return context;
    }

    public string? GetAbbreviationSuffix(AbbreviationTypes abbreviation) => abbreviation switch
    {
        AbbreviationTypes.Thousands => _thousands,
        AbbreviationTypes.Millions => _millions,
        AbbreviationTypes.Billions => _billions,
        AbbreviationTypes.Trillions => _trillions,
        AbbreviationTypes.Quadrillions => _quadrillions,
        AbbreviationTypes.Quintillion => _quintillions,
        _ => null
    };

    /// <summary>The kind of number whose text has such a place.</summary>
    LocaleTextContext FindFormat(string? placeholderFormat)
    {
        var plain = _flatValue.GetContext(PlaceholderVariants.Default);
        if (string.IsNullOrEmpty(placeholderFormat))
            return plain;

        LocaleTextContext[] formats =
        [
            plain, _flatValue.GetContext(PlaceholderVariants.Signed),
            _percentageValue.GetContext(PlaceholderVariants.Default), _percentageValue.GetContext(PlaceholderVariants.Signed)
        ];
        return Array.Find(formats, format => LocaleUtilities.Localize(format, false, false).Contains(placeholderFormat)) ?? plain;
    }
}
