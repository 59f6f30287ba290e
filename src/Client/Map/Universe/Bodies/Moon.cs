/*
 * Draws a rocky body in one of two ways, depending on whether SurfaceMap holds a picture. Without
 * one, a generation shader is named and UpdateSurfaceGeneration feeds it the gradient and detail
 * colour. With one, OnBlockLateUpdate lays the picture straight onto the body's material. Both
 * ways go through LaySurface, so tiling and offsets act alike. Setup has to build the gradient
 * texture before a generation pass can use it.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A body of rock. One that was broken counts as a planet.</summary>
public class Moon : CelestialBody
{
    const int GradientWidth = 128;

    /// <summary>How often both maps go around the body.</summary>
    static readonly Vector2 MapScale = new(2, 1);

    /// <summary>
    /// Switches tag and shader together: a masked body counts as a planet and uses the two-pass
    /// shader.
    /// </summary>
    [Stored] public bool useDestructionMask;
    [Stored] AssetBundleResource SurfaceMap = new();

    [BuildingBlockParameter("Surface offset U", -1, 1)][Stored] public float surfaceOffsetU;
    [BuildingBlockParameter("Surface offset V", -1, 1)][Stored] public float surfaceOffsetV;
    [BuildingBlockParameter("Surface tiling", 1, 4)][Stored] public int surfaceTiling = 1;

    [Stored(Optional = true)] public Gradient? surfaceGradient;
    [Stored] public Color detailColor0 = Color.Black;

    /// <summary>
    /// Owned here: made in Setup and destroyed in OnDestroyed. Null when there is no gradient.
    /// </summary>
    Texture? surfaceGradientTex;

    public override BuildingBlockTag MainTag => useDestructionMask ? BuildingBlockTag.Planet : BuildingBlockTag.Moon;

    protected override string ShaderName => useDestructionMask ? "Hidden/Universe/CelestialBodies/Moon_TwoPass" : "Hidden/Universe/CelestialBodies/Moon";

    /// <summary>A moon without a picture is painted.</summary>
    protected override string SurfaceGenerationShaderName => SurfaceMap.IsEmpty ? "Hidden/Universe/CelestialBodies/MoonSurfaceGen" : "";

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        AddResourceToLoad(list, SurfaceMap);
        return list;
    }

    protected override void Setup()
    {
        base.Setup();
        // Setup may run again, so the earlier texture goes first; otherwise each run would leave
        // one behind.
        DestroyNow(surfaceGradientTex);
        surfaceGradientTex = surfaceGradient == null ? null : GradientTexture.Make(surfaceGradient, GradientWidth);
    }

    protected override void UpdateSurfaceGeneration()
    {
        LaySurface(surfaceGenerationMat!);
        surfaceGenerationMat!.Values.SetTexture("_GradientMap", surfaceGradientTex);
        surfaceGenerationMat.Values.SetColor("_DetailColor0", detailColor0);
    }

    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        if (bodyMaterial == null)
            return;

        if (!SurfaceMap.IsEmpty)
            LaySurface(bodyMaterial);
        // Reached only once there is a body material, so a frame without one leaves both marks as
        // they were.
        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }

    /// <summary>
    /// Tiling multiplies the base scale: a surfaceTiling of 2 gives (4, 2), which keeps the
    /// two-to-one proportion.
    /// </summary>
    void LaySurface(Material material) =>
        material.SetTexture("_SurfaceTex", UseTex(SurfaceMap), MapScale * surfaceTiling, new Vector2(surfaceOffsetU, surfaceOffsetV));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyNow(surfaceGradientTex);
    }
}
