namespace Vantro.Engine;

/// <summary>Places in the drawing order; any number between serves as well. From <see cref="Transparent"/> on, far comes first.</summary>
public static class RenderQueue
{
    public const int Background = 1000;
    public const int Geometry = 2000;
    public const int Transparent = 3000;
    public const int Overlay = 4000;
}
