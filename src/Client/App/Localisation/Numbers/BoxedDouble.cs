using System;

namespace Vantro.Client.UI;

/// <summary>A number that knows how the player wants to read it: 12.3K instead of 12345.678.</summary>
public class BoxedDouble : BoxedNumber<double>
{
    /// <summary>How a number is written where a text doesn't say it.</summary>
    const string WithSeparators = "#,0.####";

    public double DoubleValue;

    INumberLocaleSettings? _numberLocaleSettings;

    public BoxedDouble()
    {
    }

    public BoxedDouble(double value) => DoubleValue = value;

    protected override double Value => DoubleValue;

    public void SetNumberLocalizerSettings(INumberLocaleSettings numberLocaleSettings) => _numberLocaleSettings = numberLocaleSettings;

    /// <summary>Called while a text is put together; the format is what its place asks for.</summary>
    public override string ToString(string? format, IFormatProvider? provider)
    {
        if (string.IsNullOrEmpty(format))
            format = WithSeparators;
        var templates = _numberLocaleSettings == null ? null : LanguageManager.Instance.NumberPlaceholderLocaleSettings;
        if (_numberLocaleSettings == null || templates == null)
            return base.ToString(format, provider);

        var value = DoubleValue;
        var template = LocaleUtilities.Localize(templates.GetContextAndCorrectValue(_numberLocaleSettings, format, ref value), false, false);
        // Before the login has fetched any texts a number stands alone.
        return template == "" ? base.ToString(format, provider) : string.Format(template, value.ToString(format, provider));
    }
}
