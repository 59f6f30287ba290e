using System;

namespace Vantro.UI.Components;

/// <summary>The texts that widgets put around their numbers: "5 / 10", "x3", "up to 20 %".</summary>
public class NumberPresentationLocaleSettings : SettingsAsset
{
    [Stored] TextContextVariantWrapper _sharedSingleValue = new();
    [Stored] TextContextVariantWrapper _sharedSingleValueSingleDecimalValue = new();
    [Stored] TextContextVariantWrapper _sharedPercentageValue = new();
    [Stored] TextContextVariantWrapper _sharedXofYValue = new();
    [Stored] TextContextVariantWrapper _sharedMultipliedByPrefixedValue = new();
    [Stored] TextContextVariantWrapper _sharedAddedByPrefixedValue = new();
    [Stored] TextContextVariantWrapper _sharedTimeValue = new();
    [Stored] LocaleTextContext _sharedUpToValue = null!;
    [Stored] Color _positiveColor;
    [Stored] Color _neutralColor;
    [Stored] Color _negativeColor;

    string[]? _colorHexes;

    [Serializable]
    public class TextContextVariantWrapper
    {
        [Stored] LocaleTextContext _defaultTextContext = null!;
        [Stored] LocaleTextContext _signedTextContext = null!;
        [Stored] LocaleTextContext _colourisedSignTextContext = null!;
        [Stored] LocaleTextContext _nullValueContext = null!;

        /// <summary>The usual text where a variant has none.</summary>
        public LocaleTextContext GetContext(SignedNumberVariant variant)
        {
            var context = variant switch
            {
                SignedNumberVariant.Null => _nullValueContext,
                SignedNumberVariant.ColourisedSign => _colourisedSignTextContext,
                SignedNumberVariant.ForceShowSign => _signedTextContext,
                _ => _defaultTextContext
            };
            return context.IsNullOrEmpty() ? _defaultTextContext : context;
        }
    }

    public LocaleTextContext GetContext(NumberPresentationStyle style, bool cloneContext) => GetContext(style, SignedNumberVariant.Default, cloneContext);

    /// <param name="cloneContext">For whoever puts the numbers into the context itself: the original belongs to all.</param>
    public LocaleTextContext GetContext(NumberPresentationStyle style, SignedNumberVariant signed, bool cloneContext)
    {
        var context = style switch
        {
            NumberPresentationStyle.PercentageValue => _sharedPercentageValue.GetContext(signed),
            NumberPresentationStyle.X_of_Y => _sharedXofYValue.GetContext(signed),
            NumberPresentationStyle.MultipliedByPrefix => _sharedMultipliedByPrefixedValue.GetContext(signed),
            NumberPresentationStyle.FlatSingleDecimalValue => _sharedSingleValueSingleDecimalValue.GetContext(signed),
            NumberPresentationStyle.Time => _sharedTimeValue.GetContext(SignedNumberVariant.Default),
            NumberPresentationStyle.AddedByPrefix => _sharedAddedByPrefixedValue.GetContext(signed),
            NumberPresentationStyle.UpTo => _sharedUpToValue,
            _ => _sharedSingleValue.GetContext(signed)
        };
        // A label cuts decimals, and of a share those are whole per cent.
        if (style == NumberPresentationStyle.PercentageValue)
            (context.OverrideNumberSettings, context.TruncateDecimals, context.UseCultureVariant) = (true, false, true);
        return cloneContext ? new LocaleTextContext(context) : context;
    }

    /// <summary>What an effect adds in per cent has its sign, an amount and a chance have none: "Construction speed +4%", "Capacity 600".</summary>
    public LocaleTextContext ForEffect(bool isShare, bool isChance = false) => isShare
        ? GetContext(NumberPresentationStyle.PercentageValue, isChance ? SignedNumberVariant.Default : SignedNumberVariant.ForceShowSign, true)
        : GetContext(NumberPresentationStyle.FlatValue, true);

    /// <inheritdoc cref="ForEffect(bool, bool)"/>
    public LocaleTextContext ForEffect(IBuffData effect, bool isChance = false) =>
        effect.IsSwitch ? new LocaleTextContext("yes_or_no", "numbers") : ForEffect(effect.ShowPercentage, isChance);

    /// <summary>The colour in the form that rich text takes: "#FF0000FF".</summary>
    public string GetColourHash(NumberPresentationColourSign desiredSign)
    {
        _colorHexes ??= [_positiveColor.ToHex(), _neutralColor.ToHex(), _negativeColor.ToHex()];
        return _colorHexes[(int)desiredSign];
    }
}
