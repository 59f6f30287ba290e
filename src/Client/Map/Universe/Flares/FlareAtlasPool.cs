using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>Puts the shapes of a flare into one picture, so that the flare is drawn in one call. Flares with the same shapes share it.</summary>
public static class FlareAtlasPool
{
    /// <summary>Pixels around each shape.</summary>
    const int Padding = 2;

    static readonly int AreaId = NameHash.Of("_Area");
    static readonly Dictionary<string, FlareAtlas> Atlases = [];
    static Material? placing;

    /// <summary>Pixels along its edge.</summary>
    public static int MaxSize => GameSettingsManager.Instance.GetSetting<LensFlareAtlasSizeUserSetting>().Get();

    public static int Count => Atlases.Count;

    /// <summary>Whoever gets one gives it back.</summary>
    public static FlareAtlas GetAtlas(IEnumerable<Texture> shapes)
    {
        var different = shapes.Distinct().ToList();
        var key = $"{MaxSize}: {string.Join(", ", different.Select(static shape => shape.Name))}";
        if (!Atlases.TryGetValue(key, out var atlas))
            Atlases.Add(key, atlas = Make(key, different));
        atlas.Users++;
        return atlas;
    }

    public static void ReleaseAtlas(FlareAtlas atlas)
    {
        atlas.Users--;
        if (atlas.Users > 0)
            return;

        Atlases.Remove(atlas.Key);
        EngineObject.DestroyNow(atlas.Texture);
    }

    /// <summary>All get cells of one size, whatever form they have.</summary>
    static FlareAtlas Make(string key, List<Texture> shapes)
    {
        var columns = Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(shapes.Count)));
        var texture = new RenderTexture(MaxSize, MaxSize, depth: false, mips: true) { Name = "LensFlareAtlas (Generated)", Filter = TextureFilter.Trilinear };
        var (cell, border) = (new Vector2(1f / columns), new Vector2((float)Padding / MaxSize));
        var areas = new Dictionary<string, Rect>();
        if (placing == null && Shader.Find("place") is { } shader)
            placing = new Material(shader);
        for (var i = 0; i < shapes.Count; i++)
        {
            var area = new Rect(new Vector2(i % columns, i / columns) * cell + border, cell - border * 2);
            areas[shapes[i].Name] = area;
            if (placing != null)
                placing.Values.SetVector(AreaId, new Vector4(area.Min, area.Size.X, area.Size.Y));
            GraphicsDevice.Current?.Copy(shapes[i], texture, placing, area);
        }

        return new FlareAtlas(key, texture, areas);
    }
}
