using System.Globalization;

namespace Vantro.Client.Localization;

/// <summary>Capital and small letters as the player's language has them. Turkish knows two kinds of i.</summary>
public static class MyExtensions
{
    const string TurkishCode = "TR";

    static CultureInfo Casing => LanguageManager.Instance.SelectedLanguageCode == TurkishCode ? CultureInfo.GetCultureInfo("tr-TR") : CultureInfo.CurrentCulture;

    public static string ToUpperVantro(this string str) => str.ToUpper(Casing);

    public static string ToLowerVantro(this string str) => str.ToLower(Casing);
}
