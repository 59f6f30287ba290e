namespace Vantro.Engine;

/// <summary>A point of a curve with the slopes before and behind it.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);
