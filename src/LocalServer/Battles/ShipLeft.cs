namespace Orvex.LocalServer.Battles;

internal sealed record ShipLeft(long Hull, long Shield);
