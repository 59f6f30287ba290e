/*
 * Shows a planet whose bands are painted into a texture once and then distorted by the body's
 * shader. The base class makes the painter and the texture, asks UpdateSurfaceGeneration for the
 * painter's values, paints, and destroys the painter. Colours and detail settings changed after
 * that don't show while the texture keeps its size, whereas the distortion values go to
 * bodyMaterial at each late update.
 */
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A planet of clouds in bands.</summary>
public class GasGiant : CelestialBody
{
    /// <summary>One kind of bands takes a share of that many.</summary>
    const int MaxAtlas = 7;
    const int LastBands = 8;

    // The bands, the storms and, last, the poles.
    [Stored] public Color bandColor0 = new(0.78f, 0.62f, 0.45f);
    [Stored] public Color bandColor1 = new(0.55f, 0.36f, 0.25f);
    [Stored] public Color bandColor2 = new(0.92f, 0.85f, 0.72f);
    [Stored] public Color bandColor3 = new(0.42f, 0.34f, 0.32f);

    [BuildingBlockParameter("Detail blurriness", 0, 6)][Stored] public float detailMipLevel = 2;
    [BuildingBlockParameter("Detail hue shift", -0.1, 0.1)][Stored] public float detailHueShift;
    [BuildingBlockParameter("Detail saturation shift", -0.1, 0.1)][Stored] public float detailSaturationShift;
    [BuildingBlockParameter("Distortion intensity", 0, 2)][Stored] public float distortionIntensity = 1;
    [BuildingBlockParameter("Distortion speed", 0, 1)][Stored] public float distortionSpeed = 0.6f;
    [BuildingBlockParameter("Distortion tiling", 1, 14)][Stored] public int distortionTiling = 8;
    [BuildingBlockParameter("Detail texture V index", 0, LastBands)][Stored] public int detailTexVIndex;
    [BuildingBlockParameter("Distortion set", 0, 1)][Stored] public int distortionChannelSet;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override string ShaderName => "Hidden/Universe/CelestialBodies/GasGiant";
    protected override string SurfaceGenerationShaderName => "Hidden/Universe/CelestialBodies/GasGiantSurfaceGen";

    protected override void UpdateSurfaceGeneration()
    {
        // The base calls this only after checking that the painter exists, right before it paints.
        var values = surfaceGenerationMat!.Values;
        // Scale, then offset: one column out of seven. Index 3 gives a width of 1/7 ≈ 0.143
        // starting at 3/7 ≈ 0.429; without the cast, whole-number division would make that start
        // 0.
        values.SetVector("_DetailMap_ST", new Vector4(1f / MaxAtlas, 1, (float)detailTexVIndex / MaxAtlas, 0));
        values.SetColor("_BandColor0", bandColor0);
        values.SetColor("_BandColor1", bandColor1);
        values.SetColor("_BandColor2", bandColor2);
        values.SetColor("_BandColor3", bandColor3);
        values.SetFloat("_DetailMapMipLevel", detailMipLevel);
        values.SetVector("_HSVOffset", new Vector4(detailHueShift, detailSaturationShift, 0, 0));
    }

    protected override void OnBlockLateUpdate()
    {
        // Paints the surface if a painter is still there and gives the picture to bodyMaterial.
        base.OnBlockLateUpdate();
        if (bodyMaterial != null)
        {
            // On a map it is too small for anybody to see them move.
            bodyMaterial.SetKeyword("GIANT_FLOW", state != BuildingBlockState.SystemView);
            bodyMaterial.Values.SetFloat("_DistortionTiling", distortionTiling);
            bodyMaterial.Values.SetFloat("_DistortionSpeed", distortionSpeed);
            // The setting runs from 0 to 2, so the shader gets 0 to 0.02; the default 1 becomes
            // 0.01.
            bodyMaterial.Values.SetFloat("_DistortionStrength", distortionIntensity / 100);
            bodyMaterial.Values.SetFloat("_DistortionChannelSet", distortionChannelSet);
        }

        // Both flags are set here, as this class has no update step of its own to set the first.
        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }
}
