using System.Collections.Generic;

namespace Orvex.LocalServer.Galaxy;

/// <summary>Something that stands in a system. Its kind and attributes are the client's own names.</summary>
internal sealed record Body(long Id, string Kind, float X, float Y, string? Name, IReadOnlyDictionary<string, string> Attributes)
{
    /// <summary>Holds the starbases of players.</summary>
    public const string PlayerContainer = "PlayerContainer";
}
