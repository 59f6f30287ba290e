namespace Vantro.Engine.Text;

/// <summary>A line before it has its place.</summary>
/// <param name="Width">Without the white space at its end.</param>
/// <param name="Size">Its largest font size.</param>
internal record struct BrokenLine(int Start, int End, float Width, float Size)
{
    /// <summary>Where characters were left out, the index of the first of these, otherwise the line's end.</summary>
    public int Cut = End;

    public bool Ellipsis;
}
