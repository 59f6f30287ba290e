using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvex.LocalServer.Texts;

/// <summary>Texts that quote others, such as the words on a button: "Press @job_queue/speedup_button". So both say the same in every language.</summary>
internal static partial class QuotedTexts
{
    public static void Fill(Dictionary<string, List<TextEntry>> entries)
    {
        foreach (var texts in entries.Values)
        {
            for (var i = 0; i < texts.Count; i++)
            {
                if (texts[i].ByLanguage[TextEntry.English].Contains('@', StringComparison.Ordinal))
                {
                    texts[i] = texts[i] with { ByLanguage = texts[i].ByLanguage.ToDictionary(text => text.Key, text => Quote().Replace(text.Value, quote => Find(quote).In(text.Key))) };
                }
            }
        }

        TextEntry Find(Match quote) => entries[quote.Groups[1].Value].First(text => text.Key == quote.Groups[2].Value);
    }

    [GeneratedRegex("@([a-z_]+)/([a-z0-9_]+)")]
    private static partial Regex Quote();
}
