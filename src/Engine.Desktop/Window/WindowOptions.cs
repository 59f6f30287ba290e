namespace Vantro.Engine.Desktop;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>Units of the desktop; on a dense screen a unit is more than a pixel. Null for the usual size, or what the screen has room for.</summary>
    public int? Width { get; init; }

    /// <inheritdoc cref="Width"/>
    public int? Height { get; init; }

    public bool FullScreen { get; init; }

    /// <summary>Draws into memory alone, where no display is needed.</summary>
    public bool OffScreen { get; init; }
}
