namespace Vantro.Engine;

public static class GraphicsDevice
{
    /// <summary>Null while nothing draws, as in tests.</summary>
    public static IGraphicsDevice? Current { get; set; }
}
