namespace Vantro.Client.UI;

/// <summary>Colours its graphic through any number of colours, from the bottom up or from left to right.</summary>
public class AdvancedGradientEffect : AbstractGradientEffect
{
    [Stored] Gradient _gradient = null!;

    protected override Color ColourAt(float place) => _gradient.At(place);
}
