using System;
using System.Collections.Generic;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

/// <summary>A small picture drawn without a display, and a camera that sees a square from -1 to 1.</summary>
internal sealed class Studio : IDisposable
{
    public const int Size = 64;

    private readonly DesktopWindow _window;
    private readonly List<string> _errors = [];
    private readonly (int Width, int Height) _screen;

    public Studio()
    {
        Log.Received += Note;
        _window = new DesktopWindow(new WindowOptions { Width = Size, Height = Size, OffScreen = true });
        GraphicsDevice.Current = Device = new GlDevice(_window.Gl, null);
        Loop.Begin(new SteppedTime());
        _screen = (Screen.Width, Screen.Height);
        Screen.SetSize(Size, Size);
        Camera = AddCamera(new RenderTexture(Size, Size));
    }

    public GlDevice Device { get; }

    public Silk.NET.OpenGL.GL Gl => _window.Gl;

    public Camera Camera { get; }

    public static Camera AddCamera(RenderTexture? target)
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Clear, camera.Target) = (true, 1, CameraClear.Color, target);
        return camera;
    }

    public static Material Unlit(Color color, Texture? texture = null, string shader = "unlit") =>
        new(Shader.Find(shader)!) { Color = color, MainTexture = texture };

    /// <summary>A square that faces the camera.</summary>
    public static MeshRenderer AddSquare(Vector3 center, float half, Material material)
    {
        var mesh = new Mesh();
        foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
        {
            mesh.Positions.Add(new Vector3(x, y, 0) * half);
            mesh.Uv[0].Add(new Vector4(x + 1, y + 1, 0, 0) / 2);
        }

        mesh.Triangles.AddRange([0, 1, 2, 2, 3, 0]);
        mesh.Apply();
        var renderer = new SceneObject("square").AddComponent<MeshRenderer>();
        renderer.Transform.Position = center;
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
        return renderer;
    }

    /// <summary>Runs a frame, and answers its colours at points from -1 to 1.</summary>
    public Func<float, float, Color> Draw(bool isPicture = false)
    {
        Loop.Step(1 / 60f);
        if (isPicture)
            Device.DrawPicture();
        else
            Device.DrawFrame();
        var pixels = new Texture(Size, Size);
        Device.Read(Camera.Target!, pixels);
        return (x, y) => pixels.GetPixel((int)((x + 1) / 2 * Size), (int)((y + 1) / 2 * Size));
    }

    public static void AssertColor(Color expected, Color actual) =>
        Assert.True(Vector4.Distance(expected, actual) < 0.03f, $"Expected {expected}, got {actual}.");

    public void Dispose()
    {
        Loop.End();
        Jobs.Await();
        Screen.SetSize(_screen.Width, _screen.Height);
        GraphicsDevice.Current = null;
        Device.Dispose();
        _window.Dispose();
        Log.Received -= Note;
        Assert.Empty(_errors);
    }

    private void Note(LogKind kind, string text, Exception? e)
    {
        if (kind != LogKind.Log)
        {
            _errors.Add(text);
        }
    }
}
