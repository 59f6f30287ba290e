/*
 * Paints a planet's ground and clouds into textures and gives the body's material what it needs to
 * show them. UpdateSurfaceGeneration is the way in: PaintGround fills the generation material,
 * then PaintClouds and Finish work on the body's material if there is one. Values used in painting
 * take effect only when the surface is generated again. OnSurfaceShown follows with a finer
 * painting of the ground, while PaintClouds asks for its own. Numbers are brought into range on
 * their way to the shader, so the fields themselves may hold values outside it.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A planet with land, seas, ice and clouds, and cities at night.</summary>
public class TerrestrialPlanet : CelestialBody
{
    [Stored] public bool invertMask;
    /// <summary>
    /// The cloud shadow settings and cloudSpeed go to the body's material, not into the painted
    /// pictures.
    /// </summary>
    [Stored] public float cloudShadowsIntensity = 0.8f;
    [Stored] public float cloudShadowsExtents = 0.01f;
    [Stored] public float cloudSpeed = 1;
    /// <summary>
    /// Passed on as it is, without the lower limit that maskTiling gets.
    /// </summary>
    [Stored] public int heightMapTile = 4;
    [Stored] public Color tintColor = Color.White;
    [Stored] public Color deepWaterColor = new(0, 0, 1);
    [Stored] public Color shallowWaterColor = new(0, 0, 1);
    [Stored] public Color shoreColor = new(0, 1, 1);
    [Stored] public Color waterSpecularColor = Color.White;
    [Stored] public Color vegetationColor = new(0, 1, 0);
    [Stored] public Color desertColor = new(1, 0.92156863f, 0.015686275f);
    [Stored] public Color mountainColor = new(1, 0, 0);
    [Stored] public Color cloudsColor = new(0.93f, 0.95f, 0.98f);

    /// <summary>How far the ice of the poles reaches; hot worlds have none.</summary>
    [Stored] public float iceCover = 1;
    [Stored] public Color lightsColor = new(1, 0.92156863f, 0.015686275f);

    [BuildingBlockParameter("Mask offset U", -1, 1)][Stored] public float maskOffsetU;
    [BuildingBlockParameter("Mask offset V", -1, 1)][Stored] public float maskOffsetV;

    /// <summary>Degrees that the mask is turned.</summary>
    [BuildingBlockParameter("Mask rotation", 0, 360)][Stored] public float maskRotation;
    [BuildingBlockParameter("Mask tiling", 1, 4)][Stored] public int maskTiling = 1;
    /// <summary>
    /// At 1 or above no clouds are painted at all, and the body's cloud keyword stays off.
    /// </summary>
    [BuildingBlockParameter("Main clouds cutoff threshold", 0, 1)][Stored] public float mainCloudsThreshold;
    [BuildingBlockParameter("Pole clouds cutoff threshold", 0, 1)][Stored] public float poleCloudsThreshold;
    [BuildingBlockParameter("Shore threshold", 0, 1)][Stored] public float shoreThreshold = 0.75f;
    [BuildingBlockParameter("Shore factor", 0, 1)][Stored] public float shoreFactor = 0.5f;
    [BuildingBlockParameter("Water contrast", 0.5, 4)][Stored] public float waterPower = 1;
    [BuildingBlockParameter("Water color multiplie", 0, 20)][Stored] public float waterMultiplier = 1;
    [BuildingBlockParameter("Water specular power", 1, 64)][Stored] public float waterSpecularPower = 9;
    [BuildingBlockParameter("Water specular color multiplier", 0, 10)][Stored] public float waterSpecularMultiplier = 0.2f;
    [BuildingBlockParameter("Vegetation factor", 0, 20)][Stored] public float vegetationFactor = 0.5f;
    [BuildingBlockParameter("Vegetation coverage", 0, 1)][Stored] public float vegetationCoverage = 0.25f;
    [BuildingBlockParameter("Desert factor", 0, 20)][Stored] public float desertFactor = 0.5f;
    [BuildingBlockParameter("Desert coverage", 0, 1)][Stored] public float desertCoverage = 0.25f;
    [BuildingBlockParameter("Mountain factor", 0, 20)][Stored] public float mountainFactor = 0.5f;
    [BuildingBlockParameter("Mountain coverage", 0, 1)][Stored] public float mountainCoverage = 0.25f;
    [BuildingBlockParameter("Population (city lights)", 0, 1)][Stored] public float population = 0.5f;

    /// <summary>
    /// Owned here. PaintClouds replaces it, and OnDestroyed releases the last one.
    /// </summary>
    RenderTexture? _clouds;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override string ShaderName => "Hidden/Universe/CelestialBodies/Terrestrial";
    protected override string SurfaceGenerationShaderName => "Hidden/Universe/CelestialBodies/TerrestrialSurfaceGen";

    protected override void UpdateSurfaceGeneration()
    {
        // The ground needs only the generation material. Clouds and finishing values belong to the
        // body's material and are skipped while there is none.
        PaintGround(surfaceGenerationMat!);
        if (bodyMaterial != null)
        {
            PaintClouds(bodyMaterial);
            Finish(bodyMaterial.Values);
        }

        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }

    /// <summary>
    /// Uses the same painter that PaintGround has filled, so the finer picture has the same seas
    /// and land.
    /// </summary>
    protected override void OnSurfaceShown(Material painter) => PaintFinely(painter, "_SurfaceTex");

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyNow(_clouds);
    }

    /// <summary>
    /// Keeps shares between 0 and 1: 1.4 becomes 1 and -0.2 becomes 0.
    /// </summary>
    static float Share(float value) => Math.Clamp(value, 0, 1);

    void PaintGround(Material painter)
    {
        painter.SetKeyword(Fine, IsFineAtOnce);
        var values = painter.Values;
        // Packed as shaders read "_ST" values: tiling in x and y, offset in z and w. A maskTiling
        // of 0 counts as 1, since zero would stretch a single point of the mask over the whole
        // planet.
        values.SetVector("_MultiplierTex_ST", new Vector4(new Vector2(Math.Max(1, maskTiling)), maskOffsetU, maskOffsetV));
        values.SetFloat("_Invert", invertMask ? 1 : 0);
        // The field is in degrees and the shader gets radians: 90 becomes about 1.57.
        values.SetFloat("_MaskRotation", float.DegreesToRadians(maskRotation));
        values.SetFloat("_HeightTile", heightMapTile);
        values.SetColor("_TintColor", tintColor);
        values.SetColor("_DeepWaterColor", deepWaterColor);
        values.SetColor("_ShallowWaterColor", shallowWaterColor);
        values.SetColor("_ShoreColor", shoreColor);
        values.SetFloat("_ShoreFactor", Share(shoreFactor));
        values.SetFloat("_ShoreThreshold", Share(shoreThreshold));
        // The exponent has a floor of 1, so smaller values of waterPower look the same as 1.
        values.SetFloat("_WaterDetailPow", MathF.Max(1, waterPower));
        values.SetFloat("_WaterDetailMult", MathF.Max(0, waterMultiplier));
        values.SetColor("_VegetationColor", vegetationColor);
        // Vegetation, desert and mountains follow one pattern: the factor is only kept from going
        // below zero, while the coverage is a share from 0 to 1.
        values.SetFloat("_VegetationFactors", MathF.Max(0, vegetationFactor));
        values.SetFloat("_VegetationCoverage", Share(vegetationCoverage));
        values.SetColor("_DesertColor", desertColor);
        values.SetFloat("_DesertFactors", MathF.Max(0, desertFactor));
        values.SetFloat("_DesertCoverage", Share(desertCoverage));
        values.SetColor("_MountainColor", mountainColor);
        values.SetFloat("_MountainFactors", MathF.Max(0, mountainFactor));
        values.SetFloat("_MountainCoverage", Share(mountainCoverage));
        values.SetFloat("_IceCover", iceCover);
    }

    /// <summary>Clouds are soft, and have a smaller picture than the ground.</summary>
    void PaintClouds(Material body)
    {
        // Switched off first, so that each early return leaves a body without clouds instead of
        // one that still shows an earlier picture.
        body.SetKeyword("PLANET_CLOUDS", false);
        // Besides a threshold that rules clouds out, a missing graphics device or shader also ends
        // the work here. An earlier cloud texture is then kept until the next painting or
        // destruction.
        if (mainCloudsThreshold >= 1 || GraphicsDevice.Current is not { } device || Shader.Find("Hidden/Universe/CelestialBodies/TerrestrialCloudsGen") is not { } shader)
            return;

        // Lives only for this call; the texture keeps the result.
        var painter = new Material(shader);
        painter.SetKeyword(Fine, IsFineAtOnce);
        TellOfSpace(painter);
        painter.Values.SetFloat("_CloudsThreshold", Share(mainCloudsThreshold));
        painter.Values.SetFloat("_CloudsCapThreshold", Share(poleCloudsThreshold));
        // The old picture is released before the field is overwritten, as afterwards nothing here
        // could reach it.
        DestroyNow(_clouds);
        // Whole-number arithmetic from left to right: a SurfaceTextureSize of 1024 gives 768 by
        // 512.
        _clouds = new RenderTexture(SurfaceTextureSize * 3 / 4, SurfaceTextureSize / 2, depth: false) { Name = $"{Name} (Clouds)" };
        // The white texture is only a source for the copy; the painter's shader makes the clouds.
        device.Copy(Texture.White, _clouds, painter);
        body.SetKeyword("PLANET_CLOUDS", true);
        body.Values.SetTexture("_CloudsTex", _clouds);
        // Has to come before the painter is destroyed, and after the texture is set, so that the
        // body has clouds to show in the meantime.
        PaintFinely(painter, "_CloudsTex", share: 0.5f);
        DestroyNow(painter);
        // The colour goes to the body and not to the painter, so the painted picture doesn't
        // depend on it.
        body.Values.SetColor("_CloudsColor", cloudsColor);
    }

    /// <summary>
    /// Values for the body's own shader, which reads them while drawing. They can change without
    /// painting the surface again.
    /// </summary>
    void Finish(ShaderValues values)
    {
        values.SetColor("_WaterSpecularColor", waterSpecularColor);
        values.SetFloat("_WaterSpecularMult", MathF.Max(0, waterSpecularMultiplier));
        values.SetFloat("_WaterSpecularPow", MathF.Max(1, waterSpecularPower));
        values.SetFloat("_CloudShadowsIntensity", cloudShadowsIntensity);
        values.SetFloat("_CloudShadowsExtents", cloudShadowsExtents);
        values.SetFloat("_Population", Share(population));
        values.SetColor("_LightsColor", lightsColor);
        values.SetFloat("_CloudsAnimation", cloudSpeed);
    }
}
