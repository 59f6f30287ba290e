/*
 * Paints the square picture of a sphere lit by the rig's lights as seen from a camera. Paint turns
 * the lights into camera space, takes the reflected ray of each pixel from TraceAll, colours it
 * with Shade and applies the picture. The rays don't depend on lights or camera, so they are
 * traced once per reach and shared; the cached arrays must not be changed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Utils;

// How the sphere is painted: a ray for each pixel.
public partial class ActorShading
{
    const float EyeDistance = -1.73f;

    /// <summary>Where the rays are thrown back, by how far the picture reaches. All rigs share it.</summary>
    static readonly Dictionary<float, Vector3[]> _cachedTracing = new();

    void Paint(Texture picture, Transform camera)
    {
        _lights ??= TakeLights();
        var toCamera = Quaternion.Inverse(camera.Rotation);
        // With Reflect, a light's share follows how far it shines against the view: specCurve is
        // read at 1 when it points straight at the camera, and at 0 when it points sideways or
        // along the view.
        var lamps = _lights.Select(light => new Lamp(
            Vector3.Transform(-light.Transform.Forward, toCamera), new Vector3(light.Color.R, light.Color.G, light.Color.B), light.Intensity,
            Reflect ? specCurve.At(Math.Max(0, -Vector3.Dot(camera.Forward, light.Transform.Forward))) : 1)).ToArray();

        if (!_cachedTracing.TryGetValue(p2, out var rays))
            _cachedTracing[p2] = rays = TraceAll(p2);
        for (var i = 0; i < rays.Length; i++)
        {
            var seen = Vector3.Min(Shade(rays[i], lamps), Vector3.One);
            picture.SetPixel(i % Width, i / Width, new Color(seen.X, seen.Y, seen.Z));
        }

        picture.Apply();
    }

    static Vector3[] TraceAll(float reach)
    {
        var rays = new Vector3[Width * Width];
        for (var i = 0; i < rays.Length; i++)
            rays[i] = Trace(2 * (i % Width) / (Width - 0.5f) - 1, 2 * (i / Width) / (Width - 0.5f) - 1, reach);
        return rays;
    }

    /// <summary>The way that a ray takes from a sphere of radius 1; one that passes it by turns just behind the eye.</summary>
    static Vector3 Trace(float u, float v, float reach)
    {
        var eye = new Vector3(0, 0, EyeDistance);
        var ray = Vector3.Normalize(new Vector3(u, v, reach));
        var along = Vector3.Dot(eye, ray);
        // Negative when the ray misses the sphere, which is why the root below takes Abs. For u =
        // v = 0 and a positive reach, along is -1.73, inside 2.9929 - 1.9929 = 1 and distance
        // 0.73, so the ray hits at z = -1 and is thrown straight back.
        var inside = along * along - (eye.LengthSquared() - 1);
        var distance = -along - MathF.Sqrt(Math.Abs(inside));
        var normal = Vector3.Normalize(-(eye + ray * (Math.Min(distance, inside) >= 0 ? distance : -1)));
        return Vector3.Reflect(ray, normal);
    }

    Vector3 Shade(Vector3 ray, Lamp[] lamps)
    {
        var light = new Vector3(ambient.R, ambient.G, ambient.B);
        for (var i = 0; i < lamps.Length; i++)
        {
            var (direction, color, intensity, share) = lamps[i];
            // Intensity is the exponent, not a factor: 0.5 with an intensity of 2 gives 0.25, so a
            // higher one makes the spot smaller.
            var strength = MathF.Pow(Math.Clamp(Vector3.Dot(ray, direction), 0, 1), intensity);
            if (i > 0 || Reflect)
            {
                light += strength * share * color;
                continue;
            }

            // Only the first light, and only without Reflect, gets its shade from the gradient
            // instead of the plain strength.
            var shade = lightGradient.At(strength);
            light += new Vector3(shade.R, shade.G, shade.B) * color;
        }

        return light;
    }

    readonly record struct Lamp(Vector3 Direction, Vector3 Color, float Intensity, float Share);
}
