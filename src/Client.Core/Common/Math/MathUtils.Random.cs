/*
 * Draws signs, vectors, colours and weighted picks from SharedDice. The vector and colour ranges
 * draw each component by itself, so results fill the box between the two arguments, not just the
 * line between them. PickWeighted spends a single draw on a walk through its array, while ColorMix
 * turns three draws into shares of three colours.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

public static partial class MathUtils
{
    /// <summary>Sorts the array by weight on the way. Elements without weight are never picked.</summary>
    public static T? PickWeighted<T>(T[]? collection) where T : IWeightedRandom
    {
        if (collection == null)
            return default;

        Array.Sort(collection, static (a, b) => a.Weight.CompareTo(b.Weight));
        var total = 0f;
        foreach (var element in collection)
            total += element.Weight;

        // The walk below takes one weight after another off the draw: with weights 1, 2 and 5, a
        // draw of 2.5 leaves 1.5 after the first element and so picks the second.
        var draw = SharedDice.Range(0, total);
        var picked = default(T);
        foreach (var element in collection)
        {
            if (element.Weight <= 0)
                continue;

            // Set before the comparison, so that the last element with a weight is still returned
            // when rounding leaves the draw too large. An empty array, or one without positive
            // weights, gives the default.
            picked = element;
            if (draw < element.Weight)
                break;
            draw -= element.Weight;
        }

        return picked;
    }

    public static int RandomSign() => SharedDice.Range(0, 2) == 0 ? 1 : -1;

    public static Color GetRandomColor(Color c1, Color c2) => new(
        SharedDice.Range(c1.R, c2.R), SharedDice.Range(c1.G, c2.G), SharedDice.Range(c1.B, c2.B), SharedDice.Range(c1.A, c2.A));

    public static Vector2 GetRandomVector(Vector2 v1, Vector2 v2) => new(SharedDice.Range(v1.X, v2.X), SharedDice.Range(v1.Y, v2.Y));

    public static Vector3 GetRandomVector(Vector3 v1, Vector3 v2) =>
        new(SharedDice.Range(v1.X, v2.X), SharedDice.Range(v1.Y, v2.Y), SharedDice.Range(v1.Z, v2.Z));

    /// <summary>An opaque mix of three colours in random shares, one of which the control scales.</summary>
    public static Color ColorMix(Color color1, Color color2, Color color3, float greyControl)
    {
        var controlled = SharedDice.Range(0, 255) % 3;
        Span<float> weights = [SharedDice.Range(0f, 1f), SharedDice.Range(0f, 1f), SharedDice.Range(0f, 1f)];
        weights[controlled] *= greyControl;

        // Dividing by the sum makes the weights shares of 1, so the mix is no brighter for high
        // draws than for low ones.
        var mix = (color1 * weights[0] + color2 * weights[1] + color3 * weights[2]) * (1 / (weights[0] + weights[1] + weights[2]));
        return new Color(mix.R, mix.G, mix.B);
    }
}
