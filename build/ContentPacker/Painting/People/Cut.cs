using SkiaSharp;

namespace Orvex.ContentPacker.People;

/// <summary>A part of a portrait, as the game shows it.</summary>
/// <param name="From">In the units of the painting.</param>
/// <param name="HasPlace">Else the figure stands alone, before whatever the game shows.</param>
/// <param name="IsGrey">For somebody whom the player hasn't won yet.</param>
/// <param name="SeenAtOnce">How many the game has room for.</param>
internal sealed record Cut(string Name, SKRect From, int Width, int Height, bool HasPlace, bool IsGrey, int SeenAtOnce)
{
    private static readonly SKRect s_head = new(110, 26, 450, 366), s_chest = new(45, 0, 515, 627), s_all = new(0, 0, Portrait.Width, Portrait.Height);

    /// <summary>What a player wears; frames leave a circle of it free.</summary>
    public static readonly Cut Avatar = new("avatar", new SKRect(74, 6, 486, 418), 256, 256, true, false, 0);

    /// <summary>The face alone, for lists.</summary>
    public static readonly Cut Tile = new("tile", s_head, 128, 128, true, false, 100);

    public static readonly Cut[] All =
    [
        Tile,
        new("tile", s_head, 128, 128, true, true, 100),
        new("card", s_chest, 240, 320, true, false, 49),
        new("card", s_chest, 240, 320, true, true, 49),
        new("figure", s_all, Portrait.Width, Portrait.Height, false, false, 4),
    ];
}
