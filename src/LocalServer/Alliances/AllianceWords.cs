using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Alliances;

/// <summary>content/server/alliances.csv: the mottos and announcements of the neighbours' alliances. They are kept in English, and everybody reads them in their own language.</summary>
internal sealed class AllianceWords
{
    private readonly TaggedTexts _byTag;
    private readonly Dictionary<string, TextEntry> _byText;

    public AllianceWords(LocalServerOptions options)
    {
        _byTag = new TaggedTexts(Path.Combine(options.ContentFolder, "server", "alliances.csv"));
        _byText = _byTag.All.DistinctBy(static entry => entry.In(TextEntry.English)).ToDictionary(static entry => entry.In(TextEntry.English));
    }

    public string SloganOf(string key) => _byTag["slogan_" + key].In(TextEntry.English);

    public string AnnouncementOf(string key) => _byTag["announcement_" + key].In(TextEntry.English);

    /// <summary>What somebody has written stays as it is.</summary>
    public string In(string language, string kept) => _byText.TryGetValue(kept, out var own) ? own.In(language) : kept;

    /// <summary>What is kept after a change: whoever changes something else sends these words back as they read them.</summary>
    public string Keep(string kept, string sent) => _byText.TryGetValue(kept, out var own) && own.ByLanguage.Values.Contains(sent) ? kept : sent;
}
