namespace Vantro.OrvexServer.Models;

/// <summary>What is left of all ships of a side together, from 0 to 1. Null for what they never had.</summary>
public readonly record struct SideCondition(float? Hull, float? Shield);
