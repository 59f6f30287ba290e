namespace Halvane;

/// <summary>How fast the frames of one period came, in frames a second.</summary>
public readonly record struct FrameRates(float Average, float High, float Low, int Samples, float Deviation, float DropRate);
