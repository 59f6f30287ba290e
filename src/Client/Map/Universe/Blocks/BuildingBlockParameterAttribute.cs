using System;

namespace Vantro.Orvex.Universe;

/// <summary>A value that differs from system to system, with the range in which it looks good.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BuildingBlockParameterAttribute(string label, double min, double max) : Attribute
{
    public string Label => label;
    public double Min => min;
    public double Max => max;
}
