namespace Vantro.Engine.Text;

/// <summary>A face's measures in parts of the font size. All are positive but the underline's place, which is below the baseline.</summary>
public readonly record struct FontMetrics(
    float Ascent, float Descent, float LineGap, float CapHeight, float UnderlinePosition, float UnderlineThickness);
