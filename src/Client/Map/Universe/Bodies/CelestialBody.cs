using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A round piece of the universe with air around it. Its surface may be painted by a shader, once.</summary>
public abstract class CelestialBody : BuildingBlock
{
    /// <summary>How far the air is seen around a body that is near, in its radii.</summary>
    const float NearGlow = 1.06f;

    /// <summary>The height of a surface that is painted slowly, whatever the quality: it costs nothing to show.</summary>
    const int FineSize = 2048;

    /// <summary>The keyword of painters for what is seen from near by.</summary>
    protected const string Fine = "FINE";

    [Stored] public Color atmosphereInnerColor = Color.White;
    [Stored] public Color atmosphereOuterColor = Color.White;
    [Stored] public float atmosphereSize = 0.2f;
    [Stored] public float atmosphereInnerPower = 0.4f;
    [Stored] public float atmosphereOuterPower = 1;
    [Stored] public float atmosphereScatter = 0.3f;
    [Stored] public float atmosphereMultiplier = 2;
    [Stored] public float ambientIntensity = 0.75f;

    /// <summary>Shown around the body; from near by it is a thin rim.</summary>
    [Stored(Optional = true)] SceneObject? systemViewGlow;

    protected SphereRenderer? bodyRenderer;
    protected Material? bodyMaterial;

    /// <summary>Paints the surface; gone once that is done.</summary>
    protected Material? surfaceGenerationMat;

    /// <summary>The map's view of the system; null elsewhere.</summary>
    SolarSystemView? _parentView;
    RenderTexture? generatedSurfaceTex;
    List<Renderer> systemViewGlowRenderers = new();
    int tesselation;
    int surfaceTextureSize;

    /// <summary>A graphics card paints what is near in one go.</summary>
    protected bool IsFineAtOnce => state == BuildingBlockState.PlanetView && Quality.SceneScale >= 1;

    protected abstract string ShaderName { get; }

    /// <summary>Empty for a body whose surface isn't painted.</summary>
    protected virtual string SurfaceGenerationShaderName => "";

    protected virtual bool AlwaysUpdateSurface => false;

    /// <summary>In pixels; what is painted is half as wide again.</summary>
    protected int SurfaceTextureSize => surfaceTextureSize;

    /// <summary>What the painted surface turns around. On a map, which is seen from above, it leans back, each a little differently.</summary>
    protected Vector3 Axis => state == BuildingBlockState.SystemView
        ? Vector3.Normalize(new Vector3(MathF.Sin(Transform.LocalPosition.X) * 0.35f, 0.75f, 0.66f)) : Vector3.UnitY;

    /// <summary>The way to the star, as the body itself has it. What is painted has its light already.</summary>
    protected Vector3 LocalSun
    {
        get
        {
            // A map's star stands in the middle of its system, and may come later than its planets.
            var star = Transform;
            while (star.Parent != null && star.Parent.SceneObject.GetComponent<BuildingBlock>() != null)
                star = star.Parent;
            var way = state == BuildingBlockState.SystemView ? star.Point(Vector3.Zero) - star.LocalPosition - Transform.Position : new Vector3(1, 0.4f, -1);
            return Vector3.Transform(Vectors.Unit(way), Quaternion.Inverse(Transform.Rotation));
        }
    }

    public override void PrepareForState(BuildingBlockState state)
    {
        base.PrepareForState(state);
        tesselation = GetTesselation(state);
        surfaceTextureSize = GetSurfaceTextureSize(state);
        _parentView = GetComponentInParent<SolarSystemView>(includeInactive: true);
        if (systemViewGlow == null)
            return;

        var glow = Instantiate(systemViewGlow!, SceneObject.Find(state.ToString())!.Transform);
        systemViewGlowRenderers = glow.GetComponentsInChildren<Renderer>(includeInactive: true);
        if (state == BuildingBlockState.PlanetView)
            systemViewGlowRenderers.ForEach(static air => air.Values.SetFloat("_Size", NearGlow));
    }

    protected static int GetTesselation(BuildingBlockState state) => (int)Choose(GameSettingsManager.Instance.GetSetting<PlanetTesselationUserSetting>().Get(), state);

    protected static int GetSurfaceTextureSize(BuildingBlockState state)
    {
        var both = GameSettingsManager.Instance.GetSetting<PlanetSurfaceSizeUserSetting>().Get();
        // The processor would paint the larger one for half a second, while somebody waits for a panel. It comes later; see PaintFinely.
        return (int)(Quality.SceneScale < 1 ? both.X : Choose(both, state));
    }

    /// <summary>Sets what the surface is painted from.</summary>
    protected virtual void UpdateSurfaceGeneration()
    {
    }

