/*
 * Pairs a number style with the locale settings from which SimpleProgressBarWidget fetches the
 * text's format; without settings it fetches none.
 */
using System;

namespace Vantro.Orvex.UI;

/// <summary>How a component shows its number.</summary>
[Serializable]
public struct NumberSettings
{
    [Stored] NumberPresentationStyle _style;
    [Stored(Optional = true)] NumberPresentationLocaleSettings _localeSettings;

    public readonly NumberPresentationStyle Style => _style;
    public readonly NumberPresentationLocaleSettings LocaleSettings => _localeSettings;
}
