using System.Collections.Generic;

namespace Orvex.LocalServer.Texts;

/// <summary>Names that stand in the game data itself. They join the texts of the category "entity".</summary>
internal interface IContentTexts
{
    const string Category = "entity";

    IEnumerable<(long Id, string Name)> Names { get; }
}
