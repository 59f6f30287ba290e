namespace Vantro.Engine.Desktop;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>In units of the desktop; on a dense screen a unit is more than a pixel.</summary>
    public int Width { get; init; } = 1600;

    public int Height { get; init; } = 900;

    public bool FullScreen { get; init; }

    /// <summary>Draws into memory alone, where no display is needed.</summary>
    public bool OffScreen { get; init; }
}
