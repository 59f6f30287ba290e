using System;
using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Vantro.Engine.Ui;
using Xunit;
using Shader = Vantro.Engine.Shader;

namespace Orvex.Engine.Tests.Drawing;

/// <summary>What the window shows where the processor draws, which leaves out what looks as before.</summary>
[Collection("engine")]
public sealed class WindowTests
{
    private static readonly Color Red = new(0.6f, 0, 0), Green = new(0, 0.6f, 0), Blue = new(0, 0, 0.6f);

    [Fact]
    public void The_window_follows_all_that_changes_and_rests_otherwise()
    {
        using var studio = new Studio();
        (studio.Camera.Target, studio.Camera.CullingMask) = (null, 1);
        Shader.Globals.SetFloat("_Vignette", 0);
        var square = Studio.AddSquare(new(-0.5f, 0, 5), 0.4f, Studio.Unlit(Red));
        var canvas = new SceneObject("canvas", ui: true).AddComponent<Canvas>();
        var (left, right) = (AddBox(canvas, -24), AddBox(canvas, 24));
        Show();
        AssertPixel(Red, -0.5f, 0);
        AssertPixel(Green, -0.75f, -0.75f);
        AssertPixel(Green, 0.75f, -0.75f);

        Show();
        Assert.Equal(!studio.Device.IsSoftware, studio.Device.HasNewPicture);

        right.Color = Blue;
        Show();
        AssertPixel(Blue, 0.75f, -0.75f);
        AssertPixel(Green, -0.75f, -0.75f);

        right.Enabled = false;
        left.Color = Blue;
        Show();
        AssertPixel(Color.Black, 0.75f, -0.75f);
        AssertPixel(Blue, -0.75f, -0.75f);

        square.Transform.Position = new Vector3(0.5f, 0, 5);
        Show();
        AssertPixel(Color.Black, -0.5f, 0);
        AssertPixel(Red, 0.5f, 0);
        Shader.Globals.SetFloat("_Vignette", 0.35f);

        void Show()
        {
            Loop.Step(1 / 60f);
            studio.Device.DrawFrame();
        }

        void AssertPixel(Color expected, float x, float y)
        {
            Span<byte> pixel = stackalloc byte[4];
            studio.Gl.ReadPixels((int)((x + 1) / 2 * Studio.Size), (int)((y + 1) / 2 * Studio.Size), 1, 1, PixelFormat.Rgba, PixelType.UnsignedByte, pixel);
            Studio.AssertColor(expected, new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f));
        }
    }

    [Fact]
    public void A_window_that_leaves_the_full_screen_is_as_large_as_before()
    {
        using var window = new DesktopWindow(new WindowOptions { Width = 600, Height = 560, OffScreen = true });
        using var display = new WindowDisplay(window);
        var size = window.Size;
        var monitor = new Vector2(display.Current.Width, display.Current.Height);
        foreach (var full in (FullScreenMode[])[FullScreenMode.FullScreenWindow, FullScreenMode.ExclusiveFullScreen])
        {
            display.Mode = full;
            Assert.Equal((monitor, monitor), (new Vector2(display.Current.Width, display.Current.Height), window.Size));
            display.Mode = FullScreenMode.Windowed;
            Assert.Equal((FullScreenMode.Windowed, size), (display.Mode, window.Size));
        }
    }

    [Fact]
    public void A_game_that_is_left_alone_lets_the_screen_go_dark_and_a_pen_is_no_finger_beside_the_mouse()
    {
        using var window = new DesktopWindow(new WindowOptions { OffScreen = true });
        Assert.True(SDL3.SDL_ScreenSaverEnabled());
        Assert.False(SDL3.SDL_GetHintBoolean(SDL3.SDL_HINT_PEN_TOUCH_EVENTS, true));
    }

    private static Box AddBox(Canvas canvas, float x)
    {
        var o = new SceneObject("box", ui: true);
        o.Transform.SetParent(canvas.Transform, false);
        var area = (RectTransform)o.Transform;
        (area.SizeDelta, area.AnchoredPosition) = (new(8, 8), new(x, -24));
        var box = o.AddComponent<Box>();
        box.Color = Green;
        return box;
    }
}
