using System.Collections.Generic;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Texts;

internal static class TextSections
{
    /// <param name="category">Where the texts belong.</param>
    /// <param name="entries">Those that were asked for.</param>
    /// <param name="language">A code in any case: after a change of language the client writes it in capitals.</param>
    public static TranslationSection Make(TextCategory category, IEnumerable<TextEntry> entries, string language)
    {
        var code = language.ToLowerInvariant();
        return new TranslationSection
        {
            Section = category.Name,
            Modified = Timestamp.FromDateTime(category.Changed),
            Translations =
            {
                entries.Select(entry => new Translation { Key = entry.Key, KeyHash = KeyHash.Of(entry.Key), Text = entry.In(code), Id = entry.Id }),
            },
        };
    }
}
