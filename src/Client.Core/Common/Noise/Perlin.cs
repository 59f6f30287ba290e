/*
 * Blends the eight corners of the lattice cell around a point. Noise splits the point into cell
 * and fraction, Hash draws a number for each corner from perm, and Gradient turns that into the
 * corner's slope measured at the point. Lerp then joins the corners along x, y and z in turn, with
 * weights from Fade.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Improved Perlin noise with its usual permutation: about -1 to 1, and 0 at whole coordinates.</summary>
public static class Perlin
{
    static readonly byte[] perm =
    [
        151, 160, 137, 91, 90, 15, 131, 13, 201, 95, 96, 53, 194, 233, 7, 225, 140, 36, 103, 30, 69, 142, 8, 99,
        37, 240, 21, 10, 23, 190, 6, 148, 247, 120, 234, 75, 0, 26, 197, 62, 94, 252, 219, 203, 117, 35, 11, 32,
        57, 177, 33, 88, 237, 149, 56, 87, 174, 20, 125, 136, 171, 168, 68, 175, 74, 165, 71, 134, 139, 48, 27, 166,
        77, 146, 158, 231, 83, 111, 229, 122, 60, 211, 133, 230, 220, 105, 92, 41, 55, 46, 245, 40, 244, 102, 143, 54,
        65, 25, 63, 161, 1, 216, 80, 73, 209, 76, 132, 187, 208, 89, 18, 169, 200, 196, 135, 130, 116, 188, 159, 86,
        164, 100, 109, 198, 173, 186, 3, 64, 52, 217, 226, 250, 124, 123, 5, 202, 38, 147, 118, 126, 255, 82, 85, 212,
        207, 206, 59, 227, 47, 16, 58, 17, 182, 189, 28, 42, 223, 183, 170, 213, 119, 248, 152, 2, 44, 154, 163, 70,
        221, 153, 101, 155, 167, 43, 172, 9, 129, 22, 39, 253, 19, 98, 108, 110, 79, 113, 224, 232, 178, 185, 112, 104,
        218, 246, 97, 228, 251, 34, 242, 193, 238, 210, 144, 12, 191, 179, 162, 241, 81, 51, 145, 235, 249, 14, 239, 107,
        49, 192, 214, 31, 181, 199, 106, 157, 184, 84, 204, 176, 115, 121, 50, 45, 127, 4, 150, 254, 138, 236, 205, 93,
        222, 114, 67, 29, 24, 72, 243, 141, 128, 195, 78, 66, 215, 61, 156, 180
    ];

    public static float Noise(Vector3 coord)
    {
        // Floor, not a plain cast, keeps the fractions between 0 and 1 below zero too: -0.25 is
        // cell -1 with fraction 0.75.
        var (x, y, z) = ((int)MathF.Floor(coord.X), (int)MathF.Floor(coord.Y), (int)MathF.Floor(coord.Z));
        var (fx, fy, fz) = (coord.X - x, coord.Y - y, coord.Z - z);
        var (u, v, w) = (Fade(fx), Fade(fy), Fade(fz));
        return Lerp(w, Layer(0), Layer(1));

        float Layer(int k) => Lerp(v, Edge(0, k), Edge(1, k));

        float Edge(int j, int k) => Lerp(u, Corner(0, j, k), Corner(1, j, k));

        float Corner(int i, int j, int k) => Gradient(Hash(Hash(Hash(x + i) + y + j) + z + k), fx - i, fy - j, fz - k);
    }

    /// <summary>
    /// The mask wraps negative and large values, -1 to 255 and 256 to 0, so the noise repeats every
    /// 256 units along each axis.
    /// </summary>
    static int Hash(int value) => perm[value & 255];

    /// <summary>
    /// Level at 0 and 1, so neighbouring cells join without a crease.
    /// </summary>
    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Lerp(float t, float a, float b) => a + t * (b - a);

    static float Gradient(int hash, float x, float y, float z)
    {
        // The low four bits choose two of the axes, and bits 0 and 1 their signs: 6 gives x - z,
        // 13 gives z - y.
        var direction = hash & 15;
        var u = direction < 8 ? x : y;
        var v = direction < 4 ? y : direction is 12 or 14 ? x : z;
        return ((hash & 1) == 0 ? u : -u) + ((hash & 2) == 0 ? v : -v);
    }
}
