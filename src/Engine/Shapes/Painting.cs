using System;

namespace Vantro.Engine;

/// <summary>One picture that a shader paints, and who waits for it.</summary>
/// <param name="hasMips">It is also seen smaller than it is.</param>
internal sealed class Painting(Material painter, IGraphicsDevice? device, (int Width, int Height) size, bool hasMips)
{
    private Texture? picture;
    private Action<Texture>? waiting;

    public Material Painter { get; } = painter;

    public IGraphicsDevice? Device { get; } = device;

    public (int Width, int Height) Size { get; } = size;

    public bool HasMips { get; } = hasMips;

    /// <summary>Somebody destroyed the picture.</summary>
    public bool IsLost => picture is not null && picture == null;

    public RenderTexture MakeTarget(bool cube, bool mips) =>
        new(Size.Width, Size.Height, depth: false, mips: mips, cube: cube) { Name = Painter.Name, Filter = mips ? TextureFilter.Trilinear : TextureFilter.Bilinear };

    public void Show(Action<Texture> show)
    {
        if (picture is null)
        {
            waiting += show;
        }
        else
        {
            show(picture);
        }
    }

    public void Finish(Texture whole)
    {
        picture = whole;
        waiting?.Invoke(whole);
        waiting = null;
    }
}
