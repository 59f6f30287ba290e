using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Login;

/// <summary>A text that can be shown before the player's language has been loaded, since the game ships with it in all languages.</summary>
public class LocaleTextContextWithFallback(string identifier, string category) : LocaleTextContext(identifier, category), IParsable<LocaleTextContextWithFallback>
{
    IReadOnlyList<LanguageToStringMapping>? _fallbackStrings;

    /// <summary>The first one is for all other languages.</summary>
    public IReadOnlyList<LanguageToStringMapping> FallbackStrings
    {
        get => _fallbackStrings ??= ShippedTexts.Find(Category, Identifier);
        set => _fallbackStrings = value;
    }

    public LanguageToStringMapping GetFallback()
    {
        var language = LanguageManager.Instance.SelectedLanguageCode.ToLowerInvariant();
        foreach (var mapping in FallbackStrings)
        {
            if (mapping.Language == language)
                return mapping;
        }

        return FallbackStrings[0];
    }

    public string GetTranslation() => LanguageManager.Ready ? LocaleUtilities.Localize(this, false, false) : GetFallback().Translation;

    /// <summary>Shows the shipped text, also when others are there: the way into the game shall not change its words halfway.</summary>
    public void Set(TextLocalizer localizer, params object?[] textParameters)
    {
        var text = GetFallback().Translation;
        localizer.OverrideLocalizedText(textParameters.Length > 0 ? string.Format(text, textParameters) : text);
    }

    public new static LocaleTextContextWithFallback Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException();

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out LocaleTextContextWithFallback result)
    {
        result = LocaleTextContext.TryParse(s, provider, out var text) ? new LocaleTextContextWithFallback(text.Identifier, text.Category) : null;
        return result != null;
    }
}
