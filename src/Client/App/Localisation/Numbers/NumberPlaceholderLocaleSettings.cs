using System;
using System.Collections.Generic;

namespace Vantro.UI.Components;

/// <summary>The texts around numbers, so that each language puts signs, percent marks and the letters of short numbers in its own places.</summary>
public class NumberPlaceholderLocaleSettings : SettingsAsset
{
    public enum PlaceholderTypes { FlatValue, Percent, Count }

    public enum PlaceholderVariants { Default, Signed, Count }

    public enum AbbreviationTypes { None, Thousands, Millions, Billions, Trillions, Quadrillions, Quintillion, Count }

    // A number is shortened only above the limit: 9,999 stays whole.
    static readonly (AbbreviationTypes Type, double Limit, double Divisor)[] Abbreviations =
    [
        (AbbreviationTypes.Quintillion, 1e18, 1e18),
        (AbbreviationTypes.Quadrillions, 999_999_999_999_999, 1e15),
        (AbbreviationTypes.Trillions, 999_999_999_999, 1e12),
        (AbbreviationTypes.Billions, 999_999_999, 1e9),
        (AbbreviationTypes.Millions, 999_999, 1e6),
        (AbbreviationTypes.Thousands, 9_999, 1e3)
    ];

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

    /// <summary>The text that goes around the number. The number becomes what is to be written: 12 of 12,000.</summary>
    public LocaleTextContext GetContextAndCorrectValue(INumberLocaleSettings numberLocaleSettings, string? placeholderFormat, ref double value)
    {
        var abbreviation = AbbreviationTypes.None;
        if (numberLocaleSettings.AbbreviateNumbers)
        {
            var size = Math.Abs(value);
            var found = Array.Find(Abbreviations, entry => size > entry.Limit);
            abbreviation = found.Type;
            if (abbreviation != AbbreviationTypes.None)
                value /= found.Divisor;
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
