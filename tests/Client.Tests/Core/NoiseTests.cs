using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NoiseTests
{
    [Fact]
    public void NoiseIsSmoothAndRestsAtWholeCoordinates()
    {
        Assert.Equal(1376312589, NoiseUtils.ValueNoise3DInt(0, 0, 0, 0));
        Assert.Equal(-1073741824, NoiseUtils.MakeInt32Range(1073741824));
        Assert.Equal(0, Perlin.Noise(new Vector3(3, -2, 7)), 5);
        Assert.Equal(0, NoiseUtils.GradientCoherentNoise3D(3, -2, 7, 5), 9);

        var line = Enumerable.Range(-500, 1000).Select(i => NoiseUtils.GradientCoherentNoise3D(i * 0.01, 0.4, 9.7, 5)).ToArray();
        Assert.True(line.Zip(line.Skip(1), (a, b) => System.Math.Abs(a - b)).Max() < 0.06);
        Assert.True(line.Max() - line.Min() > 0.5);
    }

    [Fact]
    public void APictureOfNoiseHasItsColoursItsOpacityAndItsStars()
    {
        var picture = new NoiseToTexture(64, 32, new BillowNoiseGenerator { octaveCount = 0 });
        picture.GeneratePlanar(0, 2, 0, 1, true);
        var pixels = picture.FillTexture(new Gradient(Color.Black, new Color(0.05f, 0, 0)), new Gradient(Color.Black, Color.White));
        Assert.Equal((64 * 32, 191 / 255f), (pixels.Length, pixels[0].A));
        Assert.All(pixels, pixel => Assert.Equal(pixels[0], pixel));
        Assert.Equal(new Color(0.5f, 0.5f, 1, 0), picture.FillNormalPixels(3)[70]);

        picture.GenerateStars(pixels, 64);
        Assert.InRange(pixels.Count(pixel => pixel.G > 0), 10, 200);
        Assert.Throws<System.ArgumentException>(() => picture.GeneratePlanar(1, 1, 0, 1, false));
    }

    /// <summary>The directions at two corners have nothing to do with each other, wherever they lie.</summary>
    [Fact]
    public void NoiseDoesNotRepeat()
    {
        var corners = Enumerable.Range(0, 1000).Select(i => (X: i % 10, Y: i / 10 % 10, Z: i / 100)).ToArray();
        var likeness = from x in Enumerable.Range(-3, 7)
                       from y in Enumerable.Range(-3, 7)
                       from z in Enumerable.Range(1, 4)
                       select System.Math.Abs(corners.Average(c => Vector3.Dot(DirectionAt(c.X, c.Y, c.Z), DirectionAt(c.X + x, c.Y + y, c.Z + z))));
        Assert.True(likeness.Max() < 0.5, $"Some corners are {likeness.Max()} alike.");

        static Vector3 DirectionAt(int x, int y, int z) => new Vector3(
            (float)NoiseUtils.GradientNoise3D(x + 1, y, z, x, y, z, 5), (float)NoiseUtils.GradientNoise3D(x, y + 1, z, x, y, z, 5),
            (float)NoiseUtils.GradientNoise3D(x, y, z + 1, x, y, z, 5)) / 2.12f;
    }
}
