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

    /// <summary>What paints it, where that takes some frames.</summary>
    public Routine? Work { get; set; }

    /// <summary>Somebody destroyed the picture, or the game ended before it was whole.</summary>
    public bool IsLost => picture is null ? Work is { IsDone: true } : picture == null;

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
