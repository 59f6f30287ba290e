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

    private readonly GlDevice device;
    private readonly Material plain = new(Shader.Find("finish")!);
    private readonly Material glowing = Make("finish", "WINDOW");
    private readonly Material down = new(Shader.Find("glow-down")!);
    private readonly Material up = new(Shader.Find("glow-up")!);
    private readonly Material edges = Make("edges", "PARTS");
    private readonly Material smooth = Make("smooth");
    private readonly Material smoothParts = Make("smooth", "PARTS");
    private readonly RenderTexture picture = new(1, 1, depth: false, format: TextureFormat.BGRA32) { Name = "picture" };

    /// <summary>Each is half as large as the one before. The first has a quarter of the light's size: glow is soft anyway, and pixels are what costs.</summary>
    private readonly RenderTexture[] glows;

    /// <summary>Null where a graphics card draws.</summary>
    private readonly GlowSpread? spread;

    public Finisher(GlDevice device)
    {
        this.device = device;
        Shader.Globals.SetFloat("_BloomStrength", 0.5f);
        Shader.Globals.SetFloat("_Vignette", 0.35f);
        plain.Values.SetFloat("_Vignette", 0);
        spread = device.IsSoftware ? new GlowSpread() : null;
        glows = new RenderTexture[spread is null ? 5 : 1];
        for (var i = 0; i < glows.Length; i++)
        {
            glows[i] = new RenderTexture(1, 1, depth: false, format: spread is null ? TextureFormat.RGBAHalf : TextureFormat.RGBAFloat) { Name = "glow" };
        }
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
        spread?.Dispose();
        foreach (var glow in glows)
        {
            EngineObject.DestroyNow(glow);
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
        for (var i = 0; i < glows.Length; i++)
        {
            glows[i].Resize(Math.Max(1, light.Width / (4 << i)), Math.Max(1, light.Height / (4 << i)));
        }

        down.Values.SetFloat(ThresholdId, Threshold);
        Pass(light, glows[0], down);
        if (spread is not null)
        {
            glowing.Values.SetTexture(BloomId, spread.Of(glows[0], device));
            return;
        }

        down.Values.SetFloat(ThresholdId, 0);
        for (var i = 1; i < glows.Length; i++)
        {
            Pass(glows[i - 1], glows[i], down);
        }

        for (var i = glows.Length - 1; i > 0; i--)
        {
            Pass(glows[i], glows[i - 1], up);
        }

        glowing.Values.SetTexture(BloomId, glows[0]);
    }

    private void Pass(RenderTexture from, RenderTexture to, Material material)
    {
        material.Values.SetVector(TexelId, new Vector4(1f / from.Width, 1f / from.Height, 0, 0));
        device.Copy(from, to, material);
    }
}
