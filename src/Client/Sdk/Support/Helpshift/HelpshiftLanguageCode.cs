/*
 * Names the language codes that can be given to SetLanguage, which takes any text and doesn't
 * check it against this list. Most are plain two-letter language codes; the Chinese ones add a
 * script, a region or both. As constants they are compiled into the assemblies that use them, so a
 * changed value reaches those only when they are rebuilt.
 */
namespace Halvane;

/// <summary>The languages that the provider knows.</summary>
public static class HelpshiftLanguageCode
{
    /// <summary>
    /// Also the browser integration's language until another is set.
    /// </summary>
    public const string English = "en";
    public const string German = "de";
    public const string Spanish = "es";
    public const string French = "fr";
    public const string Italian = "it";
    public const string Russian = "ru";
    /// <summary>
    /// Hans and Hant name the simplified and the traditional script.
    /// </summary>
    public const string SimplifiedChinese = "zh-Hans";
    public const string TraditionalChinese = "zh-Hant";
    /// <summary>
    /// Region without a script; the next one names both, and the two are different codes.
    /// </summary>
    public const string HongKongChinese = "zh-HK";
    public const string HongKongChineseTraditional = "zh-Hant-HK";
    public const string SingaporeChinese = "zh-SG";
    public const string SingaporeChineseTraditional = "zh-Hant-SG";
    public const string Portuguese = "pt";
    public const string Korean = "ko";
    public const string Japanese = "ja";
    public const string Turkish = "tr";
    public const string Dutch = "nl";
    /// <summary>
    /// Codes name languages, not countries: Czech is cs, not cz.
    /// </summary>
    public const string Czech = "cs";
    public const string Hungarian = "hu";
    public const string Indonesian = "id";
    public const string Thai = "th";
    /// <summary>
    /// Easily confused with sk, which is Slovak.
    /// </summary>
    public const string Slovenian = "sl";
    public const string Vietnamese = "vi";
    public const string Arabic = "ar";
    public const string Polish = "pl";
    /// <summary>
    /// The general code for Norwegian, not nb or nn for its two written forms.
    /// </summary>
    public const string Norwegian = "no";
    public const string Swedish = "sv";
    public const string Finnish = "fi";
    public const string Romanian = "ro";
    public const string Greek = "el";
    public const string Danish = "da";
    /// <summary>
    /// Malay; Malayalam is ml.
    /// </summary>
    public const string Malay = "ms";

    /// <summary>The old code: the provider doesn't know the newer one.</summary>
    public const string Hebrew = "iw";

    public const string Slovak = "sk";
    /// <summary>
    /// Ukrainian, not the United Kingdom.
    /// </summary>
    public const string Ukrainian = "uk";
    public const string Catalan = "ca";
    public const string Croatian = "hr";
    public const string Bengali = "bn";
    public const string Bulgarian = "bg";
    public const string Gujarati = "gu";
    public const string Hindi = "hi";
    public const string Kannada = "kn";
    public const string Latvian = "lv";
    public const string Malayalam = "ml";
    public const string Marathi = "mr";
    public const string Punjabi = "pa";
    public const string Persian = "fa";
    public const string Tamil = "ta";
    public const string Telugu = "te";
}
