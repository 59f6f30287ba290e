using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>
/// The light that a bright thing leaves in the lens, on the line from it through the middle of the picture. All its elements are one mesh, which
/// the shader places.
/// </summary>
public class GPULensFlares : Behaviour
{
    /// <summary>Behind all that a scene shows.</summary>
    const float Far = 10000;

    static readonly int SourceId = NameHash.Of("_Source");
    static readonly int BrightnessId = NameHash.Of("_Brightness");

    /// <summary>Where on the source's disc one looks whether something stands before it.</summary>
    static readonly Vector2[] Samples = [new(0, 0), new(0.8f, 0.2f), new(-0.2f, 0.8f), new(-0.8f, -0.2f), new(0.2f, -0.8f)];

    [Stored] List<LensFlareElement> Elements = new();
    [Stored] float SizeMultiplier = 1;
    [Stored] float BrightnessMultiplier = 1;

    /// <summary>Seconds in which the light comes and goes.</summary>
    [Stored] float VisibilityResponseTime = 0.4f;

    /// <summary>How far beyond the picture's edge the source still shines into it, in halves of the picture.</summary>
    [Stored] float ScreenSpaceSize = 0.25f;

    /// <summary>Radius of the source, in its own units.</summary>
    [Stored] float Area = 1;

    Mesh? _mesh;
    MeshRenderer _renderer = null!;
    Camera? _forcedCamera;
    float _hidden;
    float _visibility;

    /// <summary>The one that draws the source.</summary>
    public Camera? SceneCamera => _forcedCamera != null ? _forcedCamera : CameraUtility.CurrentPrimaryCamera;

    /// <summary>From 0 for a source in full view to 1 for a hidden one.</summary>
    public float OcclusionFactor => _hidden;

    /// <summary>For a source behind the scene, which another camera draws.</summary>
    public void ForceCamera(Camera? camera)
    {
        if (camera != null)
            _forcedCamera = camera;
    }

    public void SetColor(Color color) => _renderer.Values.SetColor(Material.ColorId, color);

    protected override void OnCreated()
    {
        _renderer = SceneObject.GetOrAddComponent<MeshRenderer>();
        if (Shader.Find("Hidden/GPULensFlare") is { } shader)
        {
            // Glows cover most of the picture and are simple: where the processor draws, the other shapes would cost as much for each of their pixels.
            var glow = new Material(shader);
            glow.SetKeyword("FLARE_GLOW", true);
            _renderer.SharedMaterials = [glow, new Material(shader)];
        }

        _mesh = MakeMesh();
    }

    protected override void OnEnabled() => _visibility = 0;

    protected override void OnDestroyed() => DestroyNow(_mesh);

    protected override void OnLateUpdate()
    {
        if (SceneCamera.OrNull() is not { } camera)
            return;

        var place = camera.WorldToViewport(Transform.Position);
        var source = new Vector2(place.X, place.Y) * 2 - Vector2.One;
        var isSeen = place.Z > 0 && MathF.Max(MathF.Abs(source.X), MathF.Abs(source.Y)) <= 1 + ScreenSpaceSize;
        var step = Clock.Delta / VisibilityResponseTime;
        _hidden = isSeen && _forcedCamera != null ? Vectors.MoveTowards(_hidden, HiddenShare(camera), step) : 0;
        _visibility = Vectors.MoveTowards(_visibility, isSeen ? 1 : 0, step);

        var brightness = _visibility * (1 - _hidden) * BrightnessMultiplier;
        _renderer.Mesh = brightness > 0 ? _mesh : null;
        _renderer.Values.SetVector(SourceId, new Vector4(source, SizeMultiplier, 0));
        _renderer.Values.SetFloat(BrightnessId, brightness);
    }

    /// <summary>Asks the scene itself: the source stands elsewhere, and only seems to be behind it.</summary>
    float HiddenShare(Camera camera)
    {
        if (CameraUtility.CurrentPrimaryCamera.OrNull() is not { } front)
            return 0;

        var radius = Area * Transform.WorldScale.X;
        var hits = 0;
        foreach (var sample in Samples)
        {
            var seen = camera.WorldToViewport(Transform.Position + (camera.Transform.Right * sample.X + camera.Transform.Up * sample.Y) * radius);
            if (Collider.Cast(front.ViewportRay(new Vector2(seen.X, seen.Y)), Far) != null)
                hits++;
        }

        return (float)hits / Samples.Length;
    }

    /// <summary>A square for each element, with its settings in every corner. Glows are a part of their own.</summary>
    Mesh MakeMesh()
    {
        var mesh = new Mesh { Name = "lens flare" };
        mesh.Parts.Add([]);
        foreach (var element in Elements)
        {
            var first = mesh.Positions.Count;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
            {
                mesh.Positions.Add(new Vector3(corner, 0));
                mesh.Colors.Add(element.Color);
                mesh.Uv[0].Add(new Vector4(element.Size, element.DistanceFromOrigin, (int)element.Shape));
                mesh.Uv[1].Add(new Vector4(element.LookAtCenter ? 1 : 0, element.FadeAtCenter ? 1 : 0, 0, 0));
            }

            mesh.Parts[element.Shape == LensFlareShape.Glow ? 0 : 1].AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        // The shader places the squares in the picture, wherever the source is.
        mesh.Apply(measure: false);
        mesh.Bounds = new Bounds(default, new Vector3(Far));
        return mesh;
    }
}
