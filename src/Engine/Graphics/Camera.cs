using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Looks along the object's forward axis. Matrices are for row vectors; their bytes, read as columns, are what OpenGL
/// wants. View space looks along -z, and depth runs from -1 to 1.
/// </summary>
public sealed class Camera : Behaviour
{
    private static readonly List<Camera> Live = [];

    [Stored] private bool orthographic;
    [Stored] private float fieldOfView = 60;

    /// <summary>Width by height. A view that is narrower still sees this wide, and more above and below.</summary>
    [Stored] private float narrowest;
    [Stored] private float orthographicSize = 5;
    [Stored] private float near = 0.3f;
    [Stored] private float far = 1000;
    [Stored] private float depth;
    [Stored] private int cullingMask = -1;
    [Stored] private CameraClear clear;
    [Stored] private Color background = Color.Black;
    [Stored] private Rect viewport = new(0, 0, 1, 1);
    [Stored(Optional = true)] private RenderTexture? target;
    private float? aspect;
    private Matrix4x4? projection;
    private (int Version, Matrix4x4 Matrix) view = (-1, default);

    /// <summary>Enabled cameras in their drawing order.</summary>
    public static IReadOnlyList<Camera> All => Live;

    /// <summary>The first enabled camera tagged "MainCamera".</summary>
    public static Camera? Main => Live.Find(static c => c.SceneObject.Tag == "MainCamera");

    /// <summary>Something covers all that it would show in the window, so it isn't drawn there. Everything else goes on.</summary>
    public bool IsCovered { get; set; }

    public bool Orthographic { get => orthographic; set => orthographic = value; }

    /// <summary>Height of the view in degrees, where it isn't narrower than <see cref="Narrowest"/>.</summary>
    public float FieldOfView { get => fieldOfView; set => fieldOfView = value; }

    public float Narrowest { get => narrowest; set => narrowest = value; }

    /// <summary>Half the height of an orthographic view.</summary>
    public float OrthographicSize { get => orthographicSize; set => orthographicSize = value; }

    public float Near { get => near; set => near = value; }

    public float Far { get => far; set => far = value; }

    /// <summary>Lower ones are drawn first.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (Live.Remove(this))
            {
                Join();
            }
        }
    }

    /// <summary>A bit for each layer that it sees.</summary>
    public int CullingMask { get => cullingMask; set => cullingMask = value; }

    public CameraClear Clear { get => clear; set => clear = value; }

    public Color Background { get => background; set => background = value; }

    /// <summary>The camera's part of the target, in shares of the size.</summary>
    public Rect Viewport { get => viewport; set => viewport = value; }

    /// <summary>Where it draws; the window when empty.</summary>
    public RenderTexture? Target { get => target; set => target = value; }

    public List<CameraPass> Passes { get; } = [];

    /// <summary>The camera's part of the target in pixels, from the lower left corner.</summary>
    public Rect PixelRect
    {
        get
        {
            var size = target == null ? new Vector2(Screen.Width, Screen.Height) : new Vector2(target!.Width, target.Height);
            return new(viewport.Min * size, viewport.Size * size);
        }
    }

    /// <summary>Width by height; follows the target until set. Set 0 to follow again.</summary>
    public float Aspect
    {
        get => aspect ?? PixelRect.Width / Math.Max(PixelRect.Height, 1);
        set => aspect = value > 0 ? value : null;
    }

    /// <summary>Made from the fields until set; <see cref="ResetProjection"/> takes that back.</summary>
    public Matrix4x4 Projection { get => projection ?? MakeProjection(); set => projection = value; }

    public Matrix4x4 WorldToCamera
    {
        get
        {
            // Asked for each name on a map.
            if (view.Version != Transform.Version)
            {
                var place = Matrix4x4.CreateFromQuaternion(Transform.Rotation) * Matrix4x4.CreateTranslation(Transform.Position);
                Matrix4x4.Invert(place, out var inverse);
                view = (Transform.Version, inverse * Matrix4x4.CreateScale(1, 1, -1));
            }

            return view.Matrix;
        }
    }

    public Matrix4x4 ViewProjection => WorldToCamera * Projection;

    public void ResetProjection() => projection = null;

    public bool Sees(int layer) => (cullingMask >> layer & 1) != 0;

    /// <summary>Shares of the viewport from its lower left corner; z is the distance along the view, negative behind it.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var view = Vector3.Transform(world, WorldToCamera);
        var clip = Vector4.Transform(new Vector4(view, 1), Projection);
        var w = clip.W == 0 ? 1e-6f : clip.W;
        return new(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, -view.Z);
    }

    /// <summary>The point at the distance z along the view.</summary>
    public Vector3 ViewportToWorld(Vector3 point)
    {
        var ray = ViewportRay(new(point.X, point.Y));
        var forward = Transform.Forward;
        var start = Vector3.Dot(ray.Origin - Transform.Position, forward);
        return ray.At((point.Z - start) / Vector3.Dot(ray.Direction, forward));
    }

    /// <summary>How many of the pixels that are really drawn a box has from corner to corner.</summary>
    public float PixelsOf(in Bounds box)
    {
        var distance = Vector3.Distance(box.Center, Transform.Position);
        var height = PixelRect.Height * (target == null ? Quality.SceneScale : 1);
        return height * box.Size.Length() * Projection.M22 / (2 * MathF.Max(distance, 0.001f));
    }

    public Vector3 WorldToScreen(Vector3 world) => ViewportToScreen(WorldToViewport(world));

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(ScreenToViewport(point));

    public Vector3 ViewportToScreen(Vector3 point)
    {
        var rect = PixelRect;
        return new(rect.Min.X + point.X * rect.Width, rect.Min.Y + point.Y * rect.Height, point.Z);
    }

    public Vector3 ScreenToViewport(Vector3 point)
    {
        var rect = PixelRect;
        return new((point.X - rect.Min.X) / rect.Width, (point.Y - rect.Min.Y) / rect.Height, point.Z);
    }

    /// <summary>A line from the near plane into the scene.</summary>
    public Ray ViewportRay(Vector2 point)
    {
        Matrix4x4.Invert(ViewProjection, out var back);
        var (a, b) = (Unproject(-1), Unproject(1));
        return new(a, Vector3.Normalize(b - a));

        Vector3 Unproject(float z)
        {
            var p = Vector4.Transform(new Vector4(point.X * 2 - 1, point.Y * 2 - 1, z, 1), back);
            return new Vector3(p.X, p.Y, p.Z) / p.W;
        }
    }

    public Ray ScreenRay(Vector2 point)
    {
        var p = ScreenToViewport(new(point, 0));
        return ViewportRay(new(p.X, p.Y));
    }

    protected override void OnEnabled() => Join();

    protected override void OnDisabled() => Live.Remove(this);

    private void Join()
    {
        var at = Live.Count;
        while (at > 0 && Live[at - 1].depth > depth)
        {
            at--;
        }

        Live.Insert(at, this);
    }

    private Matrix4x4 MakeProjection()
    {
        if (orthographic)
        {
            return new(
                1 / (orthographicSize * Aspect), 0, 0, 0,
                0, 1 / orthographicSize, 0, 0,
                0, 0, -2 / (far - near), 0,
                0, 0, -(far + near) / (far - near), 1);
        }

        var scale = Math.Min(1, Aspect / Math.Max(narrowest, 0.001f)) / MathF.Tan(fieldOfView * MathF.PI / 360);
        return new(
            scale / Aspect, 0, 0, 0,
            0, scale, 0, 0,
            0, 0, -(far + near) / (far - near), -1,
            0, 0, -2 * far * near / (far - near), 0);
    }
}
