using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>A body of rock. One that was broken counts as a planet.</summary>
public class Moon : CelestialBody
{
    const string MoonAdditiveName = "MOON_ADDITIVE";
    const int GradientWidth = 128;

    /// <summary>How often both maps go around the body.</summary>
    static readonly Vector2 MapScale = new(2, 1);

    [Stored] public bool useDestructionMask;
    [Stored] AssetBundleResource SurfaceMap = new();
    [Stored] AssetBundleResource SurfaceNormalMap = new();
    [Stored] AssetBundleResource DetailMap = new();
    [Stored] AssetBundleResource DetailNormalMap = new();

    [BuildingBlockParameter("Surface offset U", -1, 1)][Stored] public float surfaceOffsetU;
    [BuildingBlockParameter("Surface offset V", -1, 1)][Stored] public float surfaceOffsetV;
    [BuildingBlockParameter("Surface tiling", 1, 4)][Stored] public int surfaceTiling = 1;
    [BuildingBlockParameter("Detail offset U", -1, 1)][Stored] public float detailOffsetU;
    [BuildingBlockParameter("Detail offset V", -1, 1)][Stored] public float detailOffsetV;
    [BuildingBlockParameter("Detail tiling", 1, 4)][Stored] public int detailTiling = 1;
    [BuildingBlockParameter("Detail mask power", 0.5, 8)][Stored] public float detailMaskPower = 1;
    [BuildingBlockParameter("Detail mask multiplier", 0.5, 100)][Stored] public float detailMaskMultiplier = 1;
    [BuildingBlockParameter("Additive mask power", 0.5, 8)][Stored] public float additiveMaskPower = 1;
    [BuildingBlockParameter("Additive mask multiplier", 0.5, 100)][Stored] public float additiveMaskMultiplier = 1;

    [Stored(Optional = true)] public Gradient? surfaceGradient;
    [Stored] public MoonDetailMode detailMode;
    [Stored] public Color detailColor0 = Color.Black;
    [Stored] public Color detailColor1 = new(1, 0, 0);
    [Stored] public float normalMapStrength = 1;

    Texture? surfaceGradientTex;

    public enum MoonDetailMode
    {
        Detail,
        Additive,
    }

    public override BuildingBlockTag MainTag => useDestructionMask ? BuildingBlockTag.Planet : BuildingBlockTag.Moon;

    protected override string ShaderName => useDestructionMask ? "Hidden/Universe/CelestialBodies/Moon_TwoPass" : "Hidden/Universe/CelestialBodies/Moon";

    /// <summary>A moon without a picture is painted.</summary>
    protected override string SurfaceGenerationShaderName => SurfaceMap.IsEmpty ? "Hidden/Universe/CelestialBodies/MoonSurfaceGen" : "";

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        foreach (var map in new[] { SurfaceMap, SurfaceNormalMap, DetailMap, DetailNormalMap })
            AddResourceToLoad(list, map);
        return list;
    }

    protected override void Setup()
    {
        base.Setup();
        DestroyNow(surfaceGradientTex);
        surfaceGradientTex = surfaceGradient == null ? null : GradientTexture.Make(surfaceGradient, GradientWidth);
    }

    protected override void UpdateSurfaceGeneration()
    {
        LaySurface(surfaceGenerationMat!);
        surfaceGenerationMat!.Values.SetTexture("_GradientMap", surfaceGradientTex);
        surfaceGenerationMat.Values.SetColor("_DetailColor0", detailColor0);
    }

    protected override void OnBlockUpdate()
    {
        base.OnBlockUpdate();
        if (bodyMaterial == null)
            return;

        bodyMaterial.SetKeyword(MoonAdditiveName, detailMode == MoonDetailMode.Additive);
        hasUpdatedOnce = true;
    }

    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        if (bodyMaterial == null)
            return;

        var values = bodyMaterial.Values;
        if (!SurfaceMap.IsEmpty)
            LaySurface(bodyMaterial);
        bodyMaterial.SetTexture("_DetailMap", UseTex(DetailMap), MapScale * detailTiling, new Vector2(detailOffsetU, detailOffsetV));
        values.SetTexture("_SurfaceNormalMap", UseTex(SurfaceNormalMap));
        values.SetTexture("_DetailNormalMap", UseTex(DetailNormalMap));
        values.SetTexture("_GradientMap", surfaceGradientTex);
        values.SetFloat("_SurfaceNormalMapStrength", 1 / normalMapStrength);
        values.SetColor("_DetailColor0", detailColor0);
        values.SetColor("_DetailColor1", detailColor1);
        values.SetFloat("_DetailMaskPower", detailMaskPower);
        values.SetFloat("_DetailMaskMultiplier", detailMaskMultiplier);
        values.SetFloat("_AdditiveMaskPower", additiveMaskPower);
        values.SetFloat("_AdditiveMaskMultiplier", additiveMaskMultiplier);
        hasLateUpdatedOnce = true;
    }

    void LaySurface(Material material) =>
        material.SetTexture("_SurfaceTex", UseTex(SurfaceMap), MapScale * surfaceTiling, new Vector2(surfaceOffsetU, surfaceOffsetV));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyNow(surfaceGradientTex);
    }
}
