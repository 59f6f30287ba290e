/*
 * Gathers the camera, light, time and screen values that shaders read as one block. Of fills it
 * for a camera and then walks the lights, while OfPixels serves flat drawing and leaves eye and
 * lights at zero. The order and types of the fields are the memory layout, so a change to them
 * must be made in the shaders' block too.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>What all shaders know of the camera and the lights: the block "Frame" of common.glsl, byte for byte.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameValues
{
    /// <summary>
    /// Sets the length of both lamp arrays and so the place of what follows them in the block.
    /// </summary>
    private const int LampCount = 4;

    /// <summary>Shaders count in single precision: after days what they move would jerk. Now and then it jumps instead.</summary>
    private const double LongestTime = 3 * 3600;

    public Matrix4x4 ViewProjection;
    public Matrix4x4 View;
    public Matrix4x4 ClipToWorld;
    public Vector4 Eye;
    public Vector4 Sun;
    public Vector4 SunLight;
    public Vector4 Ambient;
    public Vector4 Time;
    public Vector4 Screen;
    private Lamps places;
    private Lamps lights;

    public static FrameValues Of(Camera camera, Vector2 size)
    {
        var view = camera.WorldToCamera;
        // Without the translation, the inverse below leads from clip space to places relative to
        // the eye, not to the world's origin.
        var turn = view with { M41 = 0, M42 = 0, M43 = 0 };
        Matrix4x4.Invert(turn * camera.Projection, out var back);
        var values = new FrameValues
        {
            View = view,
            ViewProjection = view * camera.Projection,
            ClipToWorld = back,
            Eye = new Vector4(camera.Transform.Position, 1),
            Sun = new Vector4(0, 1, 0, 0),
            Ambient = Squared(Surroundings.AmbientLight),
            Time = Now,
            Screen = new Vector4(size, 1 / size.X, 1 / size.Y),
        };
        // Comes after the initializer because it may replace the default Sun. With no directional
        // light the sun points straight up and SunLight stays zero, as do unused lamps.
        values.AddLights(camera);
        return values;
    }

    /// <summary>Serves what is placed in pixels from the lower left corner.</summary>
    public static FrameValues OfPixels(Vector2 size) => new()
    {
        View = Matrix4x4.Identity,
        ViewProjection = Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 1) * Matrix4x4.CreateTranslation(-1, -1, 0),
        ClipToWorld = Matrix4x4.Identity,
        Time = Now,
        Screen = new Vector4(size, 1 / size.X, 1 / size.Y),
    };

    /// <summary>
    /// The remainder is taken in double precision, before the cast can lose digits: 10810 seconds
    /// become 10.
    /// </summary>
    private static Vector4 Now => new((float)(Clock.Time % LongestTime), Clock.Delta, 0, 0);

    /// <summary>
    /// Squaring roughly turns a display colour into linear light: 0.5 becomes 0.25.
    /// </summary>
    private static Vector4 Squared(Color seen) => new(seen.R * seen.R, seen.G * seen.G, seen.B * seen.B, 1);

    private void AddLights(Camera camera)
    {
        var lamp = 0;
        var hasOwnSun = false;
        var all = Light.All;
        for (var i = 0; i < all.Count; i++)
        {
            var light = all[i];
            // A light counts if it shares at least one layer with the camera.
            if ((light.CullingMask & camera.CullingMask) == 0)
            {
                continue;
            }

            var shine = Squared(light.Color) * light.Intensity;
            if (light.Kind == LightKind.Directional)
            {
                // A light that shines for this view alone wins over those for all.
                var isOwn = light.CullingMask == camera.CullingMask;
                // Among equals the last in the list wins. Of a shared, an own and another shared
                // light, the own one stays, since hasOwnSun shuts out the third.
                if (isOwn || !hasOwnSun)
                {
                    (Sun, SunLight) = (new Vector4(-light.Transform.Forward, 0), shine);
                }

                hasOwnSun |= isOwn;
            }
            else if (lamp < LampCount)
            {
                // The first four lamps in list order are taken, whatever their distance. Range
                // travels in W, and the same index in lights holds the colour.
                places[lamp] = new Vector4(light.Transform.Position, light.Range);
                lights[lamp++] = shine;
            }
        }
    }

    [InlineArray(LampCount)]
    private struct Lamps
    {
        private Vector4 first;
    }
}
