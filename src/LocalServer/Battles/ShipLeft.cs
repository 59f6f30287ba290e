namespace Orvex.LocalServer.Battles;

/// <param name="Lost">What the fight took of the hull; less than 0 when the crew has mended more.</param>
internal sealed record ShipLeft(long Hull, long Shield, long Lost);
