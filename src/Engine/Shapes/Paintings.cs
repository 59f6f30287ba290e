using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Pictures that a shader painted once. The last few are kept, as one scene after another often shows the same sky and planet.</summary>
public static class Paintings
{
    /// <summary>A sky, the clouds of the galaxy and the two maps of two planets.</summary>
    private const int Most = 6;

    /// <summary>Where the processor paints, a picture comes in parts of about so many pixels, one a frame.</summary>
    private const int PixelsAtOnce = 100_000;

    /// <summary>Seconds that a screen has to itself before its picture is painted.</summary>
    private const float Courtesy = 0.2f;

    private static readonly List<Painting> Kept = [];

    /// <summary>Paints it, or answers what a material with the same values painted before.</summary>
    /// <param name="show">Gets the picture when it is whole: at once, or some frames later.</param>
    /// <param name="mips">Without them it is cheaper to draw, and has to be seen no smaller than it is.</param>
    /// <param name="isBusy">While it says so, the processor has better things to do than to paint a picture that isn't on the disk yet.</param>
    public static void Get(Material painter, int width, int height, Action<Texture> show, bool cube = false, bool mips = true, Func<bool>? isBusy = null)
    {
        var device = GraphicsDevice.Current;
        var size = ((int)(width * Quality.SceneScale), (int)(height * Quality.SceneScale));
        var found = Kept.Find(p => p.Device == device && p.Size == size && !p.IsLost && IsLike(p.Painter, painter));
        if (found is null)
        {
            found = new Painting(new Material(painter), device, size, mips && !cube);
            if (device is null || cube || Quality.SceneScale == 1)
            {
                found.Finish(PaintNow(found, cube));
            }
            else
            {
                found.Work = Routines.Start(null, FindOrPaint(found, device, isBusy));
            }
        }

        Kept.Remove(found);
        Kept.Insert(0, found);
        if (Kept.Count > Most)
        {
            Kept.RemoveAt(Most);
        }

        found.Show(show);
    }

    private static RenderTexture PaintNow(Painting painting, bool cube)
    {
        var picture = painting.MakeTarget(cube, painting.HasMips);
        painting.Device?.Copy(Texture.White, picture, painting.Painter);
        return picture;
    }

    private static IEnumerator FindOrPaint(Painting painting, IGraphicsDevice device, Func<bool>? isBusy)
    {
        var (width, height) = painting.Size;
        var key = PaintingCache.KeyOf(painting.Painter, width, height);
        yield return ThreadSwitch.ToWorker;
        var kept = PaintingCache.Find(key, width, height, painting.HasMips);
        yield return ThreadSwitch.ToMain;
        if (kept is not null)
        {
            device.Upload(kept);
            painting.Finish(kept);
            yield break;
        }

        while (isBusy?.Invoke() == true)
        {
            yield return null;
        }

        // Room for a large picture alone takes a long frame: the screen that opens with it comes first.
        yield return Courtesy;
        var parts = painting.MakeTarget(cube: false, mips: false);
        var count = MathF.Ceiling((float)width * height / PixelsAtOnce);
        for (var part = 0f; part < count; part++)
        {
            device.Copy(Texture.White, parts, painting.Painter, new Rect(new Vector2(0, part / count), new Vector2(1, 1 / count)));
            yield return null;
        }

        var picture = painting.HasMips ? WithMips(painting, parts, device) : parts;
        painting.Finish(picture);
        PaintingCache.Keep(key, picture, device);
    }

    /// <summary>Makes the smaller sizes once, of the whole picture.</summary>
    private static RenderTexture WithMips(Painting painting, RenderTexture plain, IGraphicsDevice device)
    {
        var picture = painting.MakeTarget(cube: false, mips: true);
        device.Copy(plain, picture);
        EngineObject.Destroy(plain);
        return picture;
    }

    private static bool IsLike(Material a, Material b) =>
        a.Shader == b.Shader && a.Keywords.Count == b.Keywords.Count && a.Keywords.All(b.HasKeyword)
        && a.Values.Vectors.Count == b.Values.Vectors.Count && a.Values.Vectors.All(value => b.Values.Has(value.Key) && b.Values.GetVector(value.Key) == value.Value);
}
