using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Galaxy;

/// <summary>Spells the stars in Latin letters for players of every language, who may look for a star that somebody else has named to them.</summary>
internal sealed class LatinNames(StarMap map) : IComposedTexts
{
    public IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written) => map.Systems.Select(static system =>
    {
        var id = system.Id.ToString(CultureInfo.InvariantCulture);
        return (IContentTexts.Category, new TextEntry("latin_title_" + id, id, new Dictionary<string, string> { [TextEntry.English] = system.Name }));
    });
}
