namespace Vantro.Engine.Text;

/// <summary>A line of a set text.</summary>
/// <param name="Start">Index of its first character.</param>
/// <param name="End">Index behind its last one, a line feed included.</param>
/// <param name="Baseline">Height on which its letters stand.</param>
public readonly record struct TextLine(int Start, int End, float Baseline, TextRect Area, bool RightToLeft);
