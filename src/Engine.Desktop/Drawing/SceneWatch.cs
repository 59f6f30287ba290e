using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Tells when the window's scene looks different from its last picture, so that a still one isn't drawn again and again.</summary>
internal sealed class SceneWatch
{
    /// <summary>Pixels of the window: about one of the smaller picture that the scene is drawn into.</summary>
    private const float SmallestStep = 1.5f;

    /// <summary>Seconds until a picture is old: light, colours and twinkling stars change without any movement.</summary>
    private const double LongestRest = 0.1;

    private readonly List<(Matrix4x4 View, Rect Area, int Mask)> views = [];
    private Place[] places = new Place[256];
    private int count;
    private double drawn = double.NegativeInfinity;

    /// <summary>Has to be asked once a frame; a yes means that the scene is drawn now.</summary>
    public bool Changed()
    {
        var now = Clock.UnscaledTime;
        var isStill = views.Count == 0 ? drawn >= 0 : now - drawn < LongestRest && !Moved();
        if (now >= drawn && isStill && !ViewsChanged())
        {
            return false;
        }

        drawn = now;
        Remember();
        return true;
    }

    public void Forget() => drawn = double.NegativeInfinity;

    private static bool IsInWindow(Camera camera) => camera.Target == null && !camera.IsCovered;

    private static float Distance(in Matrix4x4 a, in Matrix4x4 b)
    {
        var x = new Vector3(a.M11 - b.M11, a.M12 - b.M12, a.M13 - b.M13);
        var y = new Vector3(a.M21 - b.M21, a.M22 - b.M22, a.M23 - b.M23);
        var z = new Vector3(a.M31 - b.M31, a.M32 - b.M32, a.M33 - b.M33);
        return MathF.Sqrt(x.LengthSquared() + y.LengthSquared() + z.LengthSquared());
    }

    private bool ViewsChanged()
    {
        var seen = 0;
        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            if (IsInWindow(camera) && (seen == views.Count || views[seen++] != (camera.ViewProjection, camera.PixelRect, camera.CullingMask)))
            {
                return true;
            }
        }

        return seen != views.Count;
    }

    private bool Moved()
    {
        var all = Renderer.All;
        if (all.Count != count)
        {
            return true;
        }

        for (var i = 0; i < count; i++)
        {
            if (!ReferenceEquals(all[i], places[i].Renderer) || (places[i].PixelsPerUnit > 0 && Moved(places[i])))
            {
                return true;
            }
        }

        return false;
    }

    private static bool Moved(in Place old)
    {
        var renderer = old.Renderer;
        if (renderer is ParticleSystem { Count: > 0 })
        {
            return true;
        }

        // Turning moves what is far from the middle: by its distance times the change of a unit's direction.
        var (placement, box) = (renderer.Placement, renderer.Bounds);
        var turned = Distance(placement, old.Placement) / MathF.Max(placement.GetRow(0).Length(), 1e-6f) * box.Extents.X;
        var moved = Vector3.Distance(box.Center, old.Box.Center) + (renderer is RibbonRenderer ? Vector3.Distance(box.Size, old.Box.Size) : turned);
        return moved * old.PixelsPerUnit > SmallestStep;
    }

    private void Remember()
    {
        views.Clear();
        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (IsInWindow(cameras[i]))
            {
                views.Add((cameras[i].ViewProjection, cameras[i].PixelRect, cameras[i].CullingMask));
            }
        }

        var all = Renderer.All;
        if (places.Length < all.Count)
        {
            places = new Place[Math.Max(all.Count, places.Length * 2)];
        }

        Array.Clear(places, all.Count, Math.Max(0, count - all.Count));
        count = all.Count;
        for (var i = 0; i < count; i++)
        {
            places[i] = new Place(all[i], all[i].Placement, all[i].Bounds, 0);
        }

        for (var i = 0; i < cameras.Count; i++)
        {
            if (IsInWindow(cameras[i]))
            {
                Measure(cameras[i]);
            }
        }
    }

    /// <summary>Notes how large the camera shows each thing at its middle; those out of its sight keep what others found.</summary>
    private void Measure(Camera camera)
    {
        Span<Plane> sides = stackalloc Plane[6];
        Frustum.FindPlanes(camera, sides);
        var eye = camera.Transform.Position;
        var scale = camera.Projection.M22 * camera.PixelRect.Height / 2;
        for (var i = 0; i < count; i++)
        {
            ref var place = ref places[i];
            if (camera.Sees(place.Renderer.SceneObject.Layer) && Frustum.Sees(sides, place.Box))
            {
                var distance = camera.Orthographic ? 1 : MathF.Max(Vector3.Distance(eye, place.Box.Center), camera.Near);
                place.PixelsPerUnit = MathF.Max(place.PixelsPerUnit, scale / distance);
            }
        }
    }

    private record struct Place(Renderer Renderer, Matrix4x4 Placement, Bounds Box, float PixelsPerUnit);
}
