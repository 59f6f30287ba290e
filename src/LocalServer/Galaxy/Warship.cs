namespace Orvex.LocalServer.Galaxy;

/// <summary>The ship with which a faction guards its systems.</summary>
/// <param name="Id">Also that of its name.</param>
internal sealed record Warship(long Id, long Faction, long Hull);
