using System.Collections.Generic;

namespace Orvex.LocalServer.Texts;

/// <param name="Key">What the client looks up, such as "title_1001".</param>
/// <param name="Id">For texts of game content the id that they belong to, else empty.</param>
/// <param name="ByLanguage">By two-letter code; English is always there.</param>
/// <param name="Section">What the texts of one kind have in common.</param>
internal sealed record TextEntry(string Key, string Id, IReadOnlyDictionary<string, string> ByLanguage, string Section = "")
{
    public const string English = "en";

    public string In(string language) => ByLanguage.GetValueOrDefault(language, ByLanguage[English]);
}
