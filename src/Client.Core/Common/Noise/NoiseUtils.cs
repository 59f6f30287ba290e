using System;

namespace Vantro.Client.Core;

/// <summary>Smooth random values that are the same for the same place and seed on every device.</summary>
public static class NoiseUtils
{
    const int GeneratorNoiseX = 1619;
    const int GeneratorNoiseY = 31337;
    const int GeneratorNoiseZ = 6971;
    const int GeneratorSeed = 1013;
    const int GeneratorShift = 8;
    const int DirectionCount = 256;
    const double Int32Range = 1073741824;

    static readonly (double X, double Y, double Z)[] Directions = SpreadDirections();

    /// <summary>About -1 to 1; 0 at whole coordinates.</summary>
    public static double GradientCoherentNoise3D(double x, double y, double z, long seed)
    {
        var (x0, y0, z0) = (Floor(x), Floor(y), Floor(z));
        var (xs, ys, zs) = (x - x0, y - y0, z - z0);
        return InterpolateLinear(Layer(z0), Layer(z0 + 1), zs);

        double Layer(int iz) => InterpolateLinear(Edge(y0, iz), Edge(y0 + 1, iz), ys);

        double Edge(int iy, int iz) => InterpolateLinear(
            GradientNoise3D(x, y, z, x0, iy, iz, seed), GradientNoise3D(x, y, z, x0 + 1, iy, iz, seed), xs);
    }

    /// <summary>What one corner of the lattice contributes at a place.</summary>
    public static double GradientNoise3D(double fx, double fy, double fz, int ix, int iy, int iz, long seed)
    {
        var hash = unchecked(GeneratorNoiseX * ix + GeneratorNoiseY * iy + GeneratorNoiseZ * iz + GeneratorSeed * (int)seed);
        var direction = Directions[(hash ^ hash >> GeneratorShift) & (DirectionCount - 1)];
        return 2.12 * (direction.X * (fx - ix) + direction.Y * (fy - iy) + direction.Z * (fz - iz));
    }

    /// <summary>The value lies between 0 and 2147483647.</summary>
    public static int ValueNoise3DInt(int x, int y, int z, int seed)
    {
        unchecked
        {
            var n = (GeneratorNoiseX * x + GeneratorNoiseY * y + GeneratorNoiseZ * z + GeneratorSeed * seed) & int.MaxValue;
            n = (n >> 13) ^ n;
            return (n * (n * n * 60493 + 19990303) + 1376312589) & int.MaxValue;
        }
    }

    /// <summary>The value lies between -1 and 1.</summary>
    public static double ValueNoise3D(int x, int y, int z, int seed) => 1 - ValueNoise3DInt(x, y, z, seed) / Int32Range;

    /// <summary>Keeps scaled coordinates where the lattice can count.</summary>
    public static double MakeInt32Range(double value) => value switch
    {
        >= Int32Range => 2 * Math.IEEERemainder(value, Int32Range) - Int32Range,
        <= -Int32Range => 2 * Math.IEEERemainder(value, Int32Range) + Int32Range,
        _ => value
    };

    public static double InterpolateLinear(double a, double b, double position) => (1 - position) * a + position * b;

    /// <summary>A curve between b and c, with a and d as their neighbours.</summary>
    public static double InterpolateCubic(double a, double b, double c, double d, double position)
    {
        var p = d - c - (a - b);
        return ((p * position + (a - b - p)) * position + (c - a)) * position + b;
    }

    public static double MapCubicSCurve(double v) => v * v * (3 - 2 * v);

    public static double MapQuinticSCurve(double v) => v * v * v * (v * (6 * v - 15) + 10);

    // Zero belongs to the cell below it.
    static int Floor(double value) => value > 0 ? (int)value : (int)value - 1;

    /// <summary>
    /// Points spread evenly over a sphere: each a golden angle further round and a little lower than the last. Corners near each other have
    /// numbers near each other, so the points are mixed, or the noise would repeat; the same way on every device.
    /// </summary>
    static (double, double, double)[] SpreadDirections()
    {
        var goldenAngle = Math.PI * (3 - Math.Sqrt(5));
        var directions = new (double, double, double)[DirectionCount];
        for (var i = 0; i < DirectionCount; i++)
        {
            var z = 1 - (2 * i + 1.0) / DirectionCount;
            var radius = Math.Sqrt(1 - z * z);
            directions[i] = (radius * Math.Cos(i * goldenAngle), radius * Math.Sin(i * goldenAngle), z);
        }

        new Random(GeneratorSeed).Shuffle(directions);
        return directions;
    }
}
