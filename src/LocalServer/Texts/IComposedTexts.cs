using System.Collections.Generic;

namespace Orvex.LocalServer.Texts;

/// <summary>Texts that follow from the game's data and from those that somebody wrote.</summary>
internal interface IComposedTexts
{
    /// <param name="written">By category.</param>
    IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written);
}
