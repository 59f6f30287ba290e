namespace Orvex.LocalServer.Armadas;

/// <summary>A fleet that has set off for an armada.</summary>
/// <param name="IsCertain">Whoever leads the armada keeps a place for it, also when stronger ones come.</param>
internal sealed record Companion(long Fleet, string Player, bool IsCertain);
