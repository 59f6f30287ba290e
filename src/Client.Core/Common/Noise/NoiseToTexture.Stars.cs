/*
 * Adds stars to pixel arrays in place: a hash of each pixel's position decides where one may
 * stand, so repeated calls with the same width choose the same spots. Both public generators end
 * in AddStars and hand back the array they were given.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

public partial class NoiseToTexture
{
    const float Cells = 1024;

    /// <summary>Sprinkles stars over the dark places of a picture.</summary>
    public Color[] GenerateStars(Color[] tex, int width) => AddStars(tex, width, 0.97f);

    /// <summary>Makes the picture a black sky with more of them.</summary>
    public Color[] GenerateStarsBlack(Color[] tex, int width)
    {
        Array.Fill(tex, Color.Black);
        return AddStars(tex, width, 0.96f);
    }

    public float Hash(float n) => Fraction(1 + MathF.Cos(n) * 415.92654f);

    public float Noise2d(Vector2 x) => Fraction(Hash(x.X * 37) + Hash(x.Y * 57));

    Color[] AddStars(Color[] tex, int width, float threshold)
    {
        for (var i = 0; i < tex.Length; i++)
        {
            var height = Noise2d(new Vector2(i % width, i / width) / width * Cells);
            // The sixth power keeps stars near the threshold faint: at 0.97, a height of 0.985 is
            // halfway up and adds 0.5^6, about 0.016 of white.
            if (height >= threshold && Math.Max(tex[i].R, Math.Max(tex[i].G, tex[i].B)) < 0.1f)
                tex[i] += Color.White * MathF.Pow((height - threshold) / (1 - threshold), 6);
        }

        return tex;
    }

    static float Fraction(float value) => value - MathF.Floor(value);
}
