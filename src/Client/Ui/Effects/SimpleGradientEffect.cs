namespace Vantro.Client.UI;

/// <summary>Colours its graphic from one colour to another: from left to right, or from the top down.</summary>
public class SimpleGradientEffect : AbstractGradientEffect
{
    [Stored] public Color StartColor = Color.White;
    [Stored] public Color EndColor = Color.White;

    protected override Color ColourAt(float place) =>
        GradientType == Type.Horizontal ? Color.Lerp(StartColor, EndColor, place) : Color.Lerp(EndColor, StartColor, place);
}
