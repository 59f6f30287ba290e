using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core;

public static partial class MathUtils
{
    const int GradientHeight = 8;

    /// <summary>The box around all of them; there must be one.</summary>
    public static Bounds GetBoundsFromRenderers(IReadOnlyList<Renderer> renderers)
    {
        var bounds = renderers[0].Bounds;
        for (var i = 1; i < renderers.Count; i++)
            bounds = bounds.Including(renderers[i].Bounds);
        return bounds;
    }

    /// <summary>A box in the node's own space that the camera always sees: for meshes that a shader moves.</summary>
    public static Bounds TransformToCameraBounds(Camera camera, Transform node, float extends)
    {
        var middle = camera.Transform.Position + camera.Transform.Forward * Lerp(camera.Near, camera.Far, 0.5f);
        return new Bounds(node.InversePoint(middle), new Vector3(extends));
    }

    public static Ray GetMouseWorldRay(Camera cam, Vector3 pos) => cam.ScreenRay(new Vector2(pos.X, pos.Y));

    /// <summary>Where a point of the screen lies on the map; the origin where it lies beside it.</summary>
    public static Vector3 GetMouseWorldPos(Camera? cam, Vector3 pos)
    {
        if (cam == null)
            return Vector3.Zero;

        var ray = GetMouseWorldRay(cam, pos);
        var distance = ray.Direction.Y == 0 ? -1 : -ray.Origin.Y / ray.Direction.Y;
        return distance < 0 ? Vector3.Zero : ray.At(distance);
    }

    /// <summary>A gradient from left to right, for shaders to read.</summary>
    public static Texture? GradientToTexture(Gradient? gradient, int width, bool linear) => gradient == null
        ? null
        : ColumnsToTexture("GradientToTexture(Generated)", width, linear, x => gradient.At((float)x / width));

    /// <summary>Random mixes of three colours side by side.</summary>
    public static Texture ColorMixToTexture(Color c1, Color c2, Color c3, float greyOffset, int width, bool linear) =>
        ColumnsToTexture("ColorMixToTexture(Generated)", width, linear, _ => ColorMix(c1, c2, c3, greyOffset));

    /// <summary>A copy of what was drawn, which outlives the original. Null for a picture without a size.</summary>
    public static Texture? WriteTexture(RenderTexture source)
    {
        if (source.Width < 1 || source.Height < 1)
            return null;

        var copy = new Texture(source.Width, source.Height, mips: source.HasMips)
        {
            Name = source.Name + "(GeneratedFromRT)", Filter = source.Filter, Wrap = source.Wrap
        };
        GraphicsDevice.Current?.Read(source, copy);
        copy.Apply();
        return copy;
    }

    static Texture ColumnsToTexture(string name, int width, bool linear, Func<int, Color> column)
    {
        var texture = new Texture(width, GradientHeight) { Name = name };
        for (var x = 0; x < width; x++)
        {
            var color = linear ? ToLinear(column(x)) : column(x);
            for (var y = 0; y < GradientHeight; y++)
                texture.SetPixel(x, y, color);
        }

        texture.Apply();
        return texture;
    }

    static Color ToLinear(Color color)
    {
        return new Color(Channel(color.R), Channel(color.G), Channel(color.B), color.A);

        static float Channel(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }
}
