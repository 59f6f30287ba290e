using System;
using System.Numerics;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Turns the light that cameras drew into a picture. "_BloomStrength" and "_Vignette" among the shaders' globals say how much
/// the window's picture glows and how dark its corners are.
/// </summary>
internal sealed class Finisher : IDisposable
{
    private const int Levels = 5;

    /// <summary>The glow starts at a quarter of the size: it is soft anyway, and pixels are what costs.</summary>
    private const int FirstDivisor = 4;

    private static readonly int BloomId = NameHash.Of("_Bloom");
    private static readonly int TexelId = NameHash.Of("_Texel");
    private static readonly int ThresholdId = NameHash.Of("_Threshold");

    private readonly GlDevice device;
    private readonly Material plain = new(Shader.Find("finish")!);
    private readonly Material glowing = Make("finish", "WINDOW");
    private readonly Material down = new(Shader.Find("glow-down")!);
    private readonly Material up = new(Shader.Find("glow-up")!);
    private readonly Material edges = Make("edges", "PARTS");
    private readonly Material smooth = Make("smooth");
    private readonly Material smoothParts = Make("smooth", "PARTS");
    private readonly RenderTexture picture = new(1, 1, depth: false, format: TextureFormat.BGRA32) { Name = "picture" };
    private readonly RenderTexture[] levels = new RenderTexture[Levels];

    public Finisher(GlDevice device)
    {
        this.device = device;
        Shader.Globals.SetFloat("_BloomStrength", 0.5f);
        Shader.Globals.SetFloat("_Vignette", 0.35f);
        plain.Values.SetFloat("_Vignette", 0);
        for (var i = 0; i < Levels; i++)
        {
            levels[i] = new RenderTexture(1, 1, depth: false, format: TextureFormat.RGBAHalf) { Name = $"glow {i}" };
        }

        glowing.Values.SetTexture(BloomId, levels[0]);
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
        foreach (var level in levels)
        {
            EngineObject.DestroyNow(level);
        }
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

    private void Spread(RenderTexture light)
    {
        Texture from = light;
        for (var i = 0; i < Levels; i++)
        {
            var to = levels[i];
            to.Resize(Math.Max(1, light.Width / (FirstDivisor << i)), Math.Max(1, light.Height / (FirstDivisor << i)));
            down.Values.SetVector(TexelId, new Vector4(1f / from.Width, 1f / from.Height, 0, 0));
            down.Values.SetFloat(ThresholdId, i == 0 ? 0.85f : 0);
            device.Copy(from, to, down);
            from = to;
        }

        for (var i = Levels - 1; i > 0; i--)
        {
            up.Values.SetVector(TexelId, new Vector4(1f / levels[i].Width, 1f / levels[i].Height, 0, 0));
            device.Copy(levels[i], levels[i - 1], up);
        }
    }
}
