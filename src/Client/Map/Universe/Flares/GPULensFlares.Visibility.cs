using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

// How much of the source is seen: whether it is in the picture, what stands before it, and how long it has been shining.
public partial class GPULensFlares
{
    /// <summary>A depth behind all that a scene shows.</summary>
    const float Far = 10000;

    /// <summary>Turns from one sample to the next, by which they cover a disc evenly.</summary>
    const float GoldenAngle = 2.39996f;

    /// <summary>Seconds in which the light comes and goes.</summary>
    [Stored] float VisibilityResponseTime = 0.4f;

    /// <summary>How far beyond the picture's edge the source still shines into it, in halves of the picture.</summary>
    [Stored] float ScreenSpaceSize = 0.25f;

    /// <summary>Seconds before it shines.</summary>
    [Stored] float FireDelay;

    /// <summary>Shines for its lifetime only, each time it is switched on.</summary>
    [Stored] bool OneShot;

    // Times in seconds.
    [Stored] float Lifetime;
    [Stored] float LifetimeFadeTime = 1;

    /// <summary>Radius of the source, in its own units.</summary>
    [Stored] float Area = 1;

    /// <summary>Points of the source at which one looks whether something stands before them.</summary>
    [Stored] int OcclusionSamples = 5;

    /// <summary>The layers that can hide it, a bit for each. Empty for a source that only the sky's camera sees: before that stands all of the scene.</summary>
    [Stored] int RaycastMask;

    /// <summary>What shines by the share that is seen.</summary>
    [Stored(Optional = true)] Curve? OcclusionResponse;

    float _hidden;
    float _visibility;
    float _age;

    /// <summary>Goes from 0 for a source in full view to 1 for a hidden one.</summary>
    public float OcclusionFactor => _hidden;

    void BeginAnew() => _visibility = _hidden = _age = 0;

    /// <summary>The share of its light that arrives.</summary>
    float UpdateVisibility(Camera camera, Vector2 source, bool isAhead)
    {
        _age += Clock.Delta;
        if (_age < FireDelay)
            return 0;

        var isSeen = isAhead && MathF.Max(MathF.Abs(source.X), MathF.Abs(source.Y)) <= 1 + ScreenSpaceSize;
        var step = Clock.Delta / VisibilityResponseTime;
        _hidden = isSeen && OcclusionSamples > 0 ? Vectors.MoveTowards(_hidden, HiddenShare(camera), step) : 0;
        _visibility = Vectors.MoveTowards(_visibility, isSeen ? 1 : 0, step);

        var left = OneShot ? Math.Clamp(1 - (_age - FireDelay - Lifetime) / LifetimeFadeTime, 0, 1) : 1;
        return _visibility * left * (OcclusionResponse == null ? 1 - _hidden : OcclusionResponse.At(1 - _hidden));
    }

    /// <summary>Asks the scene itself: a source in the sky stands elsewhere, and only seems to be behind it.</summary>
    float HiddenShare(Camera camera)
    {
        var isInSky = _forcedCamera != null;
        if (!isInSky && RaycastMask == 0 || CameraUtility.CurrentPrimaryCamera.OrNull() is not { } front)
            return 0;

        var radius = Area * Transform.WorldScale.X;
        var distance = isInSky ? Far : Vector3.Distance(front.Transform.Position, Transform.Position) - radius;
        var hits = 0;
        for (var i = 0; i < OcclusionSamples; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            var off = (camera.Transform.Right * cos + camera.Transform.Up * sin) * (radius * MathF.Sqrt((float)i / OcclusionSamples));
            var seen = camera.WorldToViewport(Transform.Position + off);
            if (Collider.Cast(front.ViewportRay(new Vector2(seen.X, seen.Y)), distance, isInSky ? Layers.All : RaycastMask) != null)
                hits++;
        }

        return (float)hits / OcclusionSamples;
    }
}
