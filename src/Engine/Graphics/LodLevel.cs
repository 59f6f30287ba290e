namespace Vantro.Engine;

/// <summary>Renderers that show an object while it fills at least this share of the view's height.</summary>
public sealed class LodLevel
{
    [Stored] public float ScreenHeight;
    [Stored] public Renderer[] Renderers = [];
}
