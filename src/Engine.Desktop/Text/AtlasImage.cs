using System.Drawing;

namespace Vantro.Engine.Desktop.Text;

/// <summary>A picture in the atlas.</summary>
/// <param name="Page">Index of its page, or -1 where there is nothing to draw.</param>
/// <param name="Area">Its pixels on the page.</param>
/// <param name="Left">Pixels from the pen to its left edge.</param>
/// <param name="Top">Pixels from the baseline up to its top edge.</param>
public readonly record struct AtlasImage(int Page, Rectangle Area, int Left, int Top)
{
    public static readonly AtlasImage None = new(-1, default, 0, 0);
}
