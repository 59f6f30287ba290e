using System.Collections.Generic;

namespace Orvex.LocalServer.Texts;

/// <summary>Names that stand in the game data itself. They join the texts of the category "entity".</summary>
internal interface IContentTexts
{
    const string Category = "entity";

    /// <summary>By language; a proper name has one text for all.</summary>
    IEnumerable<(long Id, IReadOnlyDictionary<string, string> Name)> Names { get; }
}
