/*
 * Pairs an alliance's profile with its score, compared by value.
 */
namespace Vantro.Orvex.TerritoryCapture;

public sealed record TerritoryTakeoverScore(AllianceProfile Alliance, int Score);
