using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Localization;

/// <summary>The names, codes and cultures of the languages.</summary>
public static partial class LocaleUtilities
{
    const string DefaultCode = "EN";

    // The first name is that of the member of Languages. Turkish is known, but not yet offered.
    static readonly (string[] Names, string Code, string Culture)[] KnownLanguages =
    [
        (["English"], DefaultCode, "en-US"),
        (["French", "Français"], "FR", "fr-FR"),
        (["Italian", "Italiano"], "IT", "it-IT"),
        (["German", "Deutsch"], "DE", "de-DE"),
        (["Spanish", "Español"], "ES", "es-ES"),
        (["Portuguese", "Português"], "PT", "pt-BR"),
        // The first letter is a Latin P.
        (["Russian", "Pусский язык"], "ru", "ru-RU"),
        (["Japanese"], "JA", "ja-JP"),
        (["Korean"], "KO", "ko-KR"),
        (["Turkish", "Türkçe"], "TR", "tr-TR"),
        (["Arabic", "العربية"], "AR", "ar-AE")
    ];

    static string _previousLanguage = "";
    static CultureInfo _currentCulture = CultureInfo.InvariantCulture;

    public static string GetLanguageCodeFromName(string name) => KnownLanguages.FirstOrDefault(known => known.Names.Contains(name)).Code ?? DefaultCode;

    /// <summary>Language and country, such as "pt_BR".</summary>
    public static string GetLocaleFromName(string name) => (KnownLanguages.FirstOrDefault(known => known.Names.Contains(name)).Culture ?? "en-US").Replace('-', '_');

    public static Languages FromSystemLanguage(string systemLanguage)
    {
        if (System.Enum.TryParse(systemLanguage, out Languages language) && System.Enum.IsDefined(language))
            return language;

        Debug.LogErrorFormat("LocaleUtilities:FromSystemLanguage() System Language {0} is not supported so will fallback to English", systemLanguage);
        return Languages.English;
    }

    /// <summary>Such as "02 Jan", "2 janv." or "1月2日": the day and the short month, in the way of the language.</summary>
    public static string DayAndMonth(DateTime day)
    {
        var culture = GetCurrentCulture();
        var dates = culture.DateTimeFormat;
        var isNameFirst = char.IsLetter(dates.GetMonthName(1)[0]) && dates.MonthDayPattern.StartsWith("MMMM", StringComparison.Ordinal);
        return day.ToString(isNameFirst ? "dd MMM" : dates.MonthDayPattern.Replace("MMMM", "MMM").Replace("'de' ", ""), culture);
    }

    /// <summary>How the selected language writes numbers.</summary>
    public static CultureInfo GetCurrentCulture()
    {
        var language = LanguageManager.Instance.SelectedLanguageString;
        if (language == _previousLanguage)
            return _currentCulture;

        _previousLanguage = language;
        return _currentCulture = Find(KnownLanguages.FirstOrDefault(known => known.Names[0] == language).Culture);
    }

    static CultureInfo Find(string culture)
    {
        try
        {
            return culture == null ? CultureInfo.InstalledUICulture : CultureInfo.GetCultureInfo(culture);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }
}