    /// <summary>Where the processor paints, a body that is near first shows a small picture. This one takes its place when it is done, some frames later.</summary>
    /// <param name="painter">Has no pictures of its own.</param>
    /// <param name="share">Of the ground's size.</param>
    protected void PaintFinely(Material painter, string place, float share = 1)
    {
        var body = bodyMaterial;
        if (state != BuildingBlockState.PlanetView || Quality.SceneScale >= 1 || body == null)
            return;

        painter.SetKeyword(Fine, true);
        var size = (int)(FineSize * share / Quality.SceneScale);
        Paintings.Get(painter, size * 3 / 2, size, picture =>
        {
            if (body != null)
                body.Values.SetTexture(place, picture);
        }, mips: false, isBusy: IsOnTheWay);

        // The station is shown first.
        static bool IsOnTheWay() => Hub.SectionManager.IsSectionChangeInProgress || Client.Sections.Utils.IsAppInitSection(Hub.SectionManager.CurrentSection);
    }

    protected override void Setup()
    {
        base.Setup();
        bodyRenderer = GetComponent<SphereRenderer>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (bodyRenderer != null)
            Layers.Set(bodyRenderer.SceneObject, Layers.IndexOf(UniverseBodyLayer));
    }

    protected override void OnBlockUpdate()
    {
        UpdateBody();
        CreateTargets();
        foreach (var glow in systemViewGlowRenderers)
        {
            if (IsReady(glow))
                glow.Values.SetColor("_Color", atmosphereOuterColor);
        }

        if (bodyMaterial == null)
            return;

        var values = bodyMaterial.Values;
        values.SetFloat("_AtmosphereScatter", atmosphereScatter);
        values.SetColor("_AtmosphereInnerColor", atmosphereInnerColor);
        values.SetColor("_AtmosphereOuterColor", atmosphereOuterColor);
        values.SetFloat("_AtmosphereInnerPower", atmosphereInnerPower);
        values.SetFloat("_AtmosphereOuterPower", atmosphereOuterPower);
        values.SetFloat("_AtmosphereSize", atmosphereSize);
        values.SetFloat("_AtmosphereMultiplier", MathF.Max(0, atmosphereMultiplier + (_parentView != null ? _parentView.AtmosphereAdd : 0)));
        values.SetFloat("_AmbientIntensity", MathF.Max(0, ambientIntensity + (_parentView != null ? _parentView.AmbientAdd : 0)));
    }

    protected override void OnBlockLateUpdate()
    {
        if (surfaceGenerationMat == null)
            return;

        UpdateSurfaceGeneration();
        TellOfSpace(surfaceGenerationMat);
        GraphicsDevice.Current?.Copy(Texture.White, generatedSurfaceTex, surfaceGenerationMat);
        if (bodyMaterial != null)
        {
            TellOfSpace(bodyMaterial);
            bodyMaterial.Values.SetTexture("_SurfaceTex", generatedSurfaceTex);
        }

        if (!AlwaysUpdateSurface)
        {
            OnSurfaceShown(surfaceGenerationMat);
            DestroyNow(surfaceGenerationMat);
            surfaceGenerationMat = null;
        }
    }

    /// <summary>The surface has been painted for the first time.</summary>
    protected virtual void OnSurfaceShown(Material painter)
    {
    }

    protected void TellOfSpace(Material material)
    {
        material.Values.SetVector("_LocalSun", new Vector4(LocalSun, 0));
        material.Values.SetVector("_Axis", new Vector4(Axis, 0));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyNow(generatedSurfaceTex);
        DestroyNow(surfaceGenerationMat);
        DestroyNow(bodyMaterial);
    }

    /// <summary>Says what is missing where something can't be drawn.</summary>
    protected bool IsReady(Renderer renderer)
    {
        if (renderer != null && renderer.SharedMaterial != null)
            return true;

        Debug.LogErrorFormat(renderer == null ? "Missing reference to mesh renderer on object {0}" : "Missing material on object {0}", Name);
        return false;
    }

    static float Choose(Vector2 both, BuildingBlockState state) => state == BuildingBlockState.SystemView ? both.X : both.Y;

    void UpdateBody()
    {
        if (bodyRenderer == null || Shader.Find(ShaderName) is not { } shader)
            return;

        if (bodyMaterial == null)
        {
            bodyMaterial = new Material(shader) { Name = $"{Name} (BodyMaterial)" };
            bodyRenderer.SharedMaterial = bodyMaterial;
        }

        bodyMaterial.Shader = shader;
        bodyRenderer.Finest = 1 << tesselation;
    }

    void CreateTargets()
    {
        if (SurfaceGenerationShaderName == "" || Shader.Find(SurfaceGenerationShaderName) is not { } shader
            || generatedSurfaceTex != null && generatedSurfaceTex.Height == surfaceTextureSize)
            return;

        // The faces of a cube lie in three columns and two rows.
        DestroyNow(generatedSurfaceTex);
        generatedSurfaceTex = new RenderTexture(surfaceTextureSize * 3 / 2, surfaceTextureSize, depth: false) { Name = $"{Name} (GeneratedSurfaceTex)" };
        if (surfaceGenerationMat == null)
            surfaceGenerationMat = new Material(shader) { Name = $"{Name} (SurfaceGenerationMat)" };
    }
}
