using System;
using System.Numerics;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Turns the light that cameras drew into a picture. "_BloomStrength" and "_Vignette" among the shaders' globals say how much
/// the window's picture glows and how dark its corners are.
/// </summary>
internal sealed class Finisher : IDisposable
{
    /// <summary>Light from here on glows: it is brighter than the screen can show.</summary>
    private const float Threshold = 0.85f;

    private static readonly int BloomId = NameHash.Of("_Bloom");
    private static readonly int TexelId = NameHash.Of("_Texel");
    private static readonly int ThresholdId = NameHash.Of("_Threshold");
    private static readonly int SizesId = NameHash.Of("_Sizes");

    private readonly GlDevice device;
    private readonly Material plain = new(Shader.Find("finish")!);
    private readonly Material glowing = Make("finish", "WINDOW");
    private readonly Material down = new(Shader.Find("glow-down")!);
    private readonly Material gather = new(Shader.Find("glow-gather")!);
    private readonly Material join = new(Shader.Find("glow-join")!);
    private readonly Material up = new(Shader.Find("glow-up")!);
    private readonly Material edges = Make("edges", "PARTS");
    private readonly Material smooth = Make("smooth");
    private readonly Material smoothParts = Make("smooth", "PARTS");
    private readonly RenderTexture picture = new(1, 1, depth: false, format: TextureFormat.BGRA32) { Name = "picture" };

    /// <summary>The glow starts at a quarter of the size: it is soft anyway, and pixels are what costs.</summary>
    private readonly RenderTexture glow = MakeGlow("glow");
    private readonly RenderTexture broad = MakeGlow("broad glow");

    /// <summary>Three pictures side by side, each half as large as the one before: a pass takes long for what it does on so few pixels.</summary>
    private readonly RenderTexture broadest = MakeGlow("broadest glow");

    public Finisher(GlDevice device)
    {
        this.device = device;
        Shader.Globals.SetFloat("_BloomStrength", 0.5f);
        Shader.Globals.SetFloat("_Vignette", 0.35f);
        plain.Values.SetFloat("_Vignette", 0);
        glowing.Values.SetTexture(BloomId, glow);
    }

    /// <summary>Makes a picture as it is, for a camera's own target.</summary>
    public void Finish(RenderTexture light, RenderTexture target) => device.Copy(light, target, plain);

    /// <summary>Makes the window's picture, which alone gets glow, vignette and smooth edges.</summary>
    /// <param name="target">Null for the window itself; else of the light's size, and with an empty depth.</param>
    /// <param name="solids">Glows, lines and stars have soft edges of their own.</param>
    public void FinishWindow(RenderTexture light, RenderTexture? target, SolidParts solids)
    {
        Spread(light);
        // Edges that were drawn smooth would only get blurred.
        if (light.Samples > 1 || !solids.Any)
        {
            device.Copy(light, target, glowing);
            return;
        }

        picture.Resize(light.Width, light.Height);
        if (target is null)
        {
            device.Copy(light, picture, glowing);
            device.Copy(picture, target, smooth);
            return;
        }

        device.Copy(light, target, glowing);
        device.CopyPixels(target, picture);
        var parts = solids.Build();
        device.CopyParts(picture, target, edges, parts);
        device.CopyParts(picture, target, smoothParts, parts);
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(picture);
        EngineObject.DestroyNow(glow);
        EngineObject.DestroyNow(broad);
        EngineObject.DestroyNow(broadest);
    }

    private static Material Make(string shader, params ReadOnlySpan<string> keywords)
    {
        var material = new Material(Shader.Find(shader)!);
        foreach (var keyword in keywords)
        {
            material.SetKeyword(keyword, true);
        }

        return material;
    }

    private static RenderTexture MakeGlow(string name) => new(1, 1, depth: false, format: TextureFormat.RGBAHalf) { Name = name };

    private void Spread(RenderTexture light)
    {
        var (first, second, third) = (PartOf(16), PartOf(32), PartOf(64));
        Resize(glow, PartOf(4));
        Resize(broad, PartOf(8));
        Resize(broadest, first with { Width = first.Width + second.Width + third.Width });
        var sizes = new Vector4(first.Width, first.Height, second.Width, second.Height);
        gather.Values.SetVector(SizesId, sizes);
        join.Values.SetVector(SizesId, sizes);

        down.Values.SetFloat(ThresholdId, Threshold);
        Pass(light, glow, down);
        down.Values.SetFloat(ThresholdId, 0);
        Pass(glow, broad, down);
        Pass(broad, broadest, gather);
        Pass(broadest, broad, join);
        Pass(broad, glow, up);

        (int Width, int Height) PartOf(int divisor) => (Math.Max(1, light.Width / divisor), Math.Max(1, light.Height / divisor));

        static void Resize(RenderTexture picture, (int Width, int Height) size) => picture.Resize(size.Width, size.Height);
    }

    private void Pass(RenderTexture from, RenderTexture to, Material material)
    {
        material.Values.SetVector(TexelId, new Vector4(1f / from.Width, 1f / from.Height, 0, 0));
        device.Copy(from, to, material);
    }
}
