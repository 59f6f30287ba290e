using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Chat;

/// <summary>content/server/talk.csv: what neighbours say, in every language.</summary>
internal sealed partial class Sayings
{
    public Sayings(LocalServerOptions options)
    {
        var lines = new TaggedTexts(Path.Combine(options.ContentFolder, "server", "talk.csv"));
        All = [.. lines.All];
        if (All.FirstOrDefault(static line => line.ByLanguage.Values.Any(Place().IsMatch)) is { } odd)
        {
            throw lines.Fault(odd.Key, $"{odd.Key} has a name in braces that nothing stands for.");
        }
    }

    public IReadOnlyList<TextEntry> All { get; }

    /// <summary>Null for a line that was said once and is no more in the file.</summary>
    public TextEntry? Find(string tag) => All.FirstOrDefault(line => line.Key == tag);

    /// <summary>What looks like a place for a word, but isn't one that neighbours fill.</summary>
    [GeneratedRegex(@"\{(?!(name|star|level|alliance|link)\})[^}]*\}?")]
    private static partial Regex Place();
}
