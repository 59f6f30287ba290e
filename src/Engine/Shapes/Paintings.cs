using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>Pictures that a shader painted once. The last few are kept, as one scene after another often shows the same sky and planet.</summary>
internal static class Paintings
{
    /// <summary>A sky and the two maps of a planet.</summary>
    private const int Most = 3;

    private static readonly List<Painting> Kept = [];

    /// <summary>Paints it, or answers what a material with the same values painted before.</summary>
    public static Texture Get(Material painter, int width, int height, bool cube = false)
    {
        var device = GraphicsDevice.Current;
        var size = ((int)(width * Quality.SceneScale), (int)(height * Quality.SceneScale));
        var index = Kept.FindIndex(p => p.Device == device && p.Size == size && p.Picture != null && IsLike(p.Painter, painter));
        var found = index >= 0 ? Kept[index] : Paint(painter, size, cube, device);
        if (index >= 0)
        {
            Kept.RemoveAt(index);
        }

        Kept.Insert(0, found);
        if (Kept.Count > Most)
        {
            Kept.RemoveAt(Most);
        }

        return found.Picture;
    }

    private static Painting Paint(Material painter, (int Width, int Height) size, bool cube, IGraphicsDevice? device) =>
        new(new Material(painter), device, size, device is null || cube || Quality.SceneScale == 1
            ? PaintNow(painter, size, cube, device)
            : FindOrPaint(painter, size, device));

    private static Texture FindOrPaint(Material painter, (int Width, int Height) size, IGraphicsDevice device)
    {
        var key = PaintingCache.KeyOf(painter, size.Width, size.Height);
        if (PaintingCache.Find(key, size.Width, size.Height) is { } kept)
        {
            return kept;
        }

        var painted = PaintNow(painter, size, cube: false, device);
        PaintingCache.Keep(key, painted, device);
        return painted;
    }

    private static RenderTexture PaintNow(Material painter, (int Width, int Height) size, bool cube, IGraphicsDevice? device)
    {
        var picture = new RenderTexture(size.Width, size.Height, depth: false, cube: cube) { Name = painter.Name };
        device?.Copy(Texture.White, picture, painter);
        return picture;
    }

    private static bool IsLike(Material a, Material b) =>
        a.Shader == b.Shader && a.Keywords.Count == b.Keywords.Count && a.Keywords.All(b.HasKeyword)
        && a.Values.Vectors.Count == b.Values.Vectors.Count && a.Values.Vectors.All(value => b.Values.Has(value.Key) && b.Values.GetVector(value.Key) == value.Value);

    private sealed record Painting(Material Painter, IGraphicsDevice? Device, (int Width, int Height) Size, Texture Picture);
}
