using System.Numerics;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>What the standard shader reads from the last texture coordinates.</summary>
internal static class UiKind
{
    /// <summary>Draws nothing but the colour.</summary>
    public static readonly Vector4 Plain = new(0, 1, 0, 0);

    /// <summary>A texture whose colours are not multiplied by their alpha.</summary>
    public static readonly Vector4 Picture = new(0, 0, 0, 0);

    public static readonly Vector4 PremultipliedPicture = new(0, 0, 1, 0);

    /// <summary>Draws a shape of the atlas.</summary>
    public static Vector4 Atlas(int page) => new(page, 0, 0, 0);
}
