namespace Vantro.Engine.Ui;

/// <summary>One step of drawing: a text, an icon, or else quads that share all but their vertices.</summary>
public readonly record struct DrawCommand
{
    /// <summary>Index of the first vertex in <see cref="DrawList.Vertices"/>.</summary>
    public int First { get; init; }

    /// <summary>Number of vertices, four a quad.</summary>
    public int Count { get; init; }

    /// <summary>Null for a plain white one.</summary>
    public Texture? Texture { get; init; }

    /// <summary>Null for the standard shader.</summary>
    public Material? Material { get; init; }

    /// <summary>Pixels of the screen outside of which nothing may be drawn. Null when all of it lies inside anyway.</summary>
    public Rect? Clip { get; init; }

    public DrawnText? Text { get; init; }

    public DrawnIcon? Icon { get; init; }
}
