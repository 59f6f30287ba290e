using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A small picture of who rules where in the galaxy, for the clouds among its stars.</summary>
public static class RealmMap
{
    const int Size = 96;

    /// <summary>Around a star; farther out nobody rules.</summary>
    const float Reach = 420;

    /// <param name="extent">How far the picture goes from the middle of the galaxy to each side.</param>
    /// <param name="colours">Of each faction; null leaves its space as it is.</param>
    public static Texture Draw(OptimisedGalaxy galaxy, float extent, IReadOnlyDictionary<long, Color?> colours)
    {
        var places = new Place[Size * Size];
        var scale = Size / (2 * extent);
        for (var i = 0; i < galaxy.Factions.Count; i++)
        {
            var star = (new Vector2(galaxy.XCoords[i], galaxy.YCoords[i]) + new Vector2(extent)) * scale;
            var (from, to) = (Vector2.Max(Vector2.Zero, star - new Vector2(Reach * scale)), Vector2.Min(new Vector2(Size), star + new Vector2(Reach * scale)));
            for (var row = (int)from.Y; row < to.Y; row++)
            {
                for (var column = (int)from.X; column < to.X; column++)
                    places[row * Size + column].Feel(Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f), star) / scale, colours[galaxy.Factions[i]]);
            }
        }

        var picture = new Texture(Size, Size) { Name = "realms" };
        for (var i = 0; i < places.Length; i++)
            picture.SetPixel(i % Size, i / Size, places[i].Colour);
        picture.Apply();
        return picture;
    }

    /// <summary>Each star nearby pulls it towards its ruler, the nearest most.</summary>
    struct Place
    {
        Vector3 _sum;
        float _ruled;
        float _all;
        float _closeness;

        public readonly Color Colour => _ruled == 0 ? Color.Clear
            : new Color(_sum.X / _ruled, _sum.Y / _ruled, _sum.Z / _ruled, Math.Clamp(_ruled / _all * 1.6f - 0.3f, 0, 1) * Math.Clamp(2 * _closeness, 0, 1));

        public void Feel(float distance, Color? ruler)
        {
            if (distance >= Reach)
                return;

            var pull = 1 / (distance * distance + 6400);
            pull *= pull;
            _all += pull;
            _closeness = Math.Max(_closeness, 1 - distance / Reach);
            if (ruler is not { } colour)
                return;

            _sum += new Vector3(colour.R, colour.G, colour.B) * pull;
            _ruled += pull;
        }
    }
}
