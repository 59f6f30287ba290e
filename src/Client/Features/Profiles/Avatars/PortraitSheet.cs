using System;
using System.Numerics;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Small portraits side by side in one texture, so that a list draws all of its own at once.</summary>
sealed class PortraitSheet
{
    /// <summary>The width and height of a small portrait, in pixels.</summary>
    public const int Side = 96;

    /// <summary>Pixels around each, so that no neighbour shines through at its edge.</summary>
    const int Gap = 1;

    const int Step = Side + 2 * Gap;
    const int Columns = 12;

    readonly Texture _texture = new(Columns * Step, Columns * Step) { Name = "portraits" };
    readonly bool[] _taken = new bool[Columns * Columns];

    public Texture Texture => _texture;

    /// <returns>-1 when all are taken.</returns>
    public int TakePlace()
    {
        var place = Array.IndexOf(_taken, false);
        if (place >= 0)
            _taken[place] = true;
        return place;
    }

    public void GiveBack(int place)
    {
        if (place >= 0)
            _taken[place] = false;
    }

    /// <summary>Where a portrait lies, in shares of the texture.</summary>
    public static Rect PartOf(int place) => new((new Vector2(place % Columns, place / Columns) * Step + new Vector2(Gap)) / (Columns * Step), new Vector2((float)Side / (Columns * Step)));

    /// <param name="pixels">RGBA32, its rows from the bottom up.</param>
    public void Put(int place, ReadOnlySpan<byte> pixels)
    {
        const int row = Side * 4;
        var part = new TexturePart(place % Columns * Step, place / Columns * Step, Step, Step);
        for (var y = 0; y < Side; y++)
            pixels.Slice(y * row, row).CopyTo(_texture.Data.AsSpan(((part.Y + Gap + y) * _texture.Width + part.X + Gap) * 4));
        _texture.Apply(part);
    }
}
