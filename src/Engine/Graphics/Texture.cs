using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// A picture on its way to the GPU. Its bytes are rows from the bottom up; a cube has its six faces one after another
/// (+x, -x, +y, -y, +z, -z). Changes show after <see cref="Apply"/>.
/// </summary>
public class Texture : EngineObject
{
    private byte[]? data;
    private byte[]? released;

    /// <summary>What was applied alone since all of it was, each with its version.</summary>
    private List<(TexturePart Part, int Version)>? parts;

    /// <summary>The version in which all of it was applied last.</summary>
    private int whole = -1;

    public Texture(int width, int height, TextureFormat format = TextureFormat.RGBA32, bool mips = false, bool cube = false)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        (Width, Height, Format, HasMips, IsCube) = (width, height, format, mips, cube);
    }

    /// <summary>One white pixel; what a material without a picture shows.</summary>
    public static Texture White { get; } = OfColor(Color.White);

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public TextureFormat Format { get; }

    /// <summary>The drawing makes smaller copies of the picture itself.</summary>
    public bool HasMips { get; }

    public bool IsCube { get; }

    public TextureFilter Filter { get; set; } = TextureFilter.Bilinear;

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Colour channels are already multiplied by alpha.</summary>
    public bool IsPremultiplied { get; set; }

    /// <summary>Grows with each <see cref="Apply"/>; the drawing compares it to know whether to upload.</summary>
    public int Version { get; private set; }

    /// <summary>Reads the bytes once more, where they can be had again. Then nobody has to hold them for the few who ask after their release.</summary>
    public Func<byte[]>? Source { get; set; }

    /// <summary>Whether the bytes can be had on this side. Whoever goes on with a destroyed picture has an empty one.</summary>
    public bool IsReadable => data is not null || Version == 0 || IsDestroyed || Source is not null;

    /// <summary>The bytes of the top level, writable in place, by a worker too.</summary>
    public byte[] Data => data ??= Version > 0 && !IsDestroyed && Source is { } read ? released ?? read() : IsReadable
        ? new byte[PixelBits.LengthOf(Format, Width, Height) * (IsCube ? 6 : 1)]
        : throw new InvalidOperationException($"The bytes of the texture \"{Name}\" were released.");

    public static Texture OfColor(Color color)
    {
        var texture = new Texture(1, 1) { Name = color.ToString() };
        texture.SetPixel(0, 0, color);
        texture.Apply();
        return texture;
    }

    public Color GetPixel(int x, int y) => PixelBits.Read(Data, Format, Place(x, y));

    public void SetPixel(int x, int y, Color color) => PixelBits.Write(Data, Format, Place(x, y), color);

    /// <summary>Another one that shares the bytes, and outlives this one.</summary>
    public Texture Share() => new(Width, Height, Format, HasMips, IsCube) { data = Data };

    /// <summary>Hands the bytes to the drawing, and lets go of them here when nobody will read them again.</summary>
    public void Apply(bool release = false)
    {
        whole = ++Version;
        parts = null;
        if (release)
        {
            released = data;
            data = null;
        }
    }

    /// <summary>Hands the drawing the bytes of a part alone, as when one more picture has come to many. What was never applied may look like anything.</summary>
    public void Apply(TexturePart part)
    {
        Version++;
        parts ??= [];
        parts.RemoveAll(known => known.Part == part);
        parts.Add((part, Version));
    }

    /// <summary>What the drawing lacks that knows a version, or none (-1); null for all of it.</summary>
    public IEnumerable<TexturePart>? ChangesSince(int version) =>
        parts is null || version < whole ? null : parts.Where(known => known.Version > version).Select(static known => known.Part);

    /// <summary>Hands the drawing the bytes to upload now, or null when there are none. Released bytes are given once.</summary>
    public byte[]? TakeUpload()
    {
        var bytes = data ?? released ?? Source?.Invoke();
        released = null;
        return bytes;
    }

    /// <summary>Lets go of bytes that were never drawn, when they can be had again.</summary>
    public void ForgetUnseen() => released = Source is null ? released : null;

    /// <summary>Whoever has loaded it may hold on to it for good, as an index of pictures does.</summary>
    private protected override void Kill()
    {
        base.Kill();
        (data, released, Source) = (null, null, null);
    }

    private int Place(int x, int y) => Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1);
}
