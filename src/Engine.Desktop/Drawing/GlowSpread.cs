using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Spreads the glow of a picture by halving it again and again and adding up what comes of that. It does so in the game's own thread: where the
/// processor draws, its cores wait for each other in each pass, and that takes far longer than the few pixels of these.
/// </summary>
internal sealed class GlowSpread : IDisposable
{
    private const int Halvings = 4;

    /// <summary>Samples between the pixels, 0.7 to each side, spread the light as far as the pixels around would. So much of it comes from the pixel on
    /// the near side, from the pixel around the place, and from the one on the far side.</summary>
    private const float Near = 0.4785f, Middle = 0.293f, Far = 0.2285f;

    private readonly Vector4[][] smaller = new Vector4[Halvings][];
    private Vector4[] rows = [];
    private Texture? glow;

    /// <summary>The spread glow of a picture in the format <see cref="TextureFormat.RGBAFloat"/>. It holds until this is asked again.</summary>
    public Texture Of(RenderTexture picture, IGraphicsDevice device)
    {
        if ((glow?.Width, glow?.Height) != (picture.Width, picture.Height))
        {
            Dispose();
            glow = new Texture(picture.Width, picture.Height, picture.Format) { Name = "glow" };
        }

        device.Read(picture, glow!);
        Spread(MemoryMarshal.Cast<byte, Vector4>(glow!.Data.AsSpan()), glow.Width, glow.Height);
        glow.Apply();
        return glow;
    }

    /// <summary>Adds to each pixel what shines on it from the others.</summary>
    public void Spread(Span<Vector4> picture, int width, int height) => Spread(picture, width, height, 0);

    public void Dispose() => EngineObject.DestroyNow(glow);

    private static int Half(int size) => (size + 1) / 2;

    private static Span<Vector4> Room(ref Vector4[]? list, int count)
    {
        if (list is null || list.Length < count)
        {
            list = new Vector4[count];
        }

        return list.AsSpan(0, count);
    }

    private void Spread(Span<Vector4> picture, int width, int height, int depth)
    {
        if (depth == Halvings)
        {
            return;
        }

        var half = Room(ref smaller[depth]!, Half(width) * Half(height));
        Shrink(picture, width, height, half);
        Spread(half, Half(width), Half(height), depth + 1);
        Add(half, picture, width, height);
    }

    /// <summary>Makes each pixel of the sixteen around it.</summary>
    private void Shrink(ReadOnlySpan<Vector4> picture, int width, int height, Span<Vector4> half)
    {
        var row = Room(ref rows!, width);
        var halfWidth = Half(width);
        for (var y = 0; y < Half(height); y++)
        {
            var a = picture.Slice(Math.Max(0, 2 * y - 1) * width, width);
            var b = picture.Slice(2 * y * width, width);
            var c = picture.Slice(Math.Min(height - 1, 2 * y + 1) * width, width);
            var d = picture.Slice(Math.Min(height - 1, 2 * y + 2) * width, width);
            for (var x = 0; x < row.Length; x++)
            {
                row[x] = a[x] + b[x] + c[x] + d[x];
            }

            var made = half.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < made.Length; x++)
            {
                made[x] = (row[Math.Max(0, 2 * x - 1)] + row[2 * x] + row[Math.Min(width - 1, 2 * x + 1)] + row[Math.Min(width - 1, 2 * x + 2)]) / 16;
            }
        }
    }

    private void Add(ReadOnlySpan<Vector4> half, Span<Vector4> picture, int width, int height)
    {
        var (halfWidth, halfHeight) = (Half(width), Half(height));
        var row = Room(ref rows!, halfWidth);
        for (var y = 0; y < height; y++)
        {
            var (near, far) = (y % 2 == 0 ? y / 2 - 1 : y / 2 + 1, y % 2 == 0 ? y / 2 + 1 : y / 2 - 1);
            var a = half.Slice(Math.Clamp(near, 0, halfHeight - 1) * halfWidth, halfWidth);
            var b = half.Slice(y / 2 * halfWidth, halfWidth);
            var c = half.Slice(Math.Clamp(far, 0, halfHeight - 1) * halfWidth, halfWidth);
            for (var x = 0; x < row.Length; x++)
            {
                row[x] = a[x] * Near + b[x] * Middle + c[x] * Far;
            }

            var made = picture.Slice(y * width, width);
            for (var x = 0; x < halfWidth; x++)
            {
                var (left, own, right) = (row[Math.Max(0, x - 1)], row[x] * Middle, row[Math.Min(halfWidth - 1, x + 1)]);
                made[2 * x] += left * Near + own + right * Far;
                if (2 * x + 1 < width)
                {
                    made[2 * x + 1] += left * Far + own + right * Near;
                }
            }
        }
    }
}
