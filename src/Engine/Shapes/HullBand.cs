namespace Vantro.Engine;

/// <summary>Another paint around a part of a hull, from one place along z to another.</summary>
internal sealed record HullBand(float From, float To, HullPaint Paint);
