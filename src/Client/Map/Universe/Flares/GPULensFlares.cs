using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>
/// The light that a bright thing leaves in the lens, on the line from it through the middle of the picture. All its elements are one mesh, which
/// the shader places.
/// </summary>
public partial class GPULensFlares : Behaviour
{
    const string DirtKeyword = "LENS_DIRTY";
    const string GlowKeyword = "FLARE_GLOW";

    static readonly int ScreenPosId = NameHash.Of("_ScreenPos");
    static readonly int SizeId = NameHash.Of("_SizeMultiplier");
    static readonly int BrightnessId = NameHash.Of("_VisibilityBrightness");
    static readonly int ModeId = NameHash.Of("_Mode");
    static readonly int DirtId = NameHash.Of("_DirtTex");

    /// <summary>
    /// For each type one for glows and one for other shapes; what differs among flares is their renderers' own. Glows cover most of the picture, and
    /// where the processor draws, reading a shape for each of their pixels would cost much.
    /// </summary>
    static readonly Material?[][] Materials = new Material?[2][];

    [Stored] List<LensFlareElement> Elements = new();
    [Stored] LensFlareType Type;
    [Stored] LensFlareSpace Space;

    /// <summary>What lies on the lens, white on black. For <see cref="LensFlareType.DirtyLens"/>.</summary>
    [Stored(Optional = true)] Texture? ScreenDirtTexture;
    [Stored] float SizeMultiplier = 1;
    [Stored] float BrightnessMultiplier = 1;

    /// <summary>What is left of it at a distance. For those in the world.</summary>
    [Stored(Optional = true)] Curve? DistanceFadeCurve;

    /// <summary>Shines along its forward axis only.</summary>
    [Stored] bool IsDirectional;

    /// <summary>The higher, the narrower.</summary>
    [Stored] float DirectionalPower = 1;

    /// <summary>What is seen of it from the side.</summary>
    [Stored] float DirectionalBias;

    FlareRenderer _renderer = null!;
    Mesh? _mesh;
    FlareAtlas? _atlas;
    Camera? _forcedCamera;

    /// <summary>The one that draws the source.</summary>
    public Camera? SceneCamera => _forcedCamera != null ? _forcedCamera : CameraUtility.CurrentPrimaryCamera;

    bool CanExecute => Type == LensFlareType.Normal || GameSettingsManager.Instance.GetSetting<HasDirtyLensFlareUserSetting>().Get();

    /// <summary>Serves a source behind the scene, which another camera draws.</summary>
    public void ForceCamera(Camera? camera)
    {
        if (camera != null)
            _forcedCamera = camera;
    }

    public void SetColor(Color color) => _renderer.Values.SetColor(Material.ColorId, color);

    protected override void OnCreated()
    {
        _renderer = SceneObject.GetOrAddComponent<FlareRenderer>();
        _renderer.IsOnLens = Type == LensFlareType.DirtyLens;
        _renderer.SharedMaterials = MaterialsOf(Type);
        RebuildFlares();
    }

    protected override void OnEnabled()
    {
        BeginAnew();
        _renderer.Mesh = null;
    }

    protected override void OnDestroyed()
    {
        DestroyNow(_mesh);
        if (_atlas != null)
            FlareAtlasPool.ReleaseAtlas(_atlas);
    }

    protected override void OnLateUpdate()
    {
        if (SceneCamera.OrNull() is not { } camera)
            return;

        var place = camera.WorldToViewport(Transform.Position);
        var source = new Vector2(place.X, place.Y) * 2 - Vector2.One;
        var brightness = CanExecute ? UpdateVisibility(camera, source, place.Z > 0) * ShareSeenFrom(camera.Transform.Position) * BrightnessMultiplier : 0;
        // The flare lies on its own camera's lens. Others may be on while that one rests.
        _renderer.Mesh = brightness > 0 && camera.IsActiveAndEnabled ? _mesh : null;
        _renderer.Values.SetVector(ScreenPosId, new Vector4(source, 0, 0));
        _renderer.Values.SetFloat(BrightnessId, brightness);
    }

    static Material?[] MaterialsOf(LensFlareType type)
    {
        if (Shader.Find("Hidden/GPULensFlare") is not { } shader)
            return [];

        return Materials[(int)type] ??= [Make(true), Make(false)];

        Material Make(bool isGlow)
        {
            var material = new Material(shader);
            material.SetKeyword(GlowKeyword, isGlow);
            material.SetKeyword(DirtKeyword, type == LensFlareType.DirtyLens);
            return material;
        }
    }

    float ShareSeenFrom(Vector3 eye)
    {
        var way = eye - Transform.Position;
        var share = Space == LensFlareSpace.World && DistanceFadeCurve != null ? DistanceFadeCurve.At(way.Length()) : 1;
        return IsDirectional ? share * MathF.Pow(Math.Clamp(DirectionalBias + Math.Max(0, Vector3.Dot(Transform.Forward, Vectors.Unit(way))), 0, 1), DirectionalPower) : share;
    }

    void RebuildFlares()
    {
        var values = _renderer.Values;
        values.SetFloat(SizeId, SizeMultiplier);
        values.SetInt(ModeId, (int)Space);
        if (Type == LensFlareType.DirtyLens)
            values.SetTexture(DirtId, ScreenDirtTexture);
        var shapes = Elements.Select(static element => element.Texture.OrNull()).OfType<Texture>().ToList();
        if (shapes.Count > 0)
        {
            _atlas = FlareAtlasPool.GetAtlas(shapes);
            values.SetTexture(Material.MainTextureId, _atlas.Texture);
        }

        _mesh = MakeMesh();
    }

    /// <summary>A square for each element, with its settings in every corner. Glows are a part of their own.</summary>
    Mesh MakeMesh()
    {
        var mesh = new Mesh { Name = "LensFlare(Generated)" };
        mesh.Parts.Add([]);
        foreach (var element in Elements)
        {
            var first = mesh.Positions.Count;
            var area = element.Texture.OrNull() is { } shape ? _atlas!.AreaOf(shape) : new Rect(0, 0, 1, 1);
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
            {
                mesh.Positions.Add(new Vector3(corner, 0));
                mesh.Colors.Add(element.Color);
                var place = area.Min + (corner + Vector2.One) / 2 * area.Size;
                mesh.Uv[0].Add(new Vector4(place, element.SizeGrow.X, element.SizeGrow.Y));
                mesh.Uv[1].Add(new Vector4(element.Size, element.DistanceFromOrigin, element.ScreenSpaceFadeFrequency));
                mesh.Uv[2].Add(new Vector4(element.LookAtCenter ? 1 : 0, element.FadeAtCenter ? 1 : 0, element.EdgePower, element.CenterPower));
                mesh.Uv[3].Add(new Vector4(element.DirectionMask, element.RotateAroundRadius, 0));
            }

            mesh.Parts[element.Texture == null ? 0 : 1].AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        // The shader places the squares in the picture, wherever the source is.
        mesh.Apply(measure: false);
        mesh.Bounds = new Bounds(default, new Vector3(Far));
        return mesh;
    }
}
