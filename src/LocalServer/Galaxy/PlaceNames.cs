using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Galaxy;

/// <summary>content/server/place_names.csv: names that are made of a star's name and a word, such as "Aldermere Station", in each language.</summary>
internal sealed class PlaceNames(LocalServerOptions options)
{
    private readonly TaggedTexts _places = new(Path.Combine(options.ContentFolder, "server", "place_names.csv"));

    public bool Has(string place) => _places.Has(place);

    /// <param name="name">A proper name, the same in every language.</param>
    /// <param name="place">A row of the file, or null for the name alone.</param>
    public IReadOnlyDictionary<string, string> Of(string name, string? place) => place == null
        ? new Dictionary<string, string> { [TextEntry.English] = name }
        : _places[place].ByLanguage.ToDictionary(text => text.Key, text => text.Value.Replace("{0}", name));
}
